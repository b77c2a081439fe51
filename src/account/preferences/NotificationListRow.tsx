import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListNotificationSetting } from '@/api/entities/enumerations';
import { useListByIdFromStore, useLists } from '@/lists/useLists';
import { useTranslation } from '@/localisation/useTranslation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { Text } from '@/ui/Text';

type NotificationListRowProps = { listId: string; onUpdate: () => void };

/** The push notification setting of one list. It holds that list's state, so give it a `key`. */
export function NotificationListRow({ listId, onUpdate }: NotificationListRowProps) {
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  const name = useListByIdFromStore(listId)?.list.name;
  const { getListNotificationSetting, setListNotificationSetting } = useLists();
  const [setting, setSetting] = useState<ListNotificationSetting>();
  const latestRequest = useRef<unknown>(undefined);

  async function showAnswer(request: ReturnType<typeof getListNotificationSetting>) {
    latestRequest.current = request;
    const answer = await request;
    // A slow answer must not undo a later choice.
    if (latestRequest.current === request) {
      setSetting(answer ? answer.configuration.notifications : undefined);
    }
    return answer;
  }

  const fetchSetting = useEffectEvent(() => showAnswer(getListNotificationSetting(listId)));
  useEffect(() => {
    fetchSetting();
  }, []);

  async function choose(choice: ListNotificationSetting) {
    setSetting(choice);
    const answer = await showAnswer(setListNotificationSetting(listId, choice));
    if (!answer) showFailure(t('toasts.error'));
    onUpdate();
  }

  if (name === undefined) return null;
  return (
    <View style={styles.card}>
      <InsetGroupedListSection role="radiogroup" aria-label={name}>
        <Text weight="bold" lineHeight={24} style={styles.name}>
          {name}
        </Text>
        {Object.values(ListNotificationSetting).map((choice) => (
          <InsetGroupedListSectionItem
            key={choice}
            type={InsetGroupedSectionItemType.Option}
            label={t(`signed_in.notification_setting.${choice}`)}
            selected={choice === setting}
            onPress={() => choose(choice)}
          />
        ))}
      </InsetGroupedListSection>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { paddingBottom: 10 },
  name: { paddingVertical: 12, paddingHorizontal: 16 },
});
