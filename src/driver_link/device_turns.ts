const lastTurns = new Map<string, Promise<void>>();

/**
 * A device answers the last command that it was sent, whoever sent it, and a receiver and its peers share
 * one path. So whoever talks to a path takes his turn there, and keeps it until he has his answer.
 * Gives the function that ends the turn.
 */
export async function takeTurn(path: string): Promise<() => void> {
  const before = lastTurns.get(path);
  let endTurn = () => {};
  const turn = new Promise<void>((resolve) => {
    endTurn = resolve;
  });
  lastTurns.set(path, turn);
  await before;
  return () => {
    if (lastTurns.get(path) === turn) lastTurns.delete(path);
    endTurn();
  };
}

export async function inTurn<Result>(path: string, work: () => Promise<Result>): Promise<Result> {
  const endTurn = await takeTurn(path);
  try {
    return await work();
  } finally {
    endTurn();
  }
}
