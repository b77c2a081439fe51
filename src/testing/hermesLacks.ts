// Never run. The type check fails here if the types admit again what Hermes lacks, which takes no
// more than one package with `/// <reference lib="esnext" />`.

// @ts-expect-error
Object.groupBy;
// @ts-expect-error
Map.groupBy;
// @ts-expect-error
Array.fromAsync;
// @ts-expect-error
[].values().map;
// @ts-expect-error
/a/v;
