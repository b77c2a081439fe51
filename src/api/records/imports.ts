import type { ImportStatus } from '../entities/enumerations';
import { enumeration, id, record } from '../shape';

export const importContainerShape = record({
  import: record({ id, status: enumeration<ImportStatus>() }),
});
