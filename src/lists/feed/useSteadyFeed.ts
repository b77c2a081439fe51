import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import {
  AdvertisementPosition,
  hasAdvertisementForPositionSelector,
} from '@/shell/advertisements/definitions';
import { useAppSelector } from '@/state/hooks';
import { useStableCallback } from '@/state/useStableCallback';
import { type ListWrappedContainer, ListWrappedContainerType } from '../selectors';

/**
 * The feed without an advertisement that arrived while it was showing, which would push a list away
 * from under a finger. It is added as the user leaves the tab.
 */
export function useSteadyFeed(feed: ListWrappedContainer[]) {
  const hasAdvertisement = useAppSelector((state) =>
    hasAdvertisementForPositionSelector(state, AdvertisementPosition.Lists),
  );
  const [canAdvertise, setCanAdvertise] = useState(hasAdvertisement);
  const onLeave = useStableCallback(() => setCanAdvertise(hasAdvertisement));
  useFocusEffect(useCallback(() => onLeave, [onLeave]));

  return canAdvertise ? feed : feed.filter(({ type }) => type === ListWrappedContainerType.Id);
}
