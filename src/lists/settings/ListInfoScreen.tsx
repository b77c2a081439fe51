import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { List } from '@/api/records/lists';
import { useTranslation } from '@/localisation/useTranslation';
import { AddMembersSection } from '@/members/parts/AddMembersSection';
import { ListMemberList } from '@/members/parts/ListMemberList';
import { listAlphabeticSortedMembersSelector } from '@/members/selectors';
import { splitTemplatesSelector } from '@/members/splitTemplates';
import { useFormat } from '@/money/format/useFormat';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { Page, PageVariant } from '@/ui/Page';
import { OImage } from '@/ui/pictures/OImage';
import {
  InsetGroupedList,
  InsetGroupedListSection,
  InsetGroupedListSectionExcerpt,
} from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { ToggleContent } from '@/ui/rows/ToggleContent';
import { Text } from '@/ui/Text';
import { Resource, useResource } from '@/ui/theme/useResource';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { ArchiveList } from './ArchiveList';
import { LeaveList } from './LeaveList';
import { useRefreshedList } from './useRefreshedList';

/** A list's settings: its currency, members and groups, archiving and leaving. */
export function ListInfoScreen({ navigation, route }: ScreenProps<'ListInfo'>) {
  const { id: listId } = route.params;
  const { t } = useTranslation();
  const { formatDate } = useFormat();
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  const userId = useAppSelector(({ user }) => user.id);
  const members = useAppSelector((state) =>
    listAlphabeticSortedMembersSelector(state, listId, userId),
  );
  const { list, ownMember } = useRefreshedList(listId, {
    delay: 6000,
    refetchesStaleOnFocus: true,
  });

  // The list is gone from the store while the screen closes after leaving it.
  if (!list) return <Page variant={PageVariant.Primary} />;

  const createdAt = formatDate(list.created_at * 1000);
  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <ListMemberList
        data={members}
        onPressCell={({ member }) =>
          navigation.navigate('EditListMember', { id: member.id, listId })
        }
        ListHeaderComponent={
          <InsetGroupedList>
            <ListHeading list={list} />
            <CurrencySection list={list} />
            <AddMembersSection
              listId={listId}
              members={members}
              onPressAddMembers={() => navigation.navigate('AddListMembers', { listId })}
            />
          </InsetGroupedList>
        }
        ListFooterComponent={
          <InsetGroupedList style={styles.footer}>
            <GroupsSection listId={listId} />
            <InsetGroupedListSection
              excerpt={
                createdAt !== '' && (
                  <InsetGroupedListSectionExcerpt centered>
                    {t('signed_in.list.info.list_created_at', { date: createdAt })}
                  </InsetGroupedListSectionExcerpt>
                )
              }
            >
              {ownMember && <ArchiveList listId={listId} isArchived={ownMember.member.archived} />}
              <LeaveList list={list} />
            </InsetGroupedListSection>
          </InsetGroupedList>
        }
        contentContainerStyle={{ padding: 16, paddingBottom }}
      />
    </Page>
  );
}

function ListHeading({ list }: { list: List }) {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const fallback = useResource(Resource.Fallback);
  const { medium, large } = list.image.image ?? {};
  return (
    <View style={styles.heading}>
      <OImage
        aria-label={medium ? list.name : t('web.titles.list_edit')}
        source={medium ? { uri: medium } : fallback}
        largeImage={{ uri: large }}
        showFullImageOnPress
        onPressNoImage={() => navigation.navigate('EditList', { listId: list.id })}
        squared
        style={styles.picture}
      />
      <Text weight="bold" size={20} centered>
        {list.name}
      </Text>
    </View>
  );
}

function CurrencySection({ list }: { list: List }) {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const currentCurrency = list.currency;
  return (
    <InsetGroupedListSection
      excerpt={
        <ToggleContent title={t('signed_in.list.info.currency_picker_title')}>
          {t('signed_in.list.info.currency_picker_description')}
        </ToggleContent>
      }
    >
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        icon={{ source: 'coins' }}
        label={t('signed_in.list.create.currency')}
        arrow={{ label: currentCurrency, icon: false }}
        onPress={() => navigation.navigate('EditListCurrency', { id: list.id, currentCurrency })}
      />
    </InsetGroupedListSection>
  );
}

function GroupsSection({ listId }: { listId: string }) {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const count = useAppSelector((state) => splitTemplatesSelector(state, listId).length);
  return (
    <InsetGroupedListSection>
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        icon={{ source: 'groups' }}
        label={t('signed_in.list.manage_groups')}
        arrow={{ label: count > 0 ? `${count}` : undefined }}
        onPress={() => navigation.navigate('ManageGroups', { listId })}
      />
    </InsetGroupedListSection>
  );
}

const styles = StyleSheet.create({
  heading: { alignItems: 'center' },
  picture: { width: 100, height: 100 },
  footer: { marginTop: 16 },
});
