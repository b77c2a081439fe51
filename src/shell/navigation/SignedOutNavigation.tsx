import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { NavigationId } from '../routes';
import type { SignedOutParams } from '../screenParams';
import { useStackLook } from '../useStackLook';
import { ComingSoonScreen } from './ComingSoonScreen';

const Stack = createNativeStackNavigator<SignedOutParams, typeof NavigationId.SignedOut>();

export function SignedOutNavigation() {
  return (
    <Stack.Navigator id={NavigationId.SignedOut} {...useStackLook()}>
      <Stack.Screen name="Home" component={ComingSoonScreen} />
      <Stack.Screen name="Invitation" component={ComingSoonScreen} />
      <Stack.Screen name="Login" component={ComingSoonScreen} />
      <Stack.Screen name="LoginCheckEmail" component={ComingSoonScreen} />
      <Stack.Screen name="ForgotPassword" component={ComingSoonScreen} />
      <Stack.Screen name="ForgotPasswordCheckEmail" component={ComingSoonScreen} />
      <Stack.Screen name="NewPassword" component={ComingSoonScreen} />
      <Stack.Screen name="Register" component={ComingSoonScreen} />
      <Stack.Screen name="RegisterWithEmail" component={ComingSoonScreen} />
      <Stack.Screen name="RegisterCheckEmail" component={ComingSoonScreen} />
    </Stack.Navigator>
  );
}
