import { CommonActions, type NavigationState } from '@react-navigation/native';
import { type ReactNode, useEffect } from 'react';
import { useAppSelector } from '@/state/hooks';
import { userSelector } from '@/state/slices/user';
import type { AppParams } from '../routing/screenParams';

type Routes = NavigationState['routes'];

type Props = {
  state: NavigationState;
  navigation: { dispatch: (action: CommonActions.Action) => void };
  children: ReactNode;
};

/**
 * Stands around the root stack. Until the terms are accepted they are its only screen; whatever was
 * open, or is opened by a link or a push message, waits and opens afterwards.
 */
export function TermsFirst({ state: { routes }, navigation, children }: Props) {
  const { user, isLoggedIn } = useAppSelector(userSelector);
  const mustAccept = isLoggedIn && !user.terms_accepted;

  useEffect(() => {
    const next = mustAccept ? holdBack(routes) : release(routes);
    if (next) navigation.dispatch(CommonActions.reset({ routes: next }));
  }, [mustAccept, routes, navigation]);

  // A waiting screen must not mount: it could act on its link at once.
  return mustAccept && !routes.every(isTerms) ? null : children;
}

const isTerms = ({ name }: Routes[number]) => name === 'PrivacyPolicy';

function holdBack(routes: Routes) {
  const waiting = routes.filter((route) => !isTerms(route));
  return waiting.length > 0 ? [{ name: 'PrivacyPolicy', params: { waiting } }] : undefined;
}

function release(routes: Routes) {
  const params = routes.find(isTerms)?.params as AppParams['PrivacyPolicy'];
  if (!params) return undefined;
  const { waiting } = params;
  return waiting[0]?.name === 'SignedIn' ? waiting : [{ name: 'SignedIn' }, ...waiting];
}
