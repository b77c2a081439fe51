import type { CreateListProps } from '@/shell/routing/screenParams';

type Navigation = Pick<CreateListProps<'Start'>['navigation'], 'reset'>;

/** Makes the summary the flow's only screen, so that no back button leads to a submitted form. */
export const showSummary = (navigation: Navigation, listId: string) =>
  navigation.reset({ routes: [{ name: 'ListSummary', params: { listId } }] });
