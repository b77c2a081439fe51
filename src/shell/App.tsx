import '@/platform/spaceKey';
import { Provider } from 'react-redux';
import { makeStore } from '@/state/store';
import { AlertDialog } from '@/ui/AlertDialog';
import { ThemeProvider } from '@/ui/theme/ThemeProvider';
import { AppNavigation } from './navigation/AppNavigation';

const store = makeStore();

export function App() {
  return (
    <Provider store={store}>
      <ThemeProvider>
        <AppNavigation />
        <AlertDialog />
      </ThemeProvider>
    </Provider>
  );
}
