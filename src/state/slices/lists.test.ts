import { makeList } from '@server/store/records';
import { makeStore } from '../store';
import { deleteListImage, selectList, selectLists, updateListImage, upsertLists } from './lists';

const sizes = { original: 'o', large: 'l', medium: 'm', small: 's' };

test('lists are sorted by modified_at, and an image change keeps the order', () => {
  const store = makeStore({ persist: false });
  const list = (id: string, modified_at: number) => ({
    list: makeList({ id, modified_at }),
    permissions: {},
  });
  store.dispatch(upsertLists({ containers: [list('a', 100), list('b', 300), list('c', 200)] }));
  store.dispatch(updateListImage({ listId: 'c', container: { image: sizes } }));
  expect(selectLists(store.getState()).map(({ list }) => list.id)).toEqual(['b', 'c', 'a']);
  expect(selectList(store.getState(), 'c')?.list.image.image).toEqual(sizes);

  store.dispatch(deleteListImage({ listId: 'c' }));
  store.dispatch(deleteListImage({ listId: 'unknown' }));
  expect(selectList(store.getState(), 'c')?.list.image.image).toEqual({
    original: null,
    large: null,
    medium: null,
    small: null,
  });
});
