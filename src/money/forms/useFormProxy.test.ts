import { act, renderHook } from '@testing-library/react-native';
import { useForm } from 'react-hook-form';
import { ApiError, NetworkError, UnauthorizedError, ZelvantoError } from '@/api/errors';
import { useFormProxy } from './useFormProxy';

const unreachable = "Can't establish connection.";

/** Submits a form whose action rejects. Returns the field errors and the `onError` calls. */
async function submitAndFail(error: unknown) {
  const onError = jest.fn();
  const { result } = renderHook(() => {
    const { handleSubmit, formState } = useFormProxy({
      form: useForm({ defaultValues: { listName: 'Trip', currency: 'EUR' } }),
      mapper: { name: 'listName' },
      onError,
    });
    return { handleSubmit, errors: formState.errors };
  });
  await act(() => result.current.handleSubmit(() => Promise.reject(error))());
  const { errors } = result.current;
  const shown = Object.entries(errors).map(([field, { message }]) => [field, message]);
  return { shown: Object.fromEntries(shown), told: onError.mock.calls };
}

const refusal = (errors: Record<string, string[]>) => new ZelvantoError(422, 'Refused.', errors);

test.each<[string, unknown, Record<string, string>, unknown[]]>([
  [
    'server error for the whole request',
    refusal({ base: ['Too many lists.'] }),
    {},
    ['base', 'Too many lists.', false],
  ],
  ['server error without details', refusal({}), {}, ['base', 'Refused.', false]],
  [
    'server error for a mapped field',
    refusal({ base: ['No.'], name: ['Taken.'] }),
    { listName: 'Taken.' },
    ['listName', 'Taken.', true],
  ],
  [
    'server field error without a message',
    refusal({ currency: [] }),
    { currency: '' },
    ['currency', 'Something went wrong', true],
  ],
  [
    'server error key that matches no field',
    refusal({ currency: ['Unknown.'], state: ['account_blocked'] }),
    { currency: 'Unknown.' },
    ['account_blocked', 'Refused.', true],
  ],
  ['502 response', new ApiError({ status: 502, url: '' }), {}, ['api', unreachable, false]],
  [
    '403 response',
    new UnauthorizedError({ status: 403, url: '' }),
    {},
    ['api', expect.stringContaining('no longer have access'), false],
  ],
  ['network error', new NetworkError(new TypeError(), '', {}), {}, ['unknown', unreachable, false]],
  [
    'programming error',
    new TypeError(),
    {},
    ['unknown', expect.stringContaining('Please try again later.'), false],
  ],
])('a %s is shown once', async (_, error, fields, told) => {
  expect(await submitAndFail(error)).toEqual({ shown: fields, told: [told] });
});

test('a double submit is sent once, and the form can be submitted again', async () => {
  const send = jest.fn(async () => undefined);
  const { result } = renderHook(() => useFormProxy({ form: useForm() }));
  const submit = result.current.handleSubmit(send);
  await act(() => Promise.all([submit(), submit()]));
  expect(send).toHaveBeenCalledTimes(1);
  await act(() => submit());
  expect(send).toHaveBeenCalledTimes(2);
});
