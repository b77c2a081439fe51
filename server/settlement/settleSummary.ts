import type { SettleSummaryContainer } from '@/api/records/listItems';
import type { Database } from '../store/database';

/** The summary of a settlement that is embedded in its items and commitments. */
export function settleSummary(database: Database, id: string): SettleSummaryContainer {
  const { list_id, unique_name_attributes, created_at } = database.settles.get(id);
  const list_name = database.lists.get(list_id).name;
  return { settle: { id, list_id, list_name, unique_name_attributes, created_at } };
}
