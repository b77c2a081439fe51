import { useAppearance } from './useAppearance';

/** Pictures that have a light and a dark variant. */
export const Resource = { Fallback: 0 } as const;
export type Resource = (typeof Resource)[keyof typeof Resource];

const PICTURES = {
  [Resource.Fallback]: {
    light: require('@/assets/img/fallback.svg'),
    dark: require('@/assets/img/fallback-dark.svg'),
  },
};

export const useResource = (resource: Resource): number => PICTURES[resource][useAppearance()];
