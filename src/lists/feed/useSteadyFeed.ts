import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import {
  AdvertisementPosition,
  hasAdvertisementForPositionSelector,
} from '@/shell/advertisements/definitions';
import { useAppSelector } from '@/state/hooks';
import { type ListWrappedContainer, ListWrappedContainerType } from '../selectors';

/**
 * The feed without an advertisement that arrived while it was showing, which would push a list away
 * from under a finger. It is added as the user leaves the tab.
 */
export function useSteadyFeed(feed: ListWrappedContainer[]) {
  const isFocused = useIsFocused();
  const hasAdvertisement = useAppSelector((state) =>
    hasAdvertisementForPositionSelector(state, AdvertisementPosition.Lists),
  );
  const [canAdvertise, setCanAdvertise] = useState(hasAdvertisement);
  const mustWait = hasAdvertisement && isFocused;
  if (canAdvertise !== hasAdvertisement && !mustWait) setCanAdvertise(hasAdvertisement);

  return canAdvertise ? feed : feed.filter(({ type }) => type === ListWrappedContainerType.Id);
}
