/**
 * For a form whose button stays grey until it is valid: a field that was left says what is wrong with
 * it. The message pushes down what is below it, so it waits until the press that left the field is over.
 */
export const onTouched = { mode: 'onTouched', delayError: 500 } as const;
