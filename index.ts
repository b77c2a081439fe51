import { registerRootComponent } from 'expo';
import { finishProviderSignIn } from './src/platform/providerWindow';
import { App } from './src/shell/App';

if (!finishProviderSignIn()) registerRootComponent(App);
