import type { List } from '@/api/records/lists';

/** What the analytics events about members and invitations say about their list. */
export const listEventProperties = (list: Pick<List, 'id' | 'name' | 'currency' | 'image'>) => ({
  currency: list.currency,
  picture: Boolean(list.image.image?.medium),
  list_name: list.name,
  list_id: list.id,
});
