import { View } from 'react-native';
import type { ListMemberContainer } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import type { IconName } from '@/ui/Icon';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { useListShare } from '../useListShare';
import { ListMemberTitle } from './ListMemberTitle';

type AddMembersSectionProps = {
  listId: string;
  members: ListMemberContainer[];
  onPressAddMembers: () => void;
};

/** The member count and the ways to get more. The rows of a `ListMemberList` continue it. */
export function AddMembersSection({ listId, members, onPressAddMembers }: AddMembersSectionProps) {
  const { t } = useTranslation();
  const { awaitedBy, handleWhatsappShare, handleListShare } = useListShare(listId);
  return (
    <View>
      <InsetGroupedListSection title={<ListMemberTitle items={members} />} radii={{ bottom: 0 }}>
        <Row
          icon="whatsApp"
          label={t('signed_in.share.invite_whatsapp')}
          loading={awaitedBy === 'whatsApp'}
          onPress={handleWhatsappShare}
        />
        <Row
          icon="link"
          label={t('signed_in.list.create.share')}
          loading={awaitedBy === 'sheet'}
          onPress={handleListShare}
        />
        <Row icon="add" label={t('signed_in.list.add_members')} onPress={onPressAddMembers} />
      </InsetGroupedListSection>
      <GenericSeparator />
    </View>
  );
}

type RowProps = { icon: IconName; label: string; loading?: boolean; onPress: () => void };

const Row = ({ icon, ...props }: RowProps) => (
  <InsetGroupedListSectionItem
    type={InsetGroupedSectionItemType.Label}
    icon={{ source: icon, circle: true }}
    arrow={false}
    {...props}
  />
);
