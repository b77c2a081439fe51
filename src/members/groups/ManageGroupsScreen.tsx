import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useDelayedFocusEffect } from '@/state/sync/useDelayedFocusEffect';
import { Button, ButtonVariant } from '@/ui/Button';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { GroupListCell, GroupListEmpty } from '../parts/GroupListCell';
import { useGetSplitTemplates } from '../useGetSplitTemplates';

export function ManageGroupsScreen({ navigation, route }: ScreenProps<'ManageGroups'>) {
  const { listId } = route.params;
  const { t } = useTranslation();
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  const { groups, isInitialized, isStale, refetch } = useGetSplitTemplates(listId);
  useDelayedFocusEffect(refetch, { delay: isStale ? 100 : 3000, shouldRunOnFocus: true });

  const edit = ({ split_template }: SplitTemplate) =>
    navigation.navigate('EditGroup', { listId, groupId: split_template.id });

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <Page
        variant={PageVariant.Primary}
        useScrollView
        bounces
        contentContainerStyle={styles.content}
      >
        {groups.length === 0 ? (
          <GroupListEmpty isInitialized={isInitialized} />
        ) : (
          <InsetGroupedListSection excerpt={t('groups.manage.description')}>
            {groups.map((group) => (
              <GroupListCell key={group.split_template.id} group={group} onPress={edit} />
            ))}
          </InsetGroupedListSection>
        )}
      </Page>
      <View style={[styles.action, { paddingBottom }]}>
        <Button
          variant={ButtonVariant.Secondary}
          onPress={() => navigation.navigate('CreateGroup', { listId })}
        >
          {t('groups.manage.button')}
        </Button>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { padding: 16 },
  action: { ...PAGE_COLUMN, paddingHorizontal: 16, paddingTop: 10 },
});
