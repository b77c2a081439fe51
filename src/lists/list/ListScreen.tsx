import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { analytics } from '@/platform/services/analytics';
import { ListHeaderController } from '@/shell/headers/ListHeaderController';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { ListPlaceholder } from '../parts/ListPlaceholder';
import { ListTabContext } from '../parts/ListTabContext';
import { ListTabs } from './ListTabs';
import { Profiler } from './Profiler';
import { useCloseWithFailure } from './useCloseWithFailure';
import { useFreshList } from './useFreshList';

// `navigate` can give the open screen another list's id. The key then starts it afresh.
export const ListScreen = (props: ScreenProps<'List'>) => (
  <OneList key={props.route.params.id} {...props} />
);

function OneList({ navigation, route }: ScreenProps<'List'>) {
  const registeredAt = useAppSelector((state) => state.user.created_at);
  const closeWithFailure = useCloseWithFailure({ navigation, route });
  const { list, member, hasFailed, retry } = useFreshList(route.params.id, closeWithFailure);

  useEffect(() => {
    analytics.setUserProperty('registration_date', new Date(registeredAt * 1000).toISOString());
  }, [registeredAt]);

  return (
    <ListHeaderController navigation={navigation} title={list?.name ?? ''}>
      {({ translationY }) => (
        <Profiler id="list">
          {list ? (
            <ListTabContext value={{ translationY, closeWithFailure }}>
              <ListTabs list={list} member={member} />
            </ListTabContext>
          ) : (
            <View style={styles.waiting}>
              <ListPlaceholder hasFailed={hasFailed} onFetchAgain={retry} />
            </View>
          )}
        </Profiler>
      )}
    </ListHeaderController>
  );
}

const styles = StyleSheet.create({ waiting: { flex: 1, justifyContent: 'center' } });
