import { NavigationId } from '@/shell/routing/routes';
import type { CreateListParams } from '@/shell/routing/screenParams';
import { NestedStack, type StackTable } from '@/shell/routing/screenTable';
import { ImportFormScreen } from '../import/ImportFormScreen';
import { ImportMembersScreen } from '../import/ImportMembersScreen';
import { ImportPollingScreen } from '../import/ImportPollingScreen';
import { ListCurrencyScreen } from './ListCurrencyScreen';
import { ListInvitedMembersScreen } from './ListInvitedMembersScreen';
import { ListSummaryScreen } from './ListSummaryScreen';
import { ListAddMembersScreen, ListEditMemberScreen } from './memberScreens';
import { StartScreen } from './StartScreen';

const title = 'signed_in.list.create.create_list';

const screens: StackTable<CreateListParams> = {
  Start: { title, screen: StartScreen },
  ListCurrency: { title: 'signed_in.list.choose_currency', screen: ListCurrencyScreen },
  ListSummary: { title, screen: ListSummaryScreen, options: { headerShadowVisible: false } },
  ListAddMembers: { title: 'signed_in.list.add_members', screen: ListAddMembersScreen },
  ListInvitedMembers: { title: 'signed_in.list.invite_members', screen: ListInvitedMembersScreen },
  ListEditMember: { title: 'web.titles.edit_member', screen: ListEditMemberScreen },

  ImportForm: { title, screen: ImportFormScreen },
  ImportMembers: { title: 'signed_in.list.import.pick_yourself', screen: ImportMembersScreen },
  ImportPolling: { title, screen: ImportPollingScreen },
};

/** The screens that create a list, by hand or from a file, and add its first members. */
export const CreateListStack = () => <NestedStack id={NavigationId.CreateList} screens={screens} />;
