import { Refusal } from '../http/refusal';

/** The records of one kind, by id and in the order in which they came. */
export class Table<T extends { id: string }> {
  private rows = new Map<string, T>();

  /** A missing record throws, which the app answers with 404. */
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
