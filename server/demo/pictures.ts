// Small SVG drawings in a 100 × 100 viewBox, so that the demo data needs no photos.

const draw = (background: string, shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600" viewBox="0 0 100 100"><rect width="100" height="100" fill="${background}"/>${shapes}</svg>`;

/**
 * Outlines of the front hair, in the same 100 × 100 units as the head that `drawFace` paints them
 * on. The head spans x 33 to 67, and each outline starts and ends outside it so that the hair
 * covers its sides. `short` starts at x 32, and its arc of radius 18 runs 36 units to x 68, one
 * unit past the head on both sides. `long` runs from 29 to 71, the same width as the panel that
 * `drawFace` puts behind the head. The keys double as the type of `cut`, so a new style is
 * accepted as soon as it has an entry here.
 */
const HAIR = {
  short: 'M32 46V38a18 18 0 0 1 36 0v8l-4-11q-14 3-24-2l-4 4z',
  long: 'M29 66V38a21 21 0 0 1 42 0v28h-8V36q-14 2-24-3l-2 6v27z',
  bun: 'M32 44v-6a18 18 0 0 1 12-17 7 7 0 1 1 12 0 18 18 0 0 1 12 17v6l-5-9q-14 1-26 0z',
  curly:
    'M31 48a8 8 0 0 1-2-13 9 9 0 0 1 9-13 11 11 0 0 1 19-2 10 10 0 0 1 12 12 8 8 0 0 1 1 15l-4-11q-18 3-30-1z',
};

/**
 * Stacks the shapes from back to front, since SVG paints later elements over earlier ones. Long
 * hair needs two layers: a panel from y 38 to 70, which the shirt, neck and head partly cover, and
 * the outline from `HAIR` on top of the head. If the panel came later, it would hide the face. The
 * glasses depend on the eyes: the lenses share their centres, 42.5 and 57.5, and with radius 5.5
 * the left one ends at x 48, where the bridge starts and runs 4 units to the right one's edge at
 * 52. Colours enter the attributes unchanged, so they must be valid in SVG.
 */
export const drawFace = (
  background: string,
  skin: string,
  hair: string,
  cut: keyof typeof HAIR,
  shirt: string,
  glasses = false,
) =>
  draw(
    background,
    `${cut === 'long' ? `<path d="M29 38h42v32H29z" fill="${hair}"/>` : ''}
    <path d="M16 100a34 30 0 0 1 68 0z" fill="${shirt}"/>
    <path d="M43 55h14v15a7 7 0 0 1-14 0z" fill="${skin}"/>
    <rect x="33" y="25" width="34" height="40" rx="17" fill="${skin}"/>
    <path d="${HAIR[cut]}" fill="${hair}"/>
    <g fill="#2b2330"><circle cx="42.5" cy="45" r="2"/><circle cx="57.5" cy="45" r="2"/></g>
    <path d="M44 54q6 5 12 0" fill="none" stroke="#2b2330" stroke-width="1.8" stroke-linecap="round"/>
    ${glasses ? '<g fill="none" stroke="#2b2330" stroke-width="1.5"><circle cx="42.5" cy="45" r="5.5"/><circle cx="57.5" cy="45" r="5.5"/><path d="M48 44h4"/></g>' : ''}`,
  );

/**
 * Built once, when the module loads. The order of shapes matters here too: in `garden` the soil
 * comes first, or it would hide the roots, which run from y 74 to 94. Some details are painted in
 * the scene's background colour to look like gaps, such as the holes in `padel`, the cuts in
 * `dinner` and the dark opening in `festival`, so they have to change along with the background.
 * The icing in `cake` runs from x 78 back to 22 in drips of 9, 10, 9, 10, 9 and 9 units, 56 in
 * all; a wider drip needs a narrower one elsewhere, or the left edge slants.
 */
export const SCENES = {
  home: draw(
    '#ffe3c2',
    `<path d="M0 78h100v22H0z" fill="#8fc58a"/><path d="M22 46h56v38H22z" fill="#fff6ea"/>
    <path d="M14 50l36-30 36 30z" fill="#d8583f"/><path d="M66 24h8v14l-8-7z" fill="#a8402c"/>
    <path d="M44 62h13v22H44z" fill="#3f6d8e"/><circle cx="54" cy="74" r="1.2" fill="#ffe3c2"/>
    <path d="M28 56h10v10H28zM63 56h10v10H63z" fill="#7cc3e0"/>`,
  ),
  lisbon: draw(
    '#8fd3ee',
    `<circle cx="78" cy="20" r="9" fill="#ffd84d"/><path d="M0 62l22-16 20 12 26-20 32 22v40H0z" fill="#f2a65a"/>
    <path d="M0 80h100v20H0z" fill="#6b7a8f"/><path d="M20 44h60v36H20z" fill="#f7c62f"/>
    <path d="M20 62h60v18H20z" fill="#e9e4d4"/><path d="M18 38h64v7H18z" fill="#fff"/>
    <path d="M26 49h12v12H26zM44 49h12v12H44zM62 49h12v12H62z" fill="#3c5a78"/>
    <g fill="#2f3747"><circle cx="33" cy="82" r="6"/><circle cx="67" cy="82" r="6"/></g>
    <path d="M50 38V24l12-6" stroke="#2f3747" stroke-width="2" fill="none"/>`,
  ),
  mountains: draw(
    '#bfe0f5',
    `<path d="M-6 88l36-56 24 36 16-22 40 42z" fill="#5b7fa6"/>
    <path d="M30 32l-13 20 8-3 6 6 6-5 7 4z" fill="#fff"/><path d="M70 46l-9 12 7-2 5 4 8-2z" fill="#fff"/>
    <path d="M0 78q26-12 52-2t48-4v28H0z" fill="#fff"/>
    <path d="M20 60l7 14H13zM20 52l6 12H14zM84 62l7 14H77zM84 54l6 12H78z" fill="#3d7a5c"/>`,
  ),
  padel: draw(
    '#2f8f83',
    `<path d="M0 70h100M50 0v100" stroke="#fff" stroke-opacity=".35" stroke-width="2"/>
    <g transform="rotate(-38 50 50)"><path d="M46 62h8v26a4 4 0 0 1-8 0z" fill="#f4f1e8"/>
    <ellipse cx="50" cy="40" rx="20" ry="24" fill="#ef6a4c"/>
    <g fill="#2f8f83"><circle cx="42" cy="32" r="2"/><circle cx="50" cy="32" r="2"/><circle cx="58" cy="32" r="2"/><circle cx="42" cy="41" r="2"/><circle cx="50" cy="41" r="2"/><circle cx="58" cy="41" r="2"/><circle cx="46" cy="50" r="2"/><circle cx="54" cy="50" r="2"/></g></g>
    <circle cx="76" cy="70" r="9" fill="#e4f04b"/><path d="M69 65q7 4 6 13" stroke="#fff" stroke-width="1.5" fill="none"/>`,
  ),
  cat: draw(
    '#f6cfd5',
    `<path d="M24 100V50l-2-28 18 12h20l18-12-2 28v50z" fill="#5d5566"/>
    <path d="M27 30l9 7-8 6zM73 30l-9 7 8 6z" fill="#f0a3ae"/>
    <g fill="#cfe36b"><ellipse cx="38" cy="54" rx="7" ry="8"/><ellipse cx="62" cy="54" rx="7" ry="8"/></g>
    <g fill="#241f2b"><ellipse cx="38" cy="54" rx="2" ry="7"/><ellipse cx="62" cy="54" rx="2" ry="7"/></g>
    <path d="M46 66h8l-4 5z" fill="#f0a3ae"/><path d="M50 71v4m0 0q-5 5-9 1m9-1q5 5 9 1M28 68H12m17 6l-15 5M72 68h16m-17 6l15 5" stroke="#f6cfd5" stroke-width="1.5" fill="none" stroke-linecap="round"/>`,
  ),
  dinner: draw(
    '#5a3d6b',
    `<circle cx="50" cy="50" r="34" fill="#e8a94c"/><circle cx="50" cy="50" r="29" fill="#f9d976"/>
    <g fill="#c8402f"><circle cx="40" cy="38" r="6"/><circle cx="62" cy="42" r="6"/><circle cx="52" cy="62" r="6"/><circle cx="34" cy="58" r="5"/><circle cx="68" cy="60" r="4"/></g>
    <g fill="#4e8f4a"><circle cx="50" cy="48" r="2.5"/><circle cx="57" cy="30" r="2.5"/><circle cx="42" cy="70" r="2.5"/><circle cx="28" cy="46" r="2.5"/></g>
    <path d="M50 50V14M50 50l26 25" stroke="#5a3d6b" stroke-width="2.5"/>`,
  ),
  london: draw(
    '#c9d8e6',
    `<path d="M14 30h14v50H14z" fill="#c2a477"/><path d="M12 30l9-18 9 18z" fill="#5c6f7f"/>
    <circle cx="21" cy="40" r="5" fill="#fffdf4"/><path d="M21 40v-3m0 3h2" stroke="#333" stroke-width="1"/>
    <path d="M0 80h100v20H0z" fill="#7b8794"/><rect x="36" y="34" width="54" height="48" rx="5" fill="#d23b33"/>
    <path d="M41 40h44v10H41zM41 58h30v10H41z" fill="#d9eef7"/><path d="M75 58h10v20H75z" fill="#a82b25"/>
    <g fill="#2d2f36"><circle cx="48" cy="83" r="6"/><circle cx="78" cy="83" r="6"/></g>`,
  ),
  cake: draw(
    '#ffd6e0',
    `<path d="M18 78h64v8H18z" fill="#fff"/><rect x="22" y="48" width="56" height="30" rx="4" fill="#fff3df"/>
    <path d="M22 52a4 4 0 0 1 4-4h48a4 4 0 0 1 4 4v8q-5 6-9 0-5 6-10 0-4 6-9 0-5 6-10 0-4 6-9 0-5 6-9 0z" fill="#e85d86"/>
    <path d="M34 34h4v14h-4zM48 34h4v14h-4zM62 34h4v14h-4z" fill="#6ac1b8"/>
    <g fill="#ffb02e"><path d="M36 22q5 7 0 10-5-3 0-10zM50 22q5 7 0 10-5-3 0-10zM64 22q5 7 0 10-5-3 0-10z"/></g>`,
  ),
  garden: draw(
    '#d5ecc2',
    `<path d="M0 74h100v26H0z" fill="#8a5a3c"/>
    <path d="M30 74q-8-4-7-14 8 1 9 9 1-13 10-13 0 12-8 18z" fill="#4e9a4b"/>
    <path d="M30 74h8l-4 20z" fill="#f08a34"/>
    <path d="M62 74q-8-4-7-14 8 1 9 9 1-13 10-13 0 12-8 18z" fill="#4e9a4b"/>
    <path d="M62 74h8l-4 20z" fill="#f08a34"/><circle cx="80" cy="20" r="9" fill="#ffd84d"/>`,
  ),
  festival: draw(
    '#3b2c63',
    `<path d="M0 78h100v22H0z" fill="#6fb06a"/><path d="M50 20L12 80h76z" fill="#f25f5c"/>
    <path d="M50 20L36 80h28z" fill="#ffe066"/><path d="M50 50l-9 30h18z" fill="#3b2c63"/>
    <path d="M50 20v-9l12 4-12 4" fill="#50c9ce" stroke="#fff" stroke-width="1.5"/>
    <g fill="#fff"><circle cx="16" cy="18" r="1.5"/><circle cx="30" cy="10" r="1"/><circle cx="78" cy="26" r="1.5"/><circle cx="88" cy="10" r="1"/><circle cx="12" cy="40" r="1"/></g>`,
  ),
};
