import { chunk } from 'es-toolkit/array';
import { toQR } from 'toqr';

/** Rows of modules from the top: 1 is dark, 0 is light. */
type Matrix = number[][];

/** Error correction level M, which restores the modules under the logo. */
const LEVEL_M = 0;

export function createQRCode(text: string): Matrix {
  const modules = [...toQR(text, LEVEL_M)];
  return chunk(modules, Math.sqrt(modules.length));
}

/** One SVG path with a line for each run of dark modules. Stroke it `cellSize` wide. */
export function transformMatrixPaths(matrix: Matrix, size: number) {
  const cellSize = size / matrix.length;
  let path = '';
  matrix.forEach((row, index) => {
    const y = cellSize / 2 + cellSize * index;
    row.forEach((isDark, column) => {
      if (isDark && !row[column - 1]) path += `M${cellSize * column} ${y} `;
      if (isDark && !row[column + 1]) path += `L${cellSize * (column + 1)} ${y} `;
    });
  });
  return { cellSize, path };
}
