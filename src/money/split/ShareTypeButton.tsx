import { useRef } from 'react';
import { Keyboard } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SplitTemplateShareType } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import {
  GenericBottomSheet,
  GenericBottomSheetContent,
  type GenericBottomSheetHandle,
  GenericBottomSheetHeader,
} from '@/ui/dialogs/GenericBottomSheet';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { useDimensions } from '@/ui/window/useDimensions';
import { SplitToolButton } from './SplitToolButton';

const LOOKS = {
  [SplitTemplateShareType.Factor]: { icon: 'shares', label: 'signed_in.expenses.shares' },
  [SplitTemplateShareType.Percent]: { icon: 'percent', label: 'signed_in.expenses.percentage' },
} as const;

type ShareTypeButtonProps = {
  type: SplitTemplateShareType;
  /** Also called when the current type is chosen again. */
  onChange: (type: SplitTemplateShareType) => void;
};

/** Shows whether a split is by factors or by percentages, and opens a sheet to choose. */
export function ShareTypeButton({ type, onChange }: ShareTypeButtonProps) {
  const { t } = useTranslation();
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  // On the narrowest phones, the icons would cut off the label in a full toolbar.
  const hasRoom = useDimensions().window.width >= 360;
  const sheet = useRef<GenericBottomSheetHandle>(null);
  const title = t('signed_in.expenses.split_by');
  const label = t(LOOKS[type].label);

  function open() {
    Keyboard.dismiss();
    sheet.current?.present();
  }

  function choose(chosen: SplitTemplateShareType) {
    sheet.current?.close();
    onChange(chosen);
  }

  return (
    <>
      <SplitToolButton
        aria-label={`${title}: ${label}`}
        icon={hasRoom ? LOOKS[type].icon : undefined}
        endIcon={hasRoom ? 'chevronsUpDown' : undefined}
        onPress={open}
      >
        {label}
      </SplitToolButton>
      <GenericBottomSheet
        ref={sheet}
        label={title}
        enablePanDownToClose
        HeaderComponent={<GenericBottomSheetHeader>{title}</GenericBottomSheetHeader>}
      >
        <GenericBottomSheetContent style={{ paddingBottom }}>
          <InsetGroupedListSection role="radiogroup" aria-label={title}>
            {Object.values(SplitTemplateShareType).map((option) => (
              <InsetGroupedListSectionItem
                key={option}
                type={InsetGroupedSectionItemType.Option}
                icon={{ source: LOOKS[option].icon }}
                label={t(LOOKS[option].label)}
                selected={option === type}
                onPress={() => choose(option)}
              />
            ))}
          </InsetGroupedListSection>
        </GenericBottomSheetContent>
      </GenericBottomSheet>
    </>
  );
}
