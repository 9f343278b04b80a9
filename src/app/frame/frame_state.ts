/** What only the frame knows, until the page ends. */
export const frameState = {
  /** A universal model has been current. */
  isConsoleOffered: false,
  /** Would end the program while something of the user's is not saved, and waits for his answer. */
  endInQuestion: undefined as (() => void) | undefined,
};
