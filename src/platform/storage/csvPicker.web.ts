import { getDocumentAsync } from 'expo-document-picker';

export type PickedFile = { name: string; text: string };

/** Lets the user choose a CSV file and reads it. Resolves to undefined when the user cancels. */
export type PickCsvFile = () => Promise<PickedFile | undefined>;

export const pickCsvFile: PickCsvFile = async () => {
  // Windows gives CSV files the media type of whichever program opens them.
  const { assets } = await getDocumentAsync({ type: ['text/csv', '.csv'], base64: false });
  const asset = assets?.[0];
  if (!asset?.file) return undefined;
  URL.revokeObjectURL(asset.uri);
  return { name: asset.name, text: await asset.file.text() };
};
