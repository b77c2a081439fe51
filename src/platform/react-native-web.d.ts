// The package comes without types. All else that the app uses of it has those of react-native.
declare module 'react-native-web' {
  export function useLocaleContext(): { direction: 'ltr' | 'rtl' };
}
