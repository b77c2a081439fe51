import { useState } from 'react';
import type { FieldValues } from 'react-hook-form';
import { MIN_PASSWORD_LENGTH } from '@/api/limits';
import { useTranslation } from '@/localisation/useTranslation';
import { FormInput, type FormInputProps } from '@/money/forms/FormInput';

type PasswordInputProps<Values extends FieldValues, Context, Output> = FormInputProps<
  Values,
  Context,
  Output
> & {
  /**
   * Whether the eye icon shows the current visibility ('state') or what a press does ('action').
   */
  eye: 'state' | 'action';
  startsVisible?: boolean;
  /** Tells password managers to suggest a new password instead of filling in the saved one. */
  isNew?: boolean;
};

const NEW_PASSWORD = {
  autoComplete: 'new-password',
  textContentType: 'newPassword',
  passwordRules: `minlength: ${MIN_PASSWORD_LENGTH};`,
} as const;

export function PasswordInput<Values extends FieldValues, Context, Output>({
  eye,
  startsVisible = false,
  isNew = false,
  ...props
}: PasswordInputProps<Values, Context, Output>) {
  const { t } = useTranslation();
  const [isVisible, setIsVisible] = useState(startsVisible);
  const isEyeOpen = eye === 'state' ? isVisible : !isVisible;
  return (
    <FormInput
      placeholder={t('input_placeholders.password')}
      secureTextEntry={!isVisible}
      rightIcon={isEyeOpen ? 'showPassword' : 'hidePassword'}
      rightIconLabel={t(isVisible ? 'general.hide_password' : 'general.show_password')}
      onPressRightIcon={() => setIsVisible(!isVisible)}
      autoCapitalize="none"
      autoCorrect={false}
      {...(isNew && NEW_PASSWORD)}
      {...props}
    />
  );
}
