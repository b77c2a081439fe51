import { Provider } from 'react-redux';
import { makeStore } from '@/state/store';
import { ThemeProvider } from '@/ui/theme/ThemeProvider';
import { AppNavigation } from './navigation/AppNavigation';

const store = makeStore();

export function App() {
  return (
    <Provider store={store}>
      <ThemeProvider>
        <AppNavigation />
      </ThemeProvider>
    </Provider>
  );
}
