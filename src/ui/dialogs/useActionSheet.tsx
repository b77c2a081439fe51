import { useState } from 'react';
import { ActionSheet, type ActionSheetContent } from './ActionSheet';

/** Lets the user choose what to do. The screen draws `actionSheet`. */
export function useActionSheet() {
  const [{ id, content }, setSheet] = useState<{ id: number; content?: ActionSheetContent }>({
    id: 0,
  });

  return {
    actionSheet: content && (
      <ActionSheet
        key={id}
        {...content}
        // By then, a choice may have led to the next sheet.
        onDismiss={() => setSheet((sheet) => (sheet.id === id ? { id } : sheet))}
      />
    ),
    showActionSheet: (next: ActionSheetContent) =>
      setSheet((sheet) => ({ id: sheet.id + 1, content: next })),
  };
}
