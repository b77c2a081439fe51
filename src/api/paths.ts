/**
 * Builds a route: path`/lists/${listId}/members`. Ids and tokens can come from deep links, so each
 * is URL-encoded as one segment to prevent path traversal.
 * The React Compiler can't compile a tagged template, so use it outside components and hooks.
 */
export const path = (texts: TemplateStringsArray, ...values: string[]) =>
  String.raw({ raw: texts }, ...values.map(segment));

/** One argument of a query: filter[name]=Tom%20%26%20Ana. */
export const arg = (name: string, value: string | number | boolean) =>
  `${name}=${encodeURIComponent(value)}`;

function segment(value: string) {
  if (value === '.' || value === '..') throw new URIError(`"${value}" can't be part of a path.`);
  return encodeURIComponent(value);
}
