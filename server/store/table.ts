import { Refusal } from '../http/refusal';

/** An in-memory table: records by id, in insertion order. */
export class Table<T extends { id: string }> {
  private rows = new Map<string, T>();

  /** Throws a 404 if the record is missing. */
  get(id: string): T {
    const row = this.rows.get(id);
    if (!row) throw new Refusal(404, `There is no record ${id}.`);
    return row;
  }

  find(id: string) {
    return this.rows.get(id);
  }

  where(test: (row: T) => boolean = () => true) {
    const found: T[] = [];
    for (const row of this.rows.values()) if (test(row)) found.push(row);
    return found;
  }

  put(row: T) {
    this.rows.set(row.id, row);
    return row;
  }

  change(id: string, changes: Partial<T>) {
    return this.put({ ...this.get(id), ...changes });
  }

  delete(id: string) {
    this.rows.delete(id);
  }

  get size() {
    return this.rows.size;
  }

  toJSON() {
    return [...this.rows.values()];
  }
}
