/*
 * Imports a file of transactions into a list and reports how that went. The POST route checks the
 * member mapping, reads the whole file, and then adds its records and stores the outcome. The
 * client learns the outcome by polling the GET route.
 */
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import { ImportFormat } from '@/api/entities/enumerations';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { refuse } from '../http/refusal';
import type { Database } from '../store/database';
import { membersOf, requireMember } from './access';
import { addImportedRecords } from './addImportedRecords';
import { readExport } from './readExport';

/**
 * The mapping goes from a name in the file to the id of a member.
 */
const newImport = z.object({
  import: z.object({
    format: z.literal(ImportFormat.Splitwise),
    list_id: z.string(),
    payload: z.object({ csv: z.string(), member_mapping: z.record(z.string(), z.string()) }),
  }),
});

/** An import is done at once, whole or not at all. Its status only plays a server's delay. */
export const importRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .post('/imports', async (c) => {
      // The list's id is in the body, so the body has to be read before membership can be checked.
      const { list_id, payload } = (await readBody(c, newImport)).import;
      requireMember(database, c.var.user, list_id);
      const mapping = new Map(Object.entries(payload.member_mapping));
      const memberIds = membersOf(database, list_id).map(({ id }) => id);
      // Each mapped id must be a current member of this list, or transactions would end up on
      // people outside it. An empty mapping passes.
      if (![...mapping.values()].every((id) => memberIds.includes(id))) {
        refuse('base', 'This member is not on the list.');
      }

      const file = readExport(payload.csv);
      // The file has been read completely before the first record is written, so one bad row
      // leaves the list unchanged.
      if (file) addImportedRecords(database, list_id, file, mapping);
      const outcome = file ? 'finished' : 'error';
      // An unreadable file is stored and answered with 201 too; its error shows up when the client
      // polls.
      const { id } = database.imports.put({ id: randomUUID(), list_id, outcome, asked: false });
      return c.json({ import: { id, status: 'issued' } }, 201);
    })
    .get('/imports/:id', (c) => {
      const { id, list_id, outcome, asked } = database.imports.get(c.req.param('id'));
      requireMember(database, c.var.user, list_id);
      // `asked` was read before this change, so the first request answers 'pending' and later ones
      // give the outcome.
      database.imports.change(id, { asked: true });
      return c.json({ import: { id, status: asked ? outcome : 'pending' } });
    });
