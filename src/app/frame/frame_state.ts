/** Models 9996 to 9999 stand for any device of their kind; makers test with them. */
export const isUniversalModel = (id: number | undefined) => !!id && id >= 9996 && id <= 9999;

/** What only the frame knows, until the page ends. */
export const frameState = {
  /** A universal model has been current. */
  isConsoleOffered: false,
  /** The user closes the window, and something of his is not saved. */
  isClosingQuestioned: false,
};
