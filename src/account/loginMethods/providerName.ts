import type { OAuthProvider } from '@/api/records/users';

export const providerName = (provider: OAuthProvider) =>
  provider === 'google' ? 'Google' : 'Apple';
