import { ImportFormat } from '../entities/enumerations';
import { path } from '../paths';
import { importContainerShape } from '../records/imports';
import { created } from '../shape';
import { handleGet, handlePost } from './requests';

/** `member_mapping` maps names in the CSV file to existing members of the list. */
export const importSplitwiseCSV = (
  list_id: string,
  csv: string,
  member_mapping: Record<string, string>,
) =>
  handlePost(created('import'), '/imports', {
    import: { format: ImportFormat.Splitwise, list_id, payload: { csv, member_mapping } },
  });

export const getImportApi = (importId: string, cacheKey: string) =>
  handleGet(importContainerShape, path`/imports/${importId}`, { cacheKey });
