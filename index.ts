import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { finishProviderSignIn } from './src/platform/services/providerWindow';
import { App } from './src/shell/root/App';

if (!finishProviderSignIn()) {
  // Generated projects start the app as "main", others by its own name.
  registerRootComponent(App);
  AppRegistry.registerComponent('Orvendaleborg', () => App);
}
