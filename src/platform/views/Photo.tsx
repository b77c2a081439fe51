import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import type { Photo as PhotoComponent } from './Photo.web';

export const Photo: PhotoComponent = ({ uri, isHidden, ...events }) => (
  <Image
    aria-hidden
    source={{ uri }}
    recyclingKey={uri}
    style={[StyleSheet.absoluteFill, isHidden && styles.hidden]}
    {...events}
  />
);

const styles = StyleSheet.create({ hidden: { opacity: 0 } });
