import { act, renderHook } from '@testing-library/react-native';
import { useForm } from 'react-hook-form';
import { ApiError, NetworkError, ZelvantoError } from '@/api/errors';
import { useFormProxy } from './useFormProxy';

const unreachable = "Can't establish connection.";

/** Submits a form whose action fails; gives what its fields and its screen are told. */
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
    'text about the whole request',
    refusal({ base: ['Too many lists.'] }),
    {},
    ['base', 'Too many lists.', false],
  ],
  ['message without details', refusal({}), {}, ['base', 'Refused.', false]],
  [
    'text for a field of another name',
    refusal({ base: ['No.'], name: ['Taken.'] }),
    { listName: 'Taken.' },
    ['listName', 'Taken.', true],
  ],
  [
    'field without a text',
    refusal({ currency: [] }),
    { currency: '' },
    ['currency', 'Something went wrong', true],
  ],
  [
    'token that belongs to no field',
    refusal({ currency: ['Unknown.'], state: ['account_blocked'] }),
    { currency: 'Unknown.' },
    ['account_blocked', 'Refused.', true],
  ],
  ['failed answer', new ApiError({ status: 502, url: '' }), {}, ['api', unreachable, false]],
  [
    'lost connection',
    new NetworkError(new TypeError(), '', {}),
    {},
    ['unknown', unreachable, false],
  ],
  [
    'fault of the app',
    new TypeError(),
    {},
    ['unknown', expect.stringContaining('Please try again later.'), false],
  ],
])('a %s is shown once', async (_, error, fields, told) => {
  expect(await submitAndFail(error)).toEqual({ shown: fields, told: [told] });
});

test('a form that is submitted twice in a row is sent once, and can be sent again', async () => {
  const send = jest.fn(async () => undefined);
  const { result } = renderHook(() => useFormProxy({ form: useForm() }));
  const submit = result.current.handleSubmit(send);
  await act(() => Promise.all([submit(), submit()]));
  expect(send).toHaveBeenCalledTimes(1);
  await act(() => submit());
  expect(send).toHaveBeenCalledTimes(2);
});
