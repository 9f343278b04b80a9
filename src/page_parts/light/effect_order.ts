/** They need more than the keyboard alone, or show what the user drew himself, so they close the list. */
const lastEffects = ['LightUserPicture', 'LightMusicFollow2', 'LightScreenColor'];

export function orderEffects(effects: string[]): string[] {
  const others = effects.filter((effect) => effect && !lastEffects.includes(effect));
  return [...others, ...lastEffects.filter((effect) => effects.includes(effect))];
}
