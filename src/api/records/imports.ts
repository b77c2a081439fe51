import type { ImportStatus } from '../entities/enumerations';
import { enumeration, id, record, type TypeOf } from '../shape';

export type ImportContainer = TypeOf<typeof importContainerShape>;
export const importContainerShape = record({
  import: record({ id, status: enumeration<ImportStatus>() }),
});
