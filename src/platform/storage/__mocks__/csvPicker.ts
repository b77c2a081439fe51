import type { PickCsvFile } from '../csvPicker.web';

export const pickCsvFile: PickCsvFile = jest.fn(async () => undefined);
