/**
 * Lays out a decorative grid of keys that share one animation, each shifted in time by its column
 * plus its row.
 */
const columns = 6;
const rows = 4;
/**
 * Keys on one diagonal share a delay, so the wave runs slantwise: index 7 is column 1, row 1 and
 * gets -0.7 s, the last one -2.8 s. A negative delay starts the animation partway through, so no
 * key waits at first.
 */
const keys = Array.from({ length: columns * rows }, (_, index) => ({
  id: index,
  delay: ((index % columns) + Math.floor(index / columns)) * -0.35,
}));

/** A small keyboard whose light runs in waves. */
export const KeyWave = () => (
  <div className="ai-key-wave" style={{ gridTemplateColumns: `repeat(${columns}, 1fr)` }} aria-hidden="true">
    {keys.map(({ id, delay }) => (
      <i key={id} style={{ animationDelay: `${delay}s` }} />
    ))}
  </div>
);
