import { openOnce } from './openOnce';

test('callers share one call of open, and a failed call is retried', async () => {
  const open = jest.fn().mockRejectedValueOnce(new Error('locked')).mockResolvedValue('database');
  const ensureOpen = openOnce(open);
  const first = [ensureOpen(), ensureOpen()];
  await expect(Promise.all(first)).rejects.toThrow('locked');
  expect(open).toHaveBeenCalledTimes(1);

  expect(await Promise.all([ensureOpen(), ensureOpen()])).toEqual(['database', 'database']);
  expect(open).toHaveBeenCalledTimes(2);
});
