import { render, screen } from '@testing-library/react-native';
import type { ComponentType, ReactNode, Ref } from 'react';
import { Text } from 'react-native';
import { BottomSheet } from './BottomSheet';
import { ModalLayer } from './ModalLayer';
import { TopLayer } from './TopLayer';

type SheetProps = {
  ref: Ref<object>;
  containerComponent: ComponentType<{ children: ReactNode }>;
  children: ReactNode;
};

const mockClose = jest.fn();
jest.unmock('./BottomSheet');
jest.mock('@gorhom/bottom-sheet', () => ({
  BottomSheetModal({ ref, containerComponent: Container, children }: SheetProps) {
    jest.requireActual('react').useImperativeHandle(ref, () => ({ forceClose: mockClose }));
    return <Container>{children}</Container>;
  },
}));

const sheet = (
  <BottomSheet
    header={null}
    label="Title"
    backgroundColor="white"
    maxHeight={500}
    enableBackdropGesture={false}
    enablePanDownToClose={false}
  >
    <Text>Content</Text>
  </BottomSheet>
);
const modal = (
  <ModalLayer onClose={mockClose}>
    <Text>Content</Text>
  </ModalLayer>
);
const toast = (
  <TopLayer content="Content">
    <Text>Content</Text>
  </TopLayer>
);

/** Like iOS: the innermost view that has a handler gets the gesture, but no view that is flattened. */
function escapeGesture() {
  let view = screen.getByText('Content').parent;
  while (view && !(view.props.onAccessibilityEscape && view.props.collapsable === false)) {
    view = view.parent;
  }
  view?.props.onAccessibilityEscape();
}

test.each([
  ['a bottom sheet is closed by the escape gesture and hides', sheet, true],
  ['a modal is closed by the escape gesture and hides', modal, true],
  ['a toast does not hide', toast, false],
])('with VoiceOver, %s the screens behind it', (_, content, isModal) => {
  render(content);
  expect(screen.root).toHaveProp('accessibilityContainerViewIsModal', isModal);
  escapeGesture();
  expect(mockClose).toHaveBeenCalledTimes(isModal ? 1 : 0);
});
