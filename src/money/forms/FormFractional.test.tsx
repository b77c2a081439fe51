import { zodResolver } from '@hookform/resolvers/zod';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { Button } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { CalculatorAccessory } from '../keyboard/CalculatorAccessory';
import { CalculatorKeyboardProvider } from '../keyboard/CalculatorKeyboardProvider';
import { KeyboardController } from '../keyboard/KeyboardController';
import { FormFractional } from './FormFractional';
import { createSinglePayableSchema } from './schemas';
import { useFormProxy } from './useFormProxy';

type Total = { fractional?: number; currency: string };
type PaymentScreenProps = { total: Total; onSave: (amount: Total) => void };

function PaymentScreen({ total, onSave }: PaymentScreenProps) {
  const [amount, setAmount] = useState(total);
  const { control, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { amount: total },
      resolver: zodResolver(createSinglePayableSchema),
    }),
  });
  return (
    <CalculatorKeyboardProvider>
      <KeyboardController
        renderKeyboardAccessoryView={() => <CalculatorAccessory />}
        renderActionView={() => (
          <Button title="Save" onPress={handleSubmit((values) => onSave(values.amount))} />
        )}
      >
        <FormFractional
          control={control}
          amount={amount}
          onChangeFractional={(fractional) => setAmount({ ...amount, fractional })}
        />
      </KeyboardController>
    </CalculatorKeyboardProvider>
  );
}

const NO_INSETS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

function openForm(total: Total = { currency: 'EUR' }) {
  const onSave = jest.fn();
  render(
    <SafeAreaProvider initialMetrics={NO_INSETS}>
      <PaymentScreen total={total} onSave={onSave} />
    </SafeAreaProvider>,
  );
  return onSave;
}

const field = () => screen.getByPlaceholderText(/^\d/);
const save = () => act(async () => fireEvent.press(screen.getByText('Save')));

test('saving right after typing an amount saves that amount', async () => {
  const onSave = openForm();
  fireEvent(field(), 'focus');
  fireEvent.changeText(field(), '25');
  await save();
  expect(onSave).toHaveBeenCalledWith({ fractional: 2500, currency: 'EUR' });
});

test('the operator keys above the keyboard calculate the amount', async () => {
  const onSave = openForm({ fractional: 1200, currency: 'KWD' });
  expect(field()).toHaveDisplayValue('1.200');
  expect(screen.queryByText('Done')).toBeNull();

  fireEvent(field(), 'focus');
  fireEvent.press(screen.getByText('×'));
  fireEvent.changeText(screen.getByDisplayValue('1.200×'), '1.200×3');
  await save();
  expect(onSave).toHaveBeenCalledWith({ fractional: 3600, currency: 'KWD' });
});

test('an emptied amount fails validation', async () => {
  const onSave = openForm({ fractional: 1200, currency: 'EUR' });
  fireEvent.changeText(field(), '');
  await save();
  expect(onSave).not.toHaveBeenCalled();
  expect(screen.getByText('Please fill in your amount.')).toBeOnTheScreen();
});
