import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FundingOption } from '@/api/records/fundingOptions';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { fundingToAsset } from '@/ui/pictures/paymentLogos';
import { Text } from '@/ui/Text';

type FundingSourceProps = Pick<FundingOption, 'source'> & {
  /** A second line. */
  children?: ReactNode;
};

/** The logo and the name of a PayPal balance, card or bank account, as the start of a row. */
export function FundingSource({ source, children }: FundingSourceProps) {
  const { instrument_type, network, description = '', last_4 } = source;
  const logo = fundingToAsset(instrument_type, network);
  return (
    <>
      {logo && <LogoTile logo={logo} size={24} />}
      <View style={styles.texts}>
        <Text weight="bold" numberOfLines={2}>
          {last_4 ? `${description} ···· ${last_4}` : description}
        </Text>
        {children}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1 } });
