import { MAX_MEMBER_ICON_VISIBLE } from '@/api/limits';
import type { Translate } from '@/localisation/i18n';
import { isolate, isRightToLeft } from '@/localisation/isolate';

type Named = { member: { nickname: string } };
type ClosingTexts = { one: string; some: string; others: string };

export function nameFormats(locale: string, t: Translate) {
  const formatName = (name: string) => isolate(name, locale);
  const comma = isRightToLeft(locale) ? '، ' : ', ';
  const nicknames = (members: Named[]) => members.map(({ member }) => formatName(member.nickname));

  // In some languages the word comes with blanks of its own.
  const and = () => t('signed_in.invitations.and').trim();

  const withRest = (names: string[], rest: number) =>
    names.join(comma) + (rest > 0 ? ` ${and()} ${rest} ${t('general.more_lowercase')}` : '');

  function sentence(members: Named[] | null | undefined, closing: ClosingTexts) {
    if (!members?.length) return '';
    const names = nicknames(members.slice(0, MAX_MEMBER_ICON_VISIBLE));
    const others = members.length - names.length;
    if (others > 0) return `${names.join(comma)} ${and()} ${others} ${closing.others}`;

    const last = names.pop();
    return names.length === 0
      ? `${last} ${closing.one}`
      : `${names.join(comma)} ${and()} ${last} ${closing.some}`;
  }

  return {
    /** For a name or description that you join to another text yourself. `t` does this with its values. */
    formatName,

    formatMemberNames: (members?: Named[] | null) =>
      sentence(members, {
        one: t('signed_in.invitations.on_list_single'),
        some: t('signed_in.invitations.on_list'),
        others: t('signed_in.invitations.on_list_others'),
      }),

    formatListInviteMemberNames: (members?: Named[] | null) =>
      sentence(members, {
        one: t('signed_in.list.invite.on_list_single'),
        some: t('signed_in.list.invite.on_list'),
        others: t('signed_in.list.invite.on_list_others'),
      }),

    /** `further` is the number of additional members whose names aren't known here. */
    formatSettleMemberNames(further: number, members?: Named[] | null) {
      if (!members) return '';
      const names = nicknames(members.slice(0, MAX_MEMBER_ICON_VISIBLE));
      return withRest(names, members.length - names.length + further);
    },

    joinNames: (names?: string[] | null, most = MAX_MEMBER_ICON_VISIBLE) =>
      names ? withRest(names.slice(0, most).map(formatName), names.length - most) : '',
  };
}
