export type PreferAppearance = (setting: 'auto' | 'light' | 'dark') => void;
export type ShowSystemBars = (appearance: 'light' | 'dark', background: string) => void;

export const preferAppearance: PreferAppearance = (setting) => {
  document.documentElement.style.colorScheme = setting === 'auto' ? 'light dark' : setting;
};

export const showSystemBars: ShowSystemBars = (_appearance, background) => {
  const existing = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  const tag = existing ?? document.head.appendChild(document.createElement('meta'));
  tag.name = 'theme-color';
  tag.content = background;
};
