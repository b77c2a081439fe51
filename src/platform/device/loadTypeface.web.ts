/** `file` is what `require` returns for a font: a number on phones, a URL in browsers. */
export type LoadTypeface = (name: string, weight: number, file: number | string) => Promise<void>;

// expo-font declares every file as regular, so browsers would make the bold one bolder still.
export const loadTypeface: LoadTypeface = async (name, weight, file) => {
  const face = new FontFace(name, `url("${file}")`, { weight: `${weight}`, display: 'swap' });
  document.fonts.add(face);
  await face.load();
};
