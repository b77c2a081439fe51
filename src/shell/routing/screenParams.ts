import type { BottomTabScreenProps } from '@react-navigation/bottom-tabs';
import type {
  CompositeNavigationProp,
  CompositeScreenProps,
  InitialState,
  NavigatorScreenParams,
  ParamListBase,
  RouteProp,
} from '@react-navigation/native';
import type {
  NativeStackNavigationProp,
  NativeStackScreenProps,
} from '@react-navigation/native-stack';
import type {
  ImportFormat,
  RecurringFrequency,
  RecurringReminderOffset,
} from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { FundingOptionContainer } from '@/api/records/fundingOptions';
import type { ListMemberContainer } from '@/api/records/members';
import type { OAuthAccount } from '@/api/records/users';
import type { PlainKey } from '@/localisation/keys';
import type { TabItems } from './routes';

/** The query parameters that a payment page adds to its return URL. */
export type PaymentReturn = { paymentId?: string; orderId?: string; orderStatusId?: number };

export type TabParams = {
  List: undefined;
  Payment: undefined;
  Account: { confirmToken: string } | undefined;
};

export type SignedOutParams = {
  Home: undefined;
  Invitation: { listInviteToken: string };
  Login: { confirmToken: string } | undefined;
  LoginCheckEmail: { email: string };
  ForgotPassword: undefined;
  ForgotPasswordCheckEmail: { email: string };
  NewPassword: { validationToken: string };
  Register: undefined;
  RegisterWithEmail: { productUpdates: boolean } | undefined;
  RegisterCheckEmail: { email: string };
};

export const CreateListStartView = { CreateList: 0, Import: 1 } as const;
export type CreateListStartView = (typeof CreateListStartView)[keyof typeof CreateListStartView];

type ImportParams = {
  format: ImportFormat;
  data: string;
  listName: string;
  listCurrency: string;
  members: string[];
  /** An index into `members`. */
  memberId?: number;
};

export type CreateListParams = {
  Start: { view?: CreateListStartView; listCurrency?: string } | undefined;
  ListCurrency: { listCurrency: string };
  ListSummary: { listId: string };
  ListEditMember: { listId: string; listMemberId: string };
  ListAddMembers: { listId: string };
  ListInvitedMembers: { listId: string; containers: ListMemberContainer[] };
  ImportForm: ImportParams;
  ImportMembers: Pick<ImportParams, 'members' | 'memberId'>;
  ImportPolling: { importId: string; listId: string };
};
export type CreateListProps<Name extends keyof CreateListParams> = InnerScreenProps<
  CreateListParams,
  Name
>;

/** Choosers go back to the screen that opened them and merge their choice into its params. */
export type Chosen = {
  payerId?: string;
  receiverId?: string;
  currency?: string;
  categoryId?: number;
};
export type TransactionEditor = 'CreateTransaction' | 'EditTransaction';

export type TransactionParams = {
  ChooseTransactionPayer: { listId: string; paidById?: string; backRoute: TransactionEditor };
  ChooseTransactionReceiver: {
    listId: string;
    receivedById?: string;
    backRoute: TransactionEditor;
  };
  ChooseTransactionCurrency: { currency?: string; backRoute: TransactionEditor };
  ChooseTransactionRecurringFrequency: { frequency?: RecurringFrequency };
  ChooseTransactionRecurringReminder: { reminderOffset?: RecurringReminderOffset };
  ChooseTransactionDate: {
    backRoute: TransactionEditor;
    date?: string;
    frequency?: RecurringFrequency;
    reminderOffset?: RecurringReminderOffset;
  };
  ChooseTransactionCategory: { categoryId?: number; backRoute: TransactionEditor };
  CreateTransaction: Chosen | undefined;
  EditTransaction: { expenseId?: string; incomeId?: string; listPaymentId?: string } & Chosen;
  ExpenseTransaction: { expenseId: string; updateOnLoad?: boolean };
  IncomeTransaction: { incomeId: string; updateOnLoad?: boolean };
  ListPaymentTransaction: {
    /** Set only by deep links. Otherwise the parent navigator's params have the list id. */
    listId?: string;
    listPaymentId: string;
    updateOnLoad?: boolean;
    paymentRequestId?: string;
  } & PaymentReturn;
};

export type MemberPaymentParams = {
  listId: string;
  memberId: string;
  enableMemberPicker?: boolean;
  currency?: string;
};

export const MemberSet = { Payment: 'payment', PaymentRequest: 'paymentRequest' } as const;
export type MemberSet = (typeof MemberSet)[keyof typeof MemberSet];

export type MemberProfileParams = {
  CreatePayment: MemberPaymentParams;
  CreatePaymentRequest: MemberPaymentParams;
  ChooseActiveListMember: {
    listId: string;
    backRoute: 'CreatePayment' | 'CreatePaymentRequest';
    memberSet: MemberSet;
    selectedMemberId?: string;
  };
  ChooseCreatePaymentCurrency: {
    currency?: string;
    backRoute: 'CreatePayment' | 'CreatePaymentRequest';
  };
};

/** The form that something was paid from, and how many payments had been started when it opened. */
export type PaymentOpening = { formId: string; startsBefore: number };

/** What is being paid. The keys that are present determine the kind of payment. */
export type PaymentParams =
  | { paymentRequestId: string }
  | { listId: string; settleId: string; commitmentId: string }
  | ({ directPayableId: string } & PaymentOpening)
  | ({ singlePaymentRequestId: string; message?: string } & (
      | ({ amount: Amount } & PaymentOpening)
      | { singlePayableId: string }
    ))
  | ({
      id: string;
      listId: string;
      /** The list's `settles_count` when the form opened. */
      settlesCount: number | null;
      payerMemberId: string;
      beneficiaryMemberId: string;
      description: string;
      sourceFractional: number;
      sourceCurrency: string;
      targetFractional: number;
      targetCurrency: string;
      exchangeRate: number;
    } & PaymentOpening);

export type PaymentStackParams = {
  Ideal: PaymentParams;
  PayPal: PaymentParams & { fundingOptionId?: string };
  PayPalFundingOptionList: {
    selectedFundingOptionId: string;
    availableFundingOptionContainers: FundingOptionContainer[];
  };
  Bancontact: PaymentParams;
};

export const QRCodeView = { Preview: 0, Scanner: 1 } as const;
export type QRCodeView = (typeof QRCodeView)[keyof typeof QRCodeView];

export type DirectPayParams = {
  ChooseBeneficiary: undefined;
  Pay: { userId: string; currency?: string };
  ChooseCurrency: { currency?: string; backRoute: 'Pay' };
  Detail: { directPayableId: string } & PaymentReturn;
  QRCode: { defaultView?: QRCodeView } | undefined;
};

export type SinglePaymentRequestParams = {
  CreateSinglePaymentRequest: undefined;
  Participants: undefined;
  Shares: undefined;
  ChooseCurrency: undefined;
  CreateSinglePayable: { singlePaymentRequestId: string };
  DeclineSinglePayable: { singlePaymentRequestId: string; singlePayableId: string };
  SinglePaymentRequestDetail: {
    singlePaymentRequestId: string;
    singlePayableId?: string;
  } & PaymentReturn;
  SinglePayableDetail: { singlePaymentRequestId: string; singlePayableId: string } & PaymentReturn;
};

export const InfoBoxType = {
  MemberBalancePay: 0,
  MemberBalanceRequest: 1,
  SettlementPreview: 2,
} as const;
export type InfoBoxType = (typeof InfoBoxType)[keyof typeof InfoBoxType];

type ListOnly = { listId: string };
type Settlement = { listId: string; settlementId: string; page?: number; updateOnLoad?: boolean };

/** The root stack. */
export type AppParams = {
  SignedIn: NavigatorScreenParams<TabParams> | undefined;
  SignedOut: NavigatorScreenParams<SignedOutParams> | undefined;

  InvitationList: { listInviteToken: string };
  InvitationEmail: { listInviteToken: string };
  FinancialAccounts: undefined;
  Advertisement: { id: string | number };
  FinancialAccount: { id: string };
  ArchivedLists: undefined;
  ForgotPasswordCheckEmail: { email: string };
  ListInfo: { id: string };
  AddListMember: { listId: string; nickname?: string; email?: string };
  InviteListMembers: { listId: string; containers: ListMemberContainer[] };
  List: { id: string; screen?: TabItems };
  /** `waiting` are the screens that open once the terms are accepted. */
  PrivacyPolicy: { waiting: InitialState['routes'] } | undefined;
  SettlementOverview: Settlement;
  FullSettlement: Settlement;
  SettlementTransactions: Settlement;
  SettlementPreview: ListOnly;
  SettledTransactions: ListOnly;
  ManageGroups: ListOnly;
  CreateGroup: ListOnly;
  EditGroup: { listId: string; groupId: string };
  MemberProfile: { listId: string; memberId: string };
  ListSearch: { listId: string; listCurrency?: string };
  GeneralInfo: undefined;
  GenericGeneralInfoContent: { titleKey: PlainKey; contentUrlKey: string };
  ChangePassword: undefined;
  NewPassword: { validationToken: string };
  ChangeEmail: undefined;
  ChangeNameCity: undefined;
  Preferences: undefined;
  PreferredLanguage: undefined;
  PushNotificationSettings: undefined;
  EmailNotificationSettings: undefined;
  ThemeSettings: undefined;
  FinancialAccountVerified: Record<string, string> | undefined;
  PayPal: { id?: string } | undefined;
  PaymentMethods: undefined;
  LoginMethods: undefined;
  ConnectedAccount: { connectedAccount: OAuthAccount };
  ResetPassword: undefined;

  EditList: ListOnly;
  Transaction: ListOnly & NavigatorScreenParams<TransactionParams>;
  CreateGroupModal: ListOnly;
  CommitmentDetail: {
    listId: string;
    settleId: string;
    commitmentId: string;
    page?: number;
  } & PaymentReturn;
  EditListCurrency: { id: string; currentCurrency: string };
  EditListMember: { id: string; listId: string };
  /** `addedName` was added by email meanwhile. */
  AddListMembers: ListOnly & { addedName?: string };
  /** Browsers need the `language` for the screen's address. */
  JoinList: { listInviteToken: string; language?: string };
  PaymentOnboarding: undefined;
  SettlementInfo: undefined;
  MemberProfilePayment: NavigatorScreenParams<MemberProfileParams>;
  SettlementOverviewModal: Settlement;
  InfoBox: { type: InfoBoxType };
  BankReminder: undefined;
  DamagedLink: undefined;
  FinancialAccountsModal: undefined;
  PaymentRequestDetail: { paymentRequestId: string } & PaymentReturn;
  Payment: NavigatorScreenParams<PaymentStackParams>;
  CreateList: NavigatorScreenParams<CreateListParams> | undefined;
  DirectPay: NavigatorScreenParams<DirectPayParams> | undefined;
  SinglePaymentRequest: NavigatorScreenParams<SinglePaymentRequestParams> | undefined;
};

export type AppNavigation = NativeStackNavigationProp<AppParams>;

/** The props of a screen on the root stack. */
export type ScreenProps<Name extends keyof AppParams> = NativeStackScreenProps<AppParams, Name>;

/** The props of a screen in a nested stack: `InnerScreenProps<SignedOutParams, 'Login'>`. */
export type InnerScreenProps<
  Params extends ParamListBase,
  Name extends Extract<keyof Params, string>,
> = {
  route: RouteProp<Params, Name>;
  navigation: CompositeNavigationProp<NativeStackNavigationProp<Params, Name>, AppNavigation>;
};

export type TabScreenProps<Name extends keyof TabParams> = CompositeScreenProps<
  BottomTabScreenProps<TabParams, Name>,
  ScreenProps<keyof AppParams>
>;

declare global {
  namespace ReactNavigation {
    // Types the routes of `useNavigation` and links.
    interface RootParamList extends AppParams {}
  }
}
