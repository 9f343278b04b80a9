/** The server decides about names and passwords; these only warn early. */

export const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);
export const isUserName = (text: string) => /^\S{4,20}$/.test(text);

export const longestPassword = 25;
export const isPassword = (text: string) =>
  text.length >= 6 && text.length <= longestPassword && !text.includes(' ');
