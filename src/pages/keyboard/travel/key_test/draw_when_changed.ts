/**
 * Draws values in every animation frame in which they differ from those drawn before: a moving key is followed
 * as fast as the display goes, and the page around the picture is not rendered for it. Gives what ends it.
 */
export function drawWhenChanged<Values extends readonly [unknown, ...unknown[]]>(
  read: () => Values,
  draw: (...values: Values) => void,
): () => void {
  let drawn: Values | undefined;
  let request = 0;
  function look() {
    request = requestAnimationFrame(look);
    const values = read();
    if (drawn?.every((value, index) => Object.is(value, values[index]))) return;
    drawn = values;
    draw(...values);
  }
  look();
  return () => cancelAnimationFrame(request);
}
