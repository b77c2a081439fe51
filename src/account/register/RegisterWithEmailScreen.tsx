/*
 * Registers a user by email and decides where to go next. On submit it looks up whether the stored
 * invitation was mailed to the address that was typed, and creates the account with or without its
 * token accordingly. A confirmed account is signed in at once, with the login screen as the
 * fallback, and any other goes to the inbox screen. The stored link supplies both the invitation
 * token and the path that an ordinary registration passes to the server.
 */
import { zodResolver } from '@hookform/resolvers/zod';
import { CommonActions } from '@react-navigation/native';
import { Controller, useForm, useWatch } from 'react-hook-form';
import { Platform, StyleSheet, View } from 'react-native';
import { tId } from '@/api/configuration';
import { getInvitationApi } from '@/api/endpoints/invitations';
import { UserState } from '@/api/entities/enumerations';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { EmailInput } from '@/money/forms/EmailInput';
import { FormInput } from '@/money/forms/FormInput';
import { FormPage } from '@/money/forms/FormPage';
import { registerSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { deleteInviteToken, recentPath } from '@/state/slices/listInvite';
import { useAppSettings } from '@/state/useAppSettings';
import { Button, ButtonVariant } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';
import { useAppearance } from '@/ui/theme/useAppearance';
import { PasswordInput } from '../password/PasswordInput';
import { useUser } from '../useUser';
import { ProductNewsRow } from './ProductNewsRow';
import { RegistrationPolicy } from './RegistrationPolicy';

/**
 * The form is found under either name: as `Register` itself where there is no social login,
 * otherwise on top of it.
 */
const REGISTRATION = ['Register', 'RegisterWithEmail'];

export function RegisterWithEmailScreen({
  navigation,
  route,
}: InnerScreenProps<SignedOutParams, 'Register' | 'RegisterWithEmail'>) {
  const { t } = useTranslation();
  const { showError } = useAlert();
  const { createUser, createUserWithInvitation, loginWithPassword } = useUser();
  const { updateAppSettings } = useAppSettings();
  const dispatch = useAppDispatch();
  const openedLink = useAppSelector((state) => state.listInvite);
  // Phones show an autofilled password in a colour that is unreadable in the dark theme.
  const isPasswordOffered = useAppearance() === 'light' || Platform.OS === 'web';

  // The route may bring no parameters, and product news then starts out ticked.
  const form = useForm({
    defaultValues: {
      firstName: '',
      lastName: '',
      email: '',
      password: '',
      productUpdates: route.params?.productUpdates ?? true,
    },
    resolver: zodResolver(registerSchema),
  });
  // `mapper` pairs the names that differ between server and form. `email` and `password` need no
  // entry.
  const { control, formState, handleSubmit } = useFormProxy({
    form,
    mapper: { first_name: 'firstName', last_name: 'lastName' },
    onError: (_token, message, isFieldError) => {
      // A message that belongs to a single field gets no alert.
      if (!isFieldError) showError(message);
    },
  });
  // Watches just the four texts, so that the button follows the typing. It only tests for empty
  // fields, and the schema judges their content on submit.
  const isFilledIn = useWatch({
    control,
    name: ['firstName', 'lastName', 'email', 'password'],
  }).every((text) => text !== '');

  // The order matters: the account is created before the link is forgotten and before any sign-in.
  // If creating it throws, the rest is skipped and the stored link is still there for the next
  // attempt.
  const register = handleSubmit(
    async ({ firstName, lastName, email, password, productUpdates }) => {
      const account = [firstName, lastName, email, password, productUpdates] as const;
      const { token: inviteToken } = openedLink;
      // Yields the token only if its invitation was mailed to exactly this address, otherwise a
      // falsy value that leads to an ordinary registration. The comparison is case-sensitive, so
      // an invitation to `bo` is not used for `Bo`.
      const token = inviteToken && (await invitedEmail(inviteToken)) === email && inviteToken;
      const path = recentPath(openedLink, Date.now());
      // Stored even if the registration fails, so that the app starts on the login screen next
      // time.
      updateAppSettings({ lastLoginEmail: email });
      const { current_user } = token
        ? await createUserWithInvitation(...account, token)
        : await createUser(...account, path);
      // The server keeps it now, for whichever device the user signs in on.
      if (path) dispatch(deleteInviteToken());
      // The invitation has confirmed the address that it was mailed to.
      const state = current_user?.state ?? (token ? UserState.Confirmed : undefined);
      // A state in the answer takes precedence. Without one, a matching token gives `Confirmed`,
      // and no token gives undefined, which leads to the inbox.
      const isConfirmed = state === UserState.Confirmed;
      // Catches its own failure, because the registration has already succeeded by then. The user
      // moves on to the login screen instead of seeing an error on the form.
      const signIn = () => loginWithPassword(email.toLowerCase(), password).catch(reportUnexpected);
      if (isConfirmed && (await signIn())) return;
      // Removes the registration screens from the stack, so that back skips them. By name, because
      // the user may have gone back during the request.
      navigation.dispatch(({ routes, ...state }) => {
        // A confirmed user gets here only if the sign-in failed, and has nothing left to confirm.
        const next = isConfirmed
          ? { name: 'Login' }
          : { name: 'RegisterCheckEmail', params: { email } };
        // Drops the target as well, so that it can't be on the stack twice. Of Home, Register and
        // RegisterWithEmail only Home is kept, so the new screen comes second and `index` is 1.
        const kept = routes.filter(({ name }) => ![...REGISTRATION, next.name].includes(name));
        // `state` is the navigator's here and hides the account state of the same name above.
        return CommonActions.reset({ ...state, routes: [...kept, next], index: kept.length });
      });
    },
  );

  return (
    <FormPage heading={t('signed_out.register.create_an_account')}>
      <FormInput
        control={control}
        name="firstName"
        testID={tId('first-name')}
        placeholder={t('input_placeholders.first_name')}
        autoCapitalize="words"
        autoCorrect={false}
        autoComplete="given-name"
        textContentType="givenName"
        returnKeyType="next"
      />
      <FormInput
        control={control}
        name="lastName"
        testID={tId('last-name')}
        placeholder={t('input_placeholders.last_name')}
        autoCapitalize="words"
        autoCorrect={false}
        autoComplete="family-name"
        textContentType="familyName"
        returnKeyType="done"
        onSubmitEditing={register}
      />
      <EmailInput
        control={control}
        name="email"
        testID={tId('email-address')}
        returnKeyType="done"
        onSubmitEditing={register}
      />
      <PasswordInput
        control={control}
        name="password"
        eye="state"
        testID={tId('password')}
        autoComplete={isPasswordOffered ? 'new-password' : 'off'}
        textContentType={isPasswordOffered ? 'newPassword' : 'none'}
        trimText
        returnKeyType="done"
        onSubmitEditing={register}
      />
      <View style={styles.news}>
        <Controller
          control={control}
          name="productUpdates"
          render={({ field }) => (
            <ProductNewsRow isChecked={field.value} onChange={field.onChange} />
          )}
        />
      </View>
      <Button
        variant={ButtonVariant.Primary}
        testID={tId('next-button')}
        disabled={!isFilledIn}
        loading={formState.isSubmitting}
        onPress={register}
        style={styles.submit}
      >
        {t('signed_out.home.create_account')}
      </Button>
      <RegistrationPolicy />
    </FormPage>
  );
}

/** The address that an invitation was emailed to. Undefined for a public or invalid invitation. */
const invitedEmail = async (token: string) => {
  // A failed lookup is reported and gives no address, so the registration goes on without the
  // invitation.
  const answer = await getInvitationApi(token).catch(reportUnexpected);
  const { invitation_type, invitee_summary } = answer?.invitation ?? {};
  return invitation_type === 'email' ? invitee_summary?.email : undefined;
};

const styles = StyleSheet.create({ news: { marginTop: 12 }, submit: { marginTop: 24 } });
