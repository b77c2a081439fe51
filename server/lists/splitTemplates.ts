import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { readBody, text } from '../http/body';
import type { SignedIn } from '../http/context';
import type { Database } from '../store/database';
import { requireMember } from './access';

const body = z.object({
  split_template: z.object({
    name: text('name'),
    share_type: z.enum(['factor', 'percent']),
    shares_attributes: z
      .array(
        z.object({
          member_id: z.string(),
          meta: z.object({
            type: z.enum(['factor', 'percent']),
            multiplier: z.number().positive(),
          }),
        }),
      )
      .min(1, 'Please choose who is in the group.'),
  }),
});

export const splitTemplateRoutes = (database: Database) => {
  const store = (id: string, list_id: string, typed: z.infer<typeof body>): SplitTemplate => {
    const { shares_attributes, ...fields } = typed.split_template;
    const shares = shares_attributes.map((share) => ({ share }));
    return { split_template: database.splitTemplates.put({ id, list_id, shares, ...fields }) };
  };

  return new Hono<SignedIn>()
    .get('/lists/:id/split_templates', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const templates = database.splitTemplates.where((template) => template.list_id === list_id);
      return c.json({ data: templates.map((split_template) => ({ split_template })) });
    })
    .post('/lists/:id/split_templates', async (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      return c.json(store(randomUUID(), list_id, await readBody(c, body)), 201);
    })
    .put('/split_templates/:id', async (c) => {
      const { id, list_id } = database.splitTemplates.get(c.req.param('id'));
      requireMember(database, c.var.user, list_id);
      return c.json(store(id, list_id, await readBody(c, body)));
    })
    .delete('/split_templates/:id', (c) => {
      const split_template = database.splitTemplates.get(c.req.param('id'));
      requireMember(database, c.var.user, split_template.list_id);
      database.splitTemplates.delete(split_template.id);
      return c.json({ split_template });
    });
};
