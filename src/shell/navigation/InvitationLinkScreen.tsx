import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { addOrUpdateInviteToken } from '@/state/slices/listInvite';
import { Loader } from '@/ui/Loader';
import type { ScreenProps } from '../routing/screenParams';
import { isSignedInSelector } from './isSignedInSelector';

/** Target of invitation links. Redirects to the lists tab, or to the invitation if signed out. */
export function InvitationLinkScreen({
  navigation,
  route: { params },
}: ScreenProps<'InvitationList' | 'InvitationEmail'>) {
  const dispatch = useAppDispatch();
  const isSignedIn = useAppSelector(isSignedInSelector);

  useEffect(() => {
    if (isSignedIn) {
      dispatch(addOrUpdateInviteToken({ token: params.listInviteToken }));
      navigation.reset({ routes: [{ name: 'SignedIn', state: { routes: [{ name: 'List' }] } }] });
    } else {
      const routes = [{ name: 'Login' }, { name: 'Invitation', params }];
      navigation.reset({ routes: [{ name: 'SignedOut', state: { index: 1, routes } }] });
    }
  }, [dispatch, navigation, isSignedIn, params]);

  return <Loader />;
}
