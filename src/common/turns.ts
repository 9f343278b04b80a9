const lastTurns = new Map<string, Promise<void>>();

/**
 * Works with the same name follow each other. So do talks to a device: it answers the last command that it was sent,
 * whoever sent it, and a receiver and its peers share one path. Gives the function that ends the turn.
 */
export async function takeTurn(name: string): Promise<() => void> {
  const before = lastTurns.get(name);
  let endTurn = () => {};
  const turn = new Promise<void>((resolve) => {
    endTurn = resolve;
  });
  lastTurns.set(name, turn);
  await before;
  return () => {
    if (lastTurns.get(name) === turn) lastTurns.delete(name);
    endTurn();
  };
}

export async function inTurn<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  const endTurn = await takeTurn(name);
  try {
    return await work();
  } finally {
    endTurn();
  }
}
