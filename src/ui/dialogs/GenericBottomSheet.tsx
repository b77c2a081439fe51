import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, type Ref, use, useEffect, useImperativeHandle, useRef } from 'react';
import { type ScrollViewProps, StyleSheet, View, type ViewProps } from 'react-native';
import { BottomSheet, BottomSheetScrollView } from '@/platform/views/BottomSheet';
import type { BottomSheetHandle, BottomSheetProps } from '@/platform/views/BottomSheet.web';
import { VirtualList, type VirtualListProps } from '../rows/VirtualList';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { useDimensions } from '../window/useDimensions';

export { BottomSheetView as GenericBottomSheetContent } from '@/platform/views/BottomSheet';

export type GenericBottomSheetHandle = BottomSheetHandle;

const HANDLE_HEIGHT = 24;

type GenericBottomSheetProps = Pick<
  BottomSheetProps,
  | 'label'
  | 'bottomInset'
  | 'enableContentPanningGesture'
  | 'enableHandlePanningGesture'
  | 'onDismiss'
  | 'children'
> & {
  ref?: Ref<GenericBottomSheetHandle>;
  /** Fixed below the drag handle; usually a `GenericBottomSheetHeader`. */
  HeaderComponent?: ReactNode;
  /** Whether a press on the backdrop closes the sheet. */
  enableBackdropGesture?: boolean;
  enablePanDownToClose?: boolean;
};

/** A bottom sheet as tall as its content. Closes when its screen loses focus. */
export function GenericBottomSheet({
  ref,
  HeaderComponent,
  enableBackdropGesture = true,
  enablePanDownToClose = false,
  children,
  ...props
}: GenericBottomSheetProps) {
  const { container, border } = useTheme().colors;
  const { screen } = useDimensions();
  const sheet = useRef<BottomSheetHandle>(null);
  useImperativeHandle(ref, () => ({
    present: () => sheet.current?.present(),
    close: () => sheet.current?.close(),
  }));

  const navigation = use(NavigationContext);
  useEffect(() => navigation?.addListener('blur', () => sheet.current?.close()), [navigation]);

  return (
    <BottomSheet
      ref={sheet}
      header={
        <>
          <View style={styles.handle}>
            <View style={[styles.grip, { backgroundColor: border.primary }]} />
          </View>
          {HeaderComponent}
        </>
      }
      backgroundColor={container.secondary.background}
      maxHeight={screen.height * 0.9}
      enableBackdropGesture={enableBackdropGesture}
      enablePanDownToClose={enablePanDownToClose}
      {...props}
    >
      {children}
    </BottomSheet>
  );
}

type GenericBottomSheetHeaderProps = Pick<ViewProps, 'onLayout' | 'style'> & {
  BottomSheetHeaderRightComponent?: ReactNode;
  children: ReactNode;
};

export function GenericBottomSheetHeader({
  BottomSheetHeaderRightComponent,
  children,
  style,
  onLayout,
}: GenericBottomSheetHeaderProps) {
  const { border } = useTheme().colors;
  return (
    <View onLayout={onLayout} style={[styles.header, { borderColor: border.primary }, style]}>
      <Text size={18} role="heading" style={styles.title}>
        {children}
      </Text>
      {BottomSheetHeaderRightComponent && (
        <View style={styles.right}>{BottomSheetHeaderRightComponent}</View>
      )}
    </View>
  );
}

/** Unused. The lists in sheets are short, and use `GenericBottomSheetContent`. */
export const GenericBottomSheetFlashList = <Item,>(props: VirtualListProps<Item>) => (
  <VirtualList renderScrollComponent={renderScrollView} {...props} />
);

const renderScrollView = (props: ScrollViewProps) => <BottomSheetScrollView {...props} />;

const styles = StyleSheet.create({
  handle: { height: HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  grip: { width: 32, height: 4, borderRadius: 2 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 8,
    paddingBottom: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { flexShrink: 1, paddingHorizontal: 16 },
  right: { paddingHorizontal: 16 },
});
