/** How bright the eye finds a colour 0xRRGGBB, on 0 to 255. */
export function brightnessOf(colour: number): number {
  return 0.299 * ((colour >> 16) & 255) + 0.587 * ((colour >> 8) & 255) + 0.114 * (colour & 255);
}
