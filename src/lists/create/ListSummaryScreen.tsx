import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { AddMembersSection } from '@/members/parts/AddMembersSection';
import { ListMemberList } from '@/members/parts/ListMemberList';
import { listAlphabeticSortedAvailableMembersSelector } from '@/members/selectors';
import { createHeaderLeftIcon } from '@/shell/headers/headerButtons';
import { closeModal } from '@/shell/routing/closeModal';
import type { CreateListProps } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { useStableCallback } from '@/state/useStableCallback';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { useTheme } from '@/ui/theme/useTheme';

/** The members of a new list and the ways to get more. Closing it opens the list. */
export function ListSummaryScreen({ navigation, route }: CreateListProps<'ListSummary'>) {
  const { listId } = route.params;
  const { t } = useTranslation();
  const backgroundColor = useTheme().colors.container.primary.background;
  const appNavigation = useAppNavigation();
  const hasLeftList = useAppSelector((state) => !selectList(state, listId));
  const members = useAppSelector((state) =>
    listAlphabeticSortedAvailableMembersSelector(state, listId, state.user.id),
  );

  const close = useStableCallback(async () => {
    if (!navigation.isFocused()) return;
    await closeModal(appNavigation);
    if (!hasLeftList) appNavigation.navigate('List', { id: listId });
  });
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: createHeaderLeftIcon('close', { onPress: close }),
      headerStyle: { backgroundColor },
    });
  }, [navigation, close, backgroundColor]);

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <ListMemberList
        data={members}
        onPressCell={({ member }) =>
          navigation.navigate('ListEditMember', { listId, listMemberId: member.id })
        }
        ListHeaderComponent={
          <AddMembersSection
            listId={listId}
            members={members}
            onPressAddMembers={() => navigation.navigate('ListAddMembers', { listId })}
          />
        }
        contentContainerStyle={styles.members}
      />
      <BottomBar>
        <Button variant={ButtonVariant.Primary} onPress={close}>
          {t('general.done')}
        </Button>
      </BottomBar>
    </Page>
  );
}

const styles = StyleSheet.create({
  members: { padding: 16 },
});
