import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { openUrl } from '@/platform/links/openUrl';
import { analytics } from '@/platform/services/analytics';
import { updateAdvertisementDefinitions } from '@/state/slices/advertisement';
import { makeStore } from '@/state/store';
import { QuicksandRegular } from '@/ui/Text';
import type { AppParams } from '../routing/screenParams';
import { Advertisement } from './Advertisement';
import { AdvertisementScreen, getPageAddress } from './AdvertisementScreen';

const text = (children: unknown) => ({ type: 'text', props: { className: '' }, children });

const picnic = {
  id: 'picnic',
  version: 2,
  position: 'lists',
  metadata: { en: { uri: 'https://picnic.example', translations: { title: 'Picnic season' } } },
  children: [text('title'), { type: 'video' }, text('constructor')],
};

const Slot = () => (
  <>
    <QuicksandRegular>My lists</QuicksandRegular>
    <Advertisement position="lists" />
  </>
);

function show(definition: object, children = <Slot />) {
  const store = makeStore({ persist: false });
  store.dispatch(updateAdvertisementDefinitions([definition]));
  render(
    <Provider store={store}>
      <NavigationContainer>{children}</NavigationContainer>
    </Provider>,
  );
  return store;
}

test('translates texts, skips unknown blocks and opens the URL on a press', async () => {
  show(picnic);
  screen.getByText('constructor');
  await act(async () => fireEvent.press(screen.getByText('Picnic season')));
  expect(openUrl).toHaveBeenCalledWith('https://picnic.example');
  expect(analytics.events.at(-1)).toEqual({
    name: 'advertisement_click',
    parameters: { id: 'picnic', locale: 'en', level: 1 },
  });
});

test('the close button hides the position', () => {
  const store = show(picnic);
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(store.getState().advertisement.hides).toHaveProperty('lists');
});

test.each([
  ['without texts', { ...picnic, metadata: undefined }],
  ['without blocks', { ...picnic, children: undefined }],
  ['with a block that has no props', { ...picnic, children: [{ type: 'frame' }] }],
  ['with an object instead of a text', { ...picnic, children: [text({})] }],
])('a malformed advertisement %s does not crash the screen', (_, definition) => {
  jest.spyOn(console, 'error').mockImplementation();
  show(definition);
  screen.getByText('My lists');
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
});

test.each([undefined, ''])(
  'a button without a URL (%p) opens the URL of the advertisement',
  async (uri) => {
    const information = {
      title: 'title',
      uri: 'https://picnic.example/more',
      cta: { label: 'title', uri },
    };
    const Stack = createNativeStackNavigator<AppParams>();
    show(
      { ...picnic, metadata: { en: { ...picnic.metadata.en, information } } },
      <Stack.Navigator>
        <Stack.Screen
          name="Advertisement"
          component={AdvertisementScreen}
          initialParams={{ id: 'picnic' }}
        />
      </Stack.Navigator>,
    );
    await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Picnic season' })));
    expect(openUrl).toHaveBeenCalledWith('https://picnic.example');
  },
);

test.each([
  [
    'https://picnic.example/?utm_source=mail&tent=2',
    'https://picnic.example/?utm_source=app&tent=2&app=true&utm_id=picnic&utm_medium=advertisement',
  ],
  ['javascript:alert(1)', undefined],
  ['https://', undefined],
  ['/picnic', undefined],
])('the information page URL %s becomes %s', (uri, address) => {
  expect(getPageAddress(uri, 'picnic')).toBe(address);
});

test('a block gets only the known props, and odd translations leave its text as it is', () => {
  const props = { className: '', href: 'intent://scan', numberOfLines: 2 };
  const metadata = { en: { uri: 'https://picnic.example', translations: null } };
  show({ ...picnic, metadata, children: [{ ...text('Picnic'), props }] });
  expect(screen.getByText('Picnic')).toHaveProp('numberOfLines', 2);
  expect(screen.getByText('Picnic')).not.toHaveProp('href');
});
