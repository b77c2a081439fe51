/*
 * Shares the theme through context; without a provider, readers get `light`.
 */
import { createContext, use } from 'react';
import { light } from './light';
import type { Theme } from './Theme';

export const ThemeContext = createContext<Theme>(light);

export const useTheme = () => use(ThemeContext);
