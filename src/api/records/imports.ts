import type { ImportStatus } from '../entities/enumerations';

export type ImportContainer = { import: { id: string; status: ImportStatus } };
