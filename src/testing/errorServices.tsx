import type { PropsWithChildren } from 'react';
import { ApiProvider } from '@/api/ApiProvider';
import { apiClient } from '@/api/apiClient';
import { DirectErrorHandlerContext } from '@/shell/errors/DirectErrorHandlerContext';
import { withStore } from './withStore';

/** Mocks of the actions that an error handler can trigger. */
export const errorServices = {
  showNotification: jest.fn(),
  showAlert: jest.fn(),
  logout: jest.fn(),
};

const { wrapper: StoreProvider } = withStore();

/** Render options for testing a hook that handles errors. */
export const withErrorServices = {
  wrapper: ({ children }: PropsWithChildren) => (
    <StoreProvider>
      <ApiProvider api={apiClient}>
        <DirectErrorHandlerContext value={errorServices}>{children}</DirectErrorHandlerContext>
      </ApiProvider>
    </StoreProvider>
  ),
};
