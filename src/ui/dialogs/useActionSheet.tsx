import { useState } from 'react';
import { ActionSheet, type ActionSheetContent } from './ActionSheet';

/** Shows a sheet of options. The caller must render `actionSheet`. */
export function useActionSheet() {
  const [{ id, content }, setSheet] = useState<{ id: number; content?: ActionSheetContent }>({
    id: 0,
  });

  return {
    actionSheet: content && (
      <ActionSheet
        key={id}
        {...content}
        onDismiss={() => {
          // Checks the id, because the chosen option may already have opened another sheet.
          setSheet((sheet) => (sheet.id === id ? { id } : sheet));
          content.onDismiss?.();
        }}
      />
    ),
    showActionSheet: (next: ActionSheetContent) =>
      setSheet((sheet) => ({ id: sheet.id + 1, content: next })),
  };
}
