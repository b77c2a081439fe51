import { zodResolver } from '@hookform/resolvers/zod';
import { useNavigation } from '@react-navigation/native';
import { Fragment, type ReactNode, useLayoutEffect, useState } from 'react';
import { useController, useForm } from 'react-hook-form';
import { Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SplitTemplateShareType } from '@/api/entities/enumerations';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { useTranslation } from '@/localisation/useTranslation';
import { ErrorMessage } from '@/money/forms/ErrorMessage';
import { FormInput } from '@/money/forms/FormInput';
import { editGroupSchema } from '@/money/forms/schemas';
import { useChangedFields } from '@/money/forms/useChangedFields';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { CalculatorAccessory } from '@/money/keyboard/CalculatorAccessory';
import {
  CalculatorKeyboardProvider,
  useCalculatorKeyboard,
} from '@/money/keyboard/CalculatorKeyboardProvider';
import { KeyboardController } from '@/money/keyboard/KeyboardController';
import { RemainderLine } from '@/money/split/RemainderLine';
import { ShareTypeButton } from '@/money/split/ShareTypeButton';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import { useAppSelector } from '@/state/hooks';
import { useStableCallback } from '@/state/useStableCallback';
import { useAlert } from '@/ui/dialogs/useAlert';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { Text } from '@/ui/Text';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { memberCountText } from '../memberCountText';
import { listSortedAvailableMembersSelector } from '../selectors';
import type { SplitTemplateChanges, SplitTemplateFields } from '../splitTemplates';
import { GroupMemberListCell } from './GroupMemberListCell';
import {
  type GroupMember,
  remainingFraction,
  toGroupValues,
  toSplitTemplateFields,
} from './groupValues';
import { useGroupMembers } from './useGroupMembers';

type GroupFormProps = {
  listId: string;
  /** Read once: later changes don't reach the open form. */
  group?: SplitTemplate;
  /** The screen closes when this resolves, and shows the error when it rejects. */
  onSave: (fields: SplitTemplateFields, changed: SplitTemplateChanges) => Promise<void>;
  /** Stays at the bottom of the screen. */
  action?: ReactNode;
};

/** The whole screen for a new or an existing group: its name, its type and each member's part. */
export function GroupForm(props: GroupFormProps) {
  const { status, retry } = useGroupMembers(props.listId, props.group);
  if (status === 'ready') return <Form {...props} />;
  return (
    <Page variant={PageVariant.Secondary}>
      <ListTimeout hasNetworkError={status === 'failed'} onFetchAgain={retry} centered>
        <Loader />
      </ListTimeout>
    </Page>
  );
}

function Form({ listId, group, onSave, action }: GroupFormProps) {
  const { t, translateMessage } = useTranslation();
  const { showError } = useAlert();
  const navigation = useNavigation();
  const bottomOffset = safeAreaBottomOffset(useSafeAreaInsets());
  const listMembers = useAppSelector((state) =>
    listSortedAvailableMembersSelector(state, listId, state.user.id),
  );
  const { control, formState, getValues, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: toGroupValues(listMembers, group),
      resolver: zodResolver(editGroupSchema),
    }),
    mapper: { name: 'group_name', members: 'group_members' },
    onError: (_token, message, isFieldError) => isFieldError || showError(message),
  });
  const { value: type, onChange: setType } = useController({ control, name: 'group_type' }).field;
  const { field, fieldState } = useController({ control, name: 'group_members' });
  const { value: members, onChange: setMembers } = field;
  const { isSubmitting } = formState;
  const findChanged = useChangedFields(getValues);
  // The members' parts by the type that isn't shown. They come back when it is chosen.
  const [otherMembers, setOtherMembers] = useState(() => toGroupValues(listMembers).group_members);

  const changeMultiplier = useStableCallback((memberId: string, multiplier: number) =>
    setMembers(members.map((one) => (one.memberId === memberId ? { memberId, multiplier } : one))),
  );

  function changeType(chosen: SplitTemplateShareType) {
    if (chosen === type) return;
    setType(chosen);
    setMembers(otherMembers);
    setOtherMembers(members);
  }

  const save = handleSubmit(async (values) => {
    const changed = findChanged();
    await onSave(toSplitTemplateFields(values), {
      name: changed.has('group_name'),
      parts: changed.has('group_type') || changed.has('group_members'),
    });
    // The user may have left during the request.
    if (navigation.isFocused()) navigation.goBack();
  });
  // Always enabled, so that a press explains what is missing.
  useSaveButton({ isValid: true, isSubmitting }, save);
  useLayoutEffect(() => {
    navigation.setOptions({ gestureEnabled: Platform.OS === 'ios' && !isSubmitting });
  }, [navigation, isSubmitting]);

  const membersError = fieldState.error?.message;
  return (
    <CalculatorKeyboardProvider>
      <Page variant={PageVariant.Secondary} useBottomPadding={false}>
        <KeyboardController
          renderKeyboardAccessoryView={() => <GroupCalculatorAccessory members={members} />}
          renderActionView={action ? () => <View style={styles.column}>{action}</View> : undefined}
        >
          <View style={[styles.column, styles.header]}>
            <FormInput
              control={control}
              name="group_name"
              placeholder={t('groups.create.placeholder')}
              disabled={isSubmitting}
              editable={!isSubmitting}
            />
            <View style={styles.tools}>
              <Text weight="bold" size={14} role="heading" aria-level={2} style={styles.count}>
                {memberCountText(t, members.filter(({ multiplier }) => multiplier > 0).length)}
              </Text>
              <ShareTypeButton type={type} onChange={changeType} />
            </View>
            {membersError && <ErrorMessage>{translateMessage(membersError)}</ErrorMessage>}
          </View>
          <View style={[styles.column, !action && { paddingBottom: bottomOffset }]}>
            {members.map((member, index) => (
              <Fragment key={member.memberId}>
                {index > 0 && <GenericSeparator />}
                <GroupMemberListCell
                  {...member}
                  listId={listId}
                  type={type}
                  onChange={changeMultiplier}
                />
              </Fragment>
            ))}
          </View>
        </KeyboardController>
      </Page>
    </CalculatorKeyboardProvider>
  );
}

function GroupCalculatorAccessory({ members }: { members: GroupMember[] }) {
  const { handleKeyboardMultiplierPress } = useCalculatorKeyboard();
  const remaining = remainingFraction(members);
  return (
    <CalculatorAccessory
      left={
        <RemainderLine
          remainder={remaining}
          fraction={remaining}
          onPress={() => handleKeyboardMultiplierPress(remaining)}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  column: { ...PAGE_COLUMN, paddingHorizontal: 16 },
  header: { paddingTop: 16, paddingBottom: 8, gap: 4 },
  tools: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  count: { flex: 1 },
});
