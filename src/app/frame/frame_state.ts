/** What only the frame knows, until the page ends. */
export const frameState = {
  /** A universal model has been current. */
  isConsoleOffered: false,
  /** The user closes the window, and something of his is not saved. */
  isClosingQuestioned: false,
};
