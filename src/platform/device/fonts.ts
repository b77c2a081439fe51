import { loadAsync } from 'expo-font';

export const loadFonts = () =>
  loadAsync({
    'Quicksand-Light': require('@expo-google-fonts/quicksand/300Light/Quicksand_300Light.ttf'),
    'Quicksand-Regular': require('@expo-google-fonts/quicksand/400Regular/Quicksand_400Regular.ttf'),
    'Quicksand-Medium': require('@expo-google-fonts/quicksand/500Medium/Quicksand_500Medium.ttf'),
    'Quicksand-Bold': require('@expo-google-fonts/quicksand/700Bold/Quicksand_700Bold.ttf'),
  });
