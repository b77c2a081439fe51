import type { PropsWithChildren } from 'react';
import { ApiProvider } from '@/api/ApiProvider';
import { apiClient } from '@/api/apiClient';
import { DirectErrorHandlerContext } from '@/shell/errors/DirectErrorHandlerContext';

/** What an error handler does to the app. */
export const errorServices = {
  showNotification: jest.fn(),
  showAlert: jest.fn(),
  logout: jest.fn(),
};

/** What a hook that handles errors is rendered with. */
export const withErrorServices = {
  wrapper: ({ children }: PropsWithChildren) => (
    <ApiProvider api={apiClient}>
      <DirectErrorHandlerContext value={errorServices}>{children}</DirectErrorHandlerContext>
    </ApiProvider>
  ),
};
