// react-native-web has no types. Everything else we use from it is typed by react-native.
declare module 'react-native-web' {
  export function useLocaleContext(): { direction: 'ltr' | 'rtl' };
}
