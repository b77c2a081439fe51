import { Image } from 'expo-image';
import { PixelRatio, View } from 'react-native';
import { Button } from '@/ui/Button';
import { QuicksandBold, QuicksandMedium, QuicksandRegular } from '@/ui/Text';
import type { Theme } from '@/ui/theme/Theme';
import { useTheme } from '@/ui/theme/useTheme';
import type { AdvertisementBlock, ImageSources, LanguageEntry } from './definitions';
import { parseChildren } from './languageEntry';
import { parseClassName } from './parseClassName';

type AdvertisementBlocksProps = { blocks: AdvertisementBlock[]; entry: LanguageEntry };

/** Draws the kinds of blocks that it knows. */
export const AdvertisementBlocks = ({ blocks, entry }: AdvertisementBlocksProps) =>
  blocks.map((block, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: blocks have no other name than their place
    <Block key={index} block={block} entry={entry} />
  ));

function Block({ block, entry }: { block: AdvertisementBlock; entry: LanguageEntry }) {
  const theme = useTheme();

  switch (block.type) {
    case 'frame': {
      const { className, ...props } = block.props;
      return (
        <View {...props} style={parseClassName(className, theme)}>
          <AdvertisementBlocks blocks={block.children} entry={entry} />
        </View>
      );
    }
    case 'text': {
      const { className, ...props } = block.props;
      const { fontWeight, ...style } = parseClassName(className, theme);
      const Text =
        fontWeight === 700
          ? QuicksandBold
          : fontWeight === 500
            ? QuicksandMedium
            : QuicksandRegular;
      return (
        <Text {...props} style={[style, { includeFontPadding: false }]}>
          {typeof block.children === 'string' ? (
            parseChildren(entry, block.children)
          ) : (
            <AdvertisementBlocks blocks={block.children} entry={entry} />
          )}
        </Text>
      );
    }
    case 'image': {
      const uri = chooseImage(block.props.src, theme);
      const style = parseClassName(block.props.className, theme);
      return uri && <Image aria-hidden source={{ uri }} style={style} />;
    }
    case 'button':
      // A press on it is a press on the advertisement.
      return (
        <View pointerEvents="none">
          <Button variant={block.props.variant} size={block.props.size} tabIndex={-1}>
            {parseChildren(entry, block.children)}
          </Button>
        </View>
      );
    default:
      return null;
  }
}

/** The pictures called "light" are those for the dark theme. */
function chooseImage(src: ImageSources, { mode }: Theme) {
  const addresses = (Array.isArray(src) ? src : mode === 'dark' ? src.light : src.dark) ?? [];
  return addresses[Math.min(Math.ceil(PixelRatio.get()), addresses.length) - 1];
}
