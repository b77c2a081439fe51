import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from '@/ui/Button';
import { Spinner } from '@/ui/Spinner';
import { ListListMode } from './ListListMode';

type ListListFooterProps = {
  mode: ListListMode;
  /** The next page is loading. */
  loading: boolean;
  canShowButton: boolean;
  onPressCreateList: () => void;
};

export function ListListFooter({
  mode,
  loading,
  canShowButton,
  onPressCreateList,
}: ListListFooterProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.footer}>
      {loading && <Spinner />}
      {!loading && canShowButton && mode === ListListMode.Unarchived && (
        <Button variant={ButtonVariant.Tertiary} onPress={onPressCreateList}>
          {t('signed_in.list.add_list')}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { height: 90, alignItems: 'center', justifyContent: 'center' },
});
