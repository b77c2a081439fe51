export const ContactPickerContactType = { User: 0, Friend: 1, Anonymous: 2 } as const;
export type ContactPickerContactType =
  (typeof ContactPickerContactType)[keyof typeof ContactPickerContactType];

export type ContactPickerContact = {
  type: ContactPickerContactType;
  /** `id` is a user id, or a random UUID for a typed name. */
  container: { id: string; nickname: string };
};

export const hasContact = (contacts: ContactPickerContact[], id: string) =>
  contacts.some(({ container }) => container.id === id);

export const hasOtherThanUser = (contacts: ContactPickerContact[]) =>
  contacts.some(({ type }) => type !== ContactPickerContactType.User);
