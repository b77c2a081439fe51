import { siteStorage } from '../storage/siteStorage.web';

export type PreferAppearance = (setting: 'auto' | 'light' | 'dark') => void;
export type ShowSystemBars = (appearance: 'light' | 'dark', background: string) => void;

export const preferAppearance: PreferAppearance = (setting) => {
  const colorScheme = setting === 'auto' ? 'light dark' : setting;
  document.documentElement.style.colorScheme = colorScheme;
  // index.html reads this before the app starts, to colour the splash screen.
  siteStorage.setItem('colorScheme', colorScheme);
};

export const showSystemBars: ShowSystemBars = (_appearance, background) => {
  const existing = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  const tag = existing ?? document.head.appendChild(document.createElement('meta'));
  tag.name = 'theme-color';
  tag.content = background;
};
