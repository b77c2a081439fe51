/** Appends a local file to a multipart form under the given field name. */
export type AppendFile = (
  form: FormData,
  field: string,
  file: { location: string; name: string; type: string },
) => Promise<void>;

export const appendFile: AppendFile = async (form, field, { location, name, type }) => {
  const content = await (await fetch(location)).arrayBuffer();
  form.append(field, new Blob([content], { type }), name);
};
