import { getDocumentAsync } from 'expo-document-picker';
import { File } from 'expo-file-system';
import { Platform } from 'react-native';
import type { PickCsvFile } from './csvPicker.web';

// On Android the app that stored a file decides on its media type.
const DOCUMENT_PICKER_MIME_TYPES = Platform.select({
  android: [
    'text/plain',
    'text/csv',
    'application/csv',
    'application/x-csv',
    'text/comma-separated-values',
    'text/x-comma-separated-values',
    'text/tab-separated-values',
  ],
  default: ['text/csv'],
});

export const pickCsvFile: PickCsvFile = async () => {
  const { assets } = await getDocumentAsync({ type: DOCUMENT_PICKER_MIME_TYPES });
  const asset = assets?.[0];
  if (!asset) return undefined;
  const copy = new File(asset.uri);
  // `copy.text()` fails on iOS if the file isn't UTF-8, as one saved by a spreadsheet may be.
  const text = new TextDecoder().decode(await copy.bytes());
  copy.delete();
  return { name: asset.name, text };
};
