/** "3.1.18" and the like. Texts of another form are never newer. */
export function isNewerVersion(a: string, b: string): boolean {
  const [left, right] = [a.split('.'), b.split('.')];
  if (left.length !== right.length || left.length < 3) return false;
  const value = ([major, minor, patch]: string[]) =>
    Number(major) * 100_000 + Number(minor) * 1000 + Number(patch);
  return value(left) > value(right);
}

export const digitsOf = (text: string) => text.replace(/\D/g, '');
