import { type Context, Hono } from 'hono';
import { createMiddleware } from 'hono/factory';
import type { ImageContainer, ImageSizes } from '@/api/records/images';
import type { User } from '@/api/records/users';
import { randomToken } from '../accounts/sessions';
import { readForm } from '../http/body';
import type { SignedIn } from '../http/context';
import { refuse } from '../http/refusal';
import type { Database } from '../store/database';
import { requireMember, requireSelf } from './access';
import { touch } from './activities';

const TYPES = ['image/jpeg', 'image/png', 'image/webp', 'image/gif'];
const NO_PICTURE = { original: null, large: null, medium: null, small: null };

export function addPicture(database: Database, type: string, content: Buffer): ImageSizes {
  const { id } = database.pictures.put({
    id: randomToken(),
    type,
    data: content.toString('base64'),
  });
  const address = `/pictures/${id}`;
  return { original: address, large: address, medium: address, small: address };
}

export const removePicture = (database: Database, image: ImageSizes | null) =>
  database.pictures.delete(image?.original?.split('/').at(-1) ?? '');

export const pictures = (database: Database) =>
  new Hono().get('/:id', (c) => {
    const { type, data } = database.pictures.get(c.req.param('id'));
    return c.body(Buffer.from(data, 'base64'), 200, {
      'Content-Type': type,
      'Cache-Control': 'private, max-age=31536000, immutable',
      // An SVG that is opened directly must not be able to run scripts.
      'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'",
    });
  });

/** Makes the image paths in JSON responses absolute URLs, using the request's origin. */
export const pictureAddresses = createMiddleware(async (c, next) => {
  await next();
  if (!c.res.headers.get('Content-Type')?.startsWith('application/json')) return;
  const { origin } = new URL(c.req.url);
  const body = (await c.res.text()).replace(
    /"(original|large|medium|small)":"(?=\/pictures\/)/g,
    (size) => size + origin,
  );
  c.res = new Response(body, c.res);
});

export async function upload(
  database: Database,
  c: Context,
  field: string,
  old: ImageSizes | null,
) {
  const file = (await readForm<string | File>(c))[field];
  if (!(file instanceof File) || !TYPES.includes(file.type)) {
    return refuse(field, 'Only pictures can be uploaded.');
  }
  removePicture(database, old);
  return addPicture(database, file.type, Buffer.from(await file.arrayBuffer()));
}

export const pictureRoutes = (database: Database) => {
  const { lists, expenses, incomes, listPayments: list_payments } = database;
  const routes = new Hono<SignedIn>();

  for (const [path, table] of Object.entries({ lists, expenses, incomes, list_payments })) {
    const requirePicture = (user: User, id: string) => {
      const record = table.get(id);
      const listId = 'list_id' in record ? record.list_id : id;
      requireMember(database, user, listId);
      return {
        old: record.image.image,
        change(image: ImageSizes): ImageContainer {
          touch(database, listId);
          return table.change(id, { image: { image } }).image;
        },
      };
    };
    routes
      .patch(`/${path}/:id/image`, async (c) => {
        const { old, change } = requirePicture(c.var.user, c.req.param('id'));
        return c.json(change(await upload(database, c, 'image', old)));
      })
      .delete(`/${path}/:id/image`, (c) => {
        const { old, change } = requirePicture(c.var.user, c.req.param('id'));
        removePicture(database, old);
        return c.json(change(NO_PICTURE));
      });
  }

  const changeAvatar = (user: User, image: ImageSizes | null) =>
    database.users.change(user.id, { avatar: { ...user.avatar, image } }).avatar;
  return routes
    .patch('/users/:id/avatar', async (c) => {
      const { user } = c.var;
      requireSelf(user, c.req.param('id'));
      return c.json(changeAvatar(user, await upload(database, c, 'avatar', user.avatar.image)));
    })
    .delete('/users/:id/avatar', (c) => {
      const { user } = c.var;
      requireSelf(user, c.req.param('id'));
      removePicture(database, user.avatar.image);
      return c.json(changeAvatar(user, null));
    });
};
