import { idOf } from '@server/demo/idOf';
import { PEOPLE } from '@server/demo/people';
import { offerFunding } from '@server/payments/fundingOptions';
import type { Database } from '@server/store/database';
import { euros } from '@server/store/records';
import { getSplitTemplatesThunk } from '@/members/splitTemplates';
import { ensureListMembersThunk } from '@/members/thunks';
import { getFinancialAccountsThunk } from '@/payments/financialAccounts';
import type * as Params from '@/shell/routing/screenParams';
import { InfoBoxType, MemberSet, QRCodeView } from '@/shell/routing/screenParams';
import type { AppThunk } from '@/state/types';
import {
  getExpenseThunk,
  getIncomeThunk,
  getListPaymentListItemContainerThunk,
} from '@/transactions/thunks';

/** The params to open a route with, or several sets. A route that needs params must have a line. */
type Samples<Routes> = { [Name in keyof Routes]?: Routes[Name] | Routes[Name][] } & {
  [Name in keyof Routes as undefined extends Routes[Name] ? never : Name]: unknown;
};

const LIST = 'Canal Street 12';

/** The params with which `everyScreen.test.tsx` opens the routes of each navigator. */
export function sampleParams(demo: Database) {
  const listId = idOf(LIST);
  const memberId = idOf(LIST, 'mila');
  const { email } = PEOPLE.robin;
  const userId = idOf(PEOPLE.mila.email);
  /** The id of the list's most recent row. */
  const latest = (rows: { id: string; list_id: string | null }[]) => {
    const row = rows.filter(({ list_id }) => list_id === listId).at(-1);
    if (!row) throw new Error(`${LIST} lacks a kind of record that a sample needs.`);
    return row.id;
  };
  const expenseId = latest(demo.expenses.where());
  const incomeId = latest(demo.incomes.where());
  const listPaymentId = latest(demo.listPayments.where());
  const settlement = { listId, settlementId: latest(demo.settles.where()) };
  const commitments = demo.commitments
    .where(({ settle }) => settle?.settle.id === settlement.settlementId)
    .map(({ id }) => ({ listId, settleId: settlement.settlementId, commitmentId: id }));
  const listInviteToken = demo.invitations.where()[0]?.id ?? '';
  const containers = demo.members
    .where(({ list_id }) => list_id === listId)
    .map((member) => ({ member }));
  const importId = idOf(LIST, 'import');
  demo.imports.put({ id: importId, list_id: listId, outcome: 'finished', asked: true });
  const transfer = {
    id: idOf('transfer'),
    listId,
    settlesCount: 0,
    payerMemberId: idOf(LIST, 'robin'),
    beneficiaryMemberId: memberId,
    description: '',
    sourceFractional: 1090,
    sourceCurrency: 'USD',
    targetFractional: 1000,
    targetCurrency: 'EUR',
    exchangeRate: 1 / 1.09,
    formId: '',
    startsBefore: 0,
  };
  const singleRequests = demo.singleRequests
    .where()
    .map(({ id }) => ({ singlePaymentRequestId: id }));
  // Not other people's paid shares: their payments are refused to outsiders.
  const singlePayables = demo.singlePayables
    .where(
      (one) => one.state !== 'paid' || one.single_payment_request_id === idOf('Concert tickets'),
    )
    .map(({ id, single_payment_request_id }) => ({
      singlePaymentRequestId: single_payment_request_id,
      singlePayableId: id,
    }));
  const backRoute = 'CreateTransaction';

  const root: Samples<Params.AppParams> = {
    InvitationList: { listInviteToken },
    InvitationEmail: { listInviteToken },
    JoinList: { listInviteToken },
    Advertisement: { id: 'picnic' },
    ForgotPasswordCheckEmail: { email },
    NewPassword: { validationToken: 'token' },
    ConnectedAccount: {
      connectedAccount: {
        oauth_account: { id: idOf('google'), provider: 'google', profile_data: { email } },
      },
    },
    GenericGeneralInfoContent: {
      titleKey: 'signed_in.info.about_title',
      contentUrlKey: 'https://zelvanto.example/about-us-mobile/',
    },

    List: { id: listId },
    ListInfo: { id: listId },
    EditList: { listId },
    EditListCurrency: { id: listId, currentCurrency: 'EUR' },
    ListSearch: { listId },
    Transaction: { listId, screen: 'CreateTransaction' },

    AddListMember: { listId },
    AddListMembers: { listId },
    InviteListMembers: { listId, containers },
    EditListMember: { listId, id: memberId },
    ManageGroups: { listId },
    CreateGroup: { listId },
    CreateGroupModal: { listId },
    EditGroup: { listId, groupId: latest(demo.splitTemplates.where()) },

    MemberProfile: { listId, memberId },
    SettlementPreview: { listId },
    SettledTransactions: { listId },
    SettlementOverview: settlement,
    SettlementOverviewModal: settlement,
    SettlementTransactions: settlement,
    FullSettlement: settlement,
    InfoBox: Object.values(InfoBoxType).map((type) => ({ type })),

    MemberProfilePayment: { screen: 'CreatePayment', params: { listId, memberId } },
    CommitmentDetail: commitments,
    PaymentRequestDetail: demo.paymentRequests.where().map(({ id }) => ({ paymentRequestId: id })),
    FinancialAccount: { id: idOf('bank', 'robin') },
    Payment: { screen: 'Ideal', params: transfer },
  };

  const nested = {
    SignedIn: {} satisfies Samples<Params.TabParams>,
    List: {},
    SignedOut: {
      Invitation: { listInviteToken },
      LoginCheckEmail: { email },
      ForgotPasswordCheckEmail: { email },
      RegisterCheckEmail: { email },
      NewPassword: { validationToken: 'token' },
    } satisfies Samples<Params.SignedOutParams>,
    Transaction: {
      EditTransaction: [{ expenseId }, { incomeId }, { listPaymentId }],
      ExpenseTransaction: { expenseId },
      IncomeTransaction: { incomeId },
      ListPaymentTransaction: { listPaymentId },
      ChooseTransactionPayer: { listId, paidById: memberId, backRoute },
      ChooseTransactionReceiver: { listId, receivedById: memberId, backRoute },
      ChooseTransactionCurrency: { currency: 'EUR', backRoute },
      ChooseTransactionCategory: { backRoute },
      ChooseTransactionDate: { backRoute },
      ChooseTransactionRecurringFrequency: {},
      ChooseTransactionRecurringReminder: {},
    } satisfies Samples<Params.TransactionParams>,
    CreateList: {
      ListCurrency: { listCurrency: 'EUR' },
      ListSummary: { listId },
      ListEditMember: { listId, listMemberId: memberId },
      ListAddMembers: { listId },
      ListInvitedMembers: { listId, containers },
      ImportForm: {
        format: 'splitwise_csv',
        data: '',
        listName: 'Trip',
        listCurrency: 'EUR',
        members: ['Robin', 'Mila'],
      },
      ImportMembers: { members: ['Robin', 'Mila'], memberId: 0 },
      ImportPolling: { importId, listId },
    } satisfies Samples<Params.CreateListParams>,
    MemberProfilePayment: {
      CreatePayment: { listId, memberId },
      CreatePaymentRequest: { listId, memberId },
      ChooseActiveListMember: { listId, backRoute: 'CreatePayment', memberSet: MemberSet.Payment },
      ChooseCreatePaymentCurrency: { backRoute: 'CreatePayment' },
    } satisfies Samples<Params.MemberProfileParams>,
    SinglePaymentRequest: {
      SinglePaymentRequestDetail: singleRequests,
      SinglePayableDetail: singlePayables,
      DeclineSinglePayable: singlePayables.slice(-1),
      CreateSinglePayable: { singlePaymentRequestId: idOf('Gift for Emma') },
    } satisfies Samples<Params.SinglePaymentRequestParams>,
    Payment: {
      Ideal: transfer,
      Bancontact: transfer,
      PayPal: transfer,
      PayPalFundingOptionList: {
        selectedFundingOptionId: '',
        availableFundingOptionContainers: offerFunding(
          demo,
          demo.users.get(idOf(email)),
          userId,
          euros(1000),
        ).paypal.available_options,
      },
    } satisfies Samples<Params.PaymentStackParams>,
    DirectPay: {
      Pay: { userId },
      ChooseCurrency: { backRoute: 'Pay' },
      Detail: { directPayableId: idOf('direct payment') },
      QRCode: Object.values(QRCodeView).map((defaultView) => ({ defaultView })),
    } satisfies Samples<Params.DirectPayParams>,
  };

  // Some screens load nothing, and show what the screen that opens them has stored.
  const loadedBefore: AppThunk<Promise<unknown>>[] = [
    ensureListMembersThunk(listId),
    getSplitTemplatesThunk(listId),
    getFinancialAccountsThunk(),
    getExpenseThunk(expenseId),
    getIncomeThunk(incomeId),
    getListPaymentListItemContainerThunk(listPaymentId),
  ];

  return { listId, root, nested, loadedBefore };
}
