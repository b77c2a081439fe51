import { Image } from 'expo-image';
import { PixelRatio, type TextStyle, View } from 'react-native';
import { Button } from '@/ui/Button';
import { QuicksandBold, QuicksandMedium, QuicksandRegular } from '@/ui/Text';
import type { Theme } from '@/ui/theme/Theme';
import { useTheme } from '@/ui/theme/useTheme';
import type { AdvertisementBlock, ImageSources, LanguageEntry } from './definitions';
import { parseChildren } from './languageEntry';
import { parseClassName } from './parseClassName';

type AdvertisementBlocksProps = { blocks: (AdvertisementBlock | null)[]; entry: LanguageEntry };

/** Renders an advertisement's blocks and skips unknown block types. */
export const AdvertisementBlocks = ({ blocks, entry }: AdvertisementBlocksProps) =>
  blocks.map((block, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: blocks have no id
    <Block key={index} block={block} entry={entry} />
  ));

function Block({ block, entry }: { block: AdvertisementBlock | null; entry: LanguageEntry }) {
  const theme = useTheme();

  // Only the named props are passed on: in a browser, an `href` would make the block a link.
  switch (block?.type) {
    case 'frame': {
      const { className, accessibilityLabel, testID } = block.props;
      const props = { accessibilityLabel, testID };
      return (
        <View {...props} style={parseClassName(className, theme)}>
          <AdvertisementBlocks blocks={block.children} entry={entry} />
        </View>
      );
    }
    case 'text': {
      const { className, accessibilityLabel, testID, numberOfLines, ellipsizeMode } = block.props;
      const props = { accessibilityLabel, testID, numberOfLines, ellipsizeMode };
      const { fontWeight, ...style } = parseClassName(className, theme);
      const Text = parseTextTag(fontWeight);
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
      // Visual only: the press goes to the surrounding advertisement.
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

function parseTextTag(fontWeight: TextStyle['fontWeight']) {
  if (fontWeight === 700) return QuicksandBold;
  return fontWeight === 500 ? QuicksandMedium : QuicksandRegular;
}

/** `src.light` holds the images for the dark theme, and `src.dark` those for the light theme. */
function chooseImage(src: ImageSources, { mode }: Theme) {
  const addresses = (Array.isArray(src) ? src : mode === 'dark' ? src.light : src.dark) ?? [];
  return addresses[Math.min(Math.ceil(PixelRatio.get()), addresses.length) - 1];
}
