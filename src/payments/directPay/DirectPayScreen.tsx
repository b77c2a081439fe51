import { createHeaderRightIcon, createHeaderRightLabel } from '@/shell/headers/headerButtons';
import { NavigationId } from '@/shell/routing/routes';
import { type DirectPayParams, QRCodeView } from '@/shell/routing/screenParams';
import { NestedStack, type StackTable, withCloseIcon } from '@/shell/routing/screenTable';
import { ChooseTransactionCurrency } from '@/transactions/parts/ChooseTransactionCurrency';
import { ChooseBeneficiaryScreen } from './ChooseBeneficiaryScreen';
import { DetailScreen } from './DetailScreen';
import { PayScreen } from './PayScreen';
import { QRCodeScreen } from './qrCode/QRCodeScreen';

const screens: StackTable<DirectPayParams> = {
  ChooseBeneficiary: {
    title: 'web.titles.choose_beneficiary',
    screen: ChooseBeneficiaryScreen,
    options: ({ navigation, t }) => ({
      ...withCloseIcon({ navigation }),
      headerRight: createHeaderRightIcon('qrCode', {
        'aria-label': t('signed_in.qrcode.pay.scan_to_pay'),
        onPress: () => navigation.navigate('QRCode', { defaultView: QRCodeView.Scanner }),
      }),
    }),
  },
  Pay: {
    title: 'web.titles.pay',
    screen: PayScreen,
    options: ({ navigation, t }) => ({
      headerRight: createHeaderRightLabel(t('general.cancel'), {
        onPress: () => navigation.getParent()?.goBack(),
      }),
    }),
  },
  ChooseCurrency: { title: 'web.titles.choose_currency', screen: ChooseTransactionCurrency },
  Detail: {
    title: 'web.titles.payment',
    screen: DetailScreen,
    options: ({ navigation }) => ({
      gestureEnabled: false,
      ...withCloseIcon({ navigation: navigation.getParent() ?? navigation }),
    }),
  },
  QRCode: {
    title: 'web.titles.qrcode',
    screen: QRCodeScreen,
    options: ({ navigation, route }) => ({
      headerTransparent: true,
      headerShadowVisible: false,
      ...(navigation.getState().routes[0]?.key === route.key && withCloseIcon({ navigation })),
    }),
  },
};

/** The screens on which the user pays another user outside any list. */
export const DirectPayScreen = () => <NestedStack id={NavigationId.DirectPay} screens={screens} />;
