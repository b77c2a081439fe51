import { useEffect, useEffectEvent } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useListInvitationUtils } from '@/members/useListInvitationUtils';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { addOrUpdateInviteToken } from '@/state/slices/listInvite';
import { Loader } from '@/ui/Loader';
import { isFormOpen } from '../routing/navigationRef';
import type { ScreenProps } from '../routing/screenParams';
import { isSignedInSelector } from './isSignedInSelector';

/**
 * Target of invitation links. Redirects to the lists tab, which takes the invitation up, or to the
 * invitation if signed out. Above a form, which the lists tab would close, it is taken up here.
 */
export function InvitationLinkScreen({
  navigation,
  route: { params },
}: ScreenProps<'InvitationList' | 'InvitationEmail'>) {
  const dispatch = useAppDispatch();
  const isSignedIn = useAppSelector(isSignedInSelector);
  const { handleInvitationToken } = useListInvitationUtils();

  const follow = useEffectEvent(({ listInviteToken: token }: typeof params) => {
    if (!isSignedIn) {
      const routes = [{ name: 'Login' }, { name: 'Invitation', params }];
      return navigation.reset({ routes: [{ name: 'SignedOut', state: { index: 1, routes } }] });
    }
    dispatch(addOrUpdateInviteToken({ token }));
    if (isFormOpen()) {
      navigation.goBack();
      handleInvitationToken(token).catch(reportUnexpected);
    } else {
      navigation.reset({ routes: [{ name: 'SignedIn', state: { routes: [{ name: 'List' }] } }] });
    }
  });
  useEffect(() => follow(params), [params]);

  return <Loader />;
}
