/** Red, green, blue and opacity of each pixel, row by row. */
export interface Picture {
  size: number;
  pixels: number[];
}
