// The types of react-dom are a separate package, and this is all that we use of it.
declare module 'react-dom' {
  type ReactNode = import('react').ReactNode;
  export function createPortal(children: ReactNode, container: Element): ReactNode;
}
