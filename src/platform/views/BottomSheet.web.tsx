import {
  type ComponentType,
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useState,
} from 'react';
import {
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  TextInput,
  type TextInputProps,
  View,
  type ViewProps,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { BACKDROP, ModalLayer } from './ModalLayer.web';

export type BottomSheetHandle = { present: () => void; close: () => void };

export type BottomSheetProps = {
  ref?: Ref<BottomSheetHandle>;
  /** Fixed above the content. */
  header: ReactNode;
  /** Names the sheet for screen readers in browsers. */
  label: string;
  backgroundColor: string;
  maxHeight: number;
  bottomInset?: number;
  enableBackdropGesture: boolean;
  enablePanDownToClose: boolean;
  enableHandlePanningGesture?: boolean;
  enableContentPanningGesture?: boolean;
  /** Called after the sheet has closed, by any means. */
  onDismiss?: () => void;
  children: ReactNode;
};

export type BottomSheetComponent = ComponentType<BottomSheetProps>;
export type BottomSheetHostComponent = ComponentType<{ children: ReactNode }>;
export type BottomSheetViewComponent = ComponentType<ViewProps>;
export type BottomSheetScrollViewComponent = ComponentType<ScrollViewProps>;
export type BottomSheetTextInputComponent = ComponentType<
  TextInputProps & { ref?: Ref<TextInput> }
>;

export const BottomSheetHost: BottomSheetHostComponent = ({ children }) => children;
export const BottomSheetView: BottomSheetViewComponent = View;
export const BottomSheetScrollView: BottomSheetScrollViewComponent = ScrollView;
export const BottomSheetTextInput: BottomSheetTextInputComponent = TextInput;

const SLIDE = { duration: 250, easing: Easing.out(Easing.cubic) };

export const BottomSheet: BottomSheetComponent = ({
  ref,
  header,
  label,
  backgroundColor,
  maxHeight,
  bottomInset = 0,
  enableBackdropGesture,
  enablePanDownToClose,
  enableHandlePanningGesture = true,
  // By default, dragging the content scrolls it instead of moving the sheet.
  enableContentPanningGesture = false,
  onDismiss,
  children,
}) => {
  const [state, setState] = useState<'closed' | 'open' | 'leaving'>('closed');
  const [height, setHeight] = useState(1);
  /** The fraction of the sheet that is below the window: 0 is fully open, 1 fully hidden. */
  const hidden = useSharedValue(1);
  const isDragged = useSharedValue(false);

  function present() {
    setState('open');
    hidden.set(withTiming(0, SLIDE));
  }

  function close() {
    if (state !== 'open') return;
    setState('leaving');
    hidden.set(withTiming(1, SLIDE));
  }

  useImperativeHandle(ref, () => ({ present, close }));

  const dismiss = useEffectEvent(() => {
    setState('closed');
    onDismiss?.();
  });
  useEffect(() => {
    if (state !== 'leaving') return;
    const timer = setTimeout(() => dismiss(), SLIDE.duration);
    return () => clearTimeout(timer);
  }, [state]);

  const drag = (isEnabled: boolean) =>
    Gesture.Pan()
      .enabled(isEnabled)
      .runOnJS(true)
      .onUpdate(({ translationY }) => {
        isDragged.set(true);
        const isHeldBack = translationY < 0 || !enablePanDownToClose;
        hidden.set((isHeldBack ? translationY / 8 : translationY) / height);
      })
      .onEnd(({ translationY, velocityY }) => {
        const isThrown = translationY > height / 2 || velocityY > 500;
        if (enablePanDownToClose && isThrown) close();
        else hidden.set(withTiming(0, SLIDE));
      });

  const backdropLook = useAnimatedStyle(() => ({ opacity: 1 - hidden.get() }));
  const sheetPlace = useAnimatedStyle(() => ({
    transform: [{ translateY: `${hidden.get() * 100}%` }],
  }));
  // A mouse drag of the sheet ends with a click event on its content, which must be ignored.
  const dropClick = (event: MouseEvent) =>
    isDragged.get() && hidden.get() !== 0 && event.stopPropagation();

  if (state === 'closed') return null;
  return (
    <ModalLayer label={label} isLeaving={state === 'leaving'} onClose={close}>
      {/* Not a gesture, which would take the second click of a double-click on the sheet's button. */}
      <div onClickCapture={enableBackdropGesture ? close : undefined}>
        <Animated.View style={[styles.backdrop, backdropLook]} />
      </div>
      <Animated.View
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[
          styles.sheet,
          {
            maxHeight,
            marginBottom: bottomInset,
            backgroundColor,
            // Fills the gap below the sheet when it is dragged up.
            boxShadow: `0 100px ${backgroundColor}`,
          },
          sheetPlace,
        ]}
      >
        <GestureDetector gesture={drag(enableHandlePanningGesture)}>
          <View>{header}</View>
        </GestureDetector>
        <GestureDetector gesture={drag(enableContentPanningGesture)}>
          <View style={styles.content}>
            <div
              onPointerDownCapture={() => isDragged.set(false)}
              onClickCapture={dropClick}
              style={CONTENT}
            >
              {children}
            </div>
          </View>
        </GestureDetector>
      </Animated.View>
    </ModalLayer>
  );
};

const CONTENT: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  minHeight: 0,
  // For windows shorter than the content.
  overflowY: 'auto',
  // Otherwise the scroll container would take the touches that should drag the sheet.
  touchAction: 'inherit',
};

const styles = StyleSheet.create({
  backdrop: BACKDROP,
  sheet: {
    alignSelf: 'flex-end',
    width: '100%',
    borderTopStartRadius: 16,
    borderTopEndRadius: 16,
  },
  content: { flexShrink: 1 },
});
