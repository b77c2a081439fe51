import type { ComponentType, CSSProperties } from 'react';

type PhotoProps = { uri: string; isHidden: boolean; onLoad: () => void; onError: () => void };

/** A picture that fills its parent, and that screen readers skip. */
export type Photo = ComponentType<PhotoProps>;

// Lists show dozens of them. expo-image renders each one twice, in three elements.
export const Photo: Photo = ({ uri, isHidden, ...events }) => (
  <img
    // Otherwise a recycled row shows the last person until the next photo has loaded.
    key={uri}
    alt=""
    src={uri}
    loading="lazy"
    // A drag with the mouse changes the tab of a list instead.
    draggable={false}
    style={isHidden ? { ...FILLING, opacity: 0 } : FILLING}
    {...events}
  />
);

const FILLING: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  objectFit: 'cover',
};
