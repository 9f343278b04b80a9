import { useEffect, useState } from 'react';

const pauseBetweenOffers = 600_000;
const timeOfOffer = 60_000;

/** Whether help is offered: while the pointer is over the button, and for a minute every ten minutes. */
export function useOffer() {
  const [isHovered, setIsHovered] = useState(false);
  const [isPeriodic, setIsPeriodic] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the pointer begins the ten minutes anew
  useEffect(() => {
    let end: ReturnType<typeof setTimeout> | undefined;
    const begin = setInterval(() => {
      setIsPeriodic(true);
      end = setTimeout(() => setIsPeriodic(false), timeOfOffer);
    }, pauseBetweenOffers);
    return () => {
      clearInterval(begin);
      clearTimeout(end);
      setIsPeriodic(false);
    };
  }, [isHovered]);

  return { isOffered: isHovered || isPeriodic, setIsHovered };
}
