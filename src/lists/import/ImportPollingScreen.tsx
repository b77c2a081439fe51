import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImportStatus } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { createHeaderLeftIcon } from '@/shell/headers/headerButtons';
import type { CreateListProps } from '@/shell/routing/screenParams';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { showSummary } from '../create/showSummary';
import { useImportStatus } from './useImportStatus';

const LOOKS = {
  [ImportStatus.Pending]: { icon: 'pending', color: 'pending' },
  [ImportStatus.Finished]: { icon: 'checkCircle', color: 'success' },
  [ImportStatus.Error]: { icon: 'closeCircle', color: 'error' },
} as const;

export function ImportPollingScreen({ navigation, route }: CreateListProps<'ImportPolling'>) {
  const { importId, listId } = route.params;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const status = useImportStatus(importId, listId);

  useLayoutEffect(() => {
    if (status !== ImportStatus.Finished) return;
    navigation.setOptions({
      headerLeft: createHeaderLeftIcon('close', { onPress: () => showSummary(navigation, listId) }),
      gestureEnabled: false,
    });
  }, [navigation, status, listId]);

  if (status === ImportStatus.Issued) {
    return (
      <Page variant={PageVariant.Secondary}>
        <Loader />
      </Page>
    );
  }
  const { icon, color } = LOOKS[status];
  return (
    <Page variant={PageVariant.Secondary} useScrollView contentContainerStyle={styles.page}>
      <View role="status" style={styles.panel}>
        <Icon name={icon} size={60} color={colors.icon[color].foreground} strokeWidth={1.5} />
        <Text lineHeight={22} centered>
          {t(`signed_in.list.import.${status}`)}
        </Text>
      </View>
      <Button
        variant={ButtonVariant.Primary}
        onPress={() =>
          status === ImportStatus.Error ? navigation.popToTop() : showSummary(navigation, listId)
        }
      >
        {t('signed_in.list.import.got_it')}
      </Button>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: 16 },
  panel: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 16 },
});
