import { Fragment, useRef } from 'react';
import { Keyboard } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { useTranslation } from '@/localisation/useTranslation';
import { SplitToolButton } from '@/money/split/SplitToolButton';
import { BottomSheetScrollView } from '@/platform/views/BottomSheet';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { Fab } from '@/ui/controls/Fab';
import {
  GenericBottomSheet,
  type GenericBottomSheetHandle,
  GenericBottomSheetHeader,
} from '@/ui/dialogs/GenericBottomSheet';
import { HIT_SLOP } from '@/ui/hitSlop';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { useTheme } from '@/ui/theme/useTheme';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { useGetSplitTemplates } from '../useGetSplitTemplates';
import { GroupListCell, GroupListEmpty } from './GroupListCell';

type GroupsButtonProps = { listId: string; onPressGroup: (group: SplitTemplate) => void };

/** Opens a sheet to pick one of the list's groups, or to create a new one. */
export function GroupsButton({ listId, onPressGroup }: GroupsButtonProps) {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const { background, foreground } = useTheme().colors.icon.secondary;
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  const { groups, emptyProps, isStale, refetch } = useGetSplitTemplates(listId);
  const sheet = useRef<GenericBottomSheetHandle>(null);

  function open() {
    Keyboard.dismiss();
    sheet.current?.present();
    if (isStale) refetch();
  }

  function pick(group: SplitTemplate) {
    sheet.current?.close();
    onPressGroup(group);
  }

  function createGroup() {
    sheet.current?.close();
    navigation.navigate('CreateGroupModal', { listId });
  }

  const createButton = (
    <Fab
      aria-label={t('groups.manage.button')}
      icon="add"
      size={28}
      iconSize={18}
      color={background}
      tintColor={foreground}
      hitSlop={HIT_SLOP}
      onPress={createGroup}
    />
  );

  const title = t('groups.dialog.title');
  return (
    <>
      <SplitToolButton aria-label={title} icon="groups" onPress={open} />
      <GenericBottomSheet
        ref={sheet}
        label={title}
        enablePanDownToClose
        HeaderComponent={
          <GenericBottomSheetHeader BottomSheetHeaderRightComponent={createButton}>
            {title}
          </GenericBottomSheetHeader>
        }
      >
        {/* Not a virtual list: the sheet takes its height from these few rows. */}
        <BottomSheetScrollView contentContainerStyle={{ paddingBottom }}>
          {groups.length === 0 && <GroupListEmpty {...emptyProps} />}
          {groups.map((group, index) => (
            <Fragment key={group.split_template.id}>
              {index > 0 && <GenericSeparator />}
              <GroupListCell group={group} onPress={pick} />
            </Fragment>
          ))}
        </BottomSheetScrollView>
      </GenericBottomSheet>
    </>
  );
}
