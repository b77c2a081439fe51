/*
 * Shows the groups of one list, with a way to edit each of them and to create another. The hook
 * supplies the groups along with what to show when there are none, and the focus effect calls its
 * `refetch`. Both ways out hand over `listId`, because a group belongs to a single list.
 */
import { StyleSheet } from 'react-native';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useDelayedFocusEffect } from '@/state/sync/useDelayedFocusEffect';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import { GroupListCell, GroupListEmpty } from '../parts/GroupListCell';
import { useGetSplitTemplates } from '../useGetSplitTemplates';

export function ManageGroupsScreen({ navigation, route }: ScreenProps<'ManageGroups'>) {
  const { listId } = route.params;
  const { t } = useTranslation();
  const { groups, emptyProps, isStale, refetch } = useGetSplitTemplates(listId);
  // Stale groups get the short delay of 100, so that outdated rows are replaced soon. Others wait
  // for 3000, which spares a request when the screen is left again quickly.
  useDelayedFocusEffect(refetch, { delay: isStale ? 100 : 3000, shouldRunOnFocus: true });

  // Hands over ids rather than the group itself, so the route never carries a copy that a later
  // fetch would leave outdated.
  const edit = ({ split_template }: SplitTemplate) =>
    navigation.navigate('EditGroup', { listId, groupId: split_template.id });

  // The inner page scrolls and the outer one does not. That keeps the bar with the create button
  // in place however long the list of groups gets.
  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <Page
        variant={PageVariant.Primary}
        useScrollView
        bounces
        contentContainerStyle={styles.content}
      >
        {groups.length === 0 ? (
          <GroupListEmpty {...emptyProps} />
        ) : (
          <InsetGroupedListSection excerpt={t('groups.manage.description')}>
            {groups.map((group) => (
              <GroupListCell key={group.split_template.id} group={group} onPress={edit} />
            ))}
          </InsetGroupedListSection>
        )}
      </Page>
      <BottomBar>
        <Button
          variant={ButtonVariant.Secondary}
          onPress={() => navigation.navigate('CreateGroup', { listId })}
        >
          {t('groups.manage.button')}
        </Button>
      </BottomBar>
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { padding: 16 },
});
