/** A question that gets no answer has been tried three times, one that is refused a single time. */
const triesOf = { missed: 3, refused: 1 };
const mostTries = 9;

interface State {
  isAnswered: boolean;
  /** In vain, while the keyboard answered others. */
  tries: number;
  /** How many answers it had given by then. */
  answers: number;
}

/**
 * Questions that not every keyboard answers. One missed answer decides nothing; what a keyboard keeps to itself again and
 * again, while it answers others, it does not have.
 */
export class OpenQuestions {
  private readonly states = new Map<string, State>();

  constructor(private readonly countAnswers: () => number) {}

  async ask<Answer>(question: string, ask: () => Promise<Answer | undefined>): Promise<Answer | undefined> {
    if (this.hasNone(question)) return undefined;
    const state = this.states.get(question) ?? { isAnswered: false, tries: 0, answers: 0 };
    this.states.set(question, state);
    let outcome: keyof typeof triesOf = 'refused';
    try {
      const answer = await ask();
      outcome = 'missed';
      state.isAnswered ||= answer !== undefined;
      return answer;
    } finally {
      const answers = this.countAnswers();
      if (answers > state.answers) state.tries += triesOf[outcome];
      state.answers = answers;
    }
  }

  /** It was asked in vain, and may still be answered. */
  isOpen = (question: string): boolean => this.states.has(question) && !this.isSettled(question);
  isSettled = (question: string): boolean =>
    !!this.states.get(question)?.isAnswered || this.hasNone(question);
  hasNone(question: string): boolean {
    const { isAnswered = false, tries = 0 } = this.states.get(question) ?? {};
    return !isAnswered && tries >= mostTries;
  }
}
