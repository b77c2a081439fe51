import type { ListMemberContainer } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import { Title } from '@/money/forms/Title';

/** A heading with the number of members. */
export function ListMemberTitle({ items }: { items: ListMemberContainer[] }) {
  const { t } = useTranslation();
  const count = items.length;
  return (
    <Title>
      {count === 0 && t('general.members.none')}
      {count === 1 && t('general.members.one')}
      {count > 1 && t('general.members.other', { count })}
    </Title>
  );
}
