import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

export interface ParentAnimation {
  isParentAnimating: boolean;
  setIsParentAnimating: (isAnimating: boolean) => void;
}

export const ParentAnimationContext = createContext<ParentAnimation>({
  isParentAnimating: false,
  setIsParentAnimating: () => {},
});

/** Lets the tab rows of a page know that it is moving: they ignore clicks meanwhile. */
export function AnimatedPageWrapper({ children }: { children?: ReactNode }) {
  const [isParentAnimating, setIsParentAnimating] = useState(false);
  const shared = useMemo(() => ({ isParentAnimating, setIsParentAnimating }), [isParentAnimating]);
  return <ParentAnimationContext value={shared}>{children}</ParentAnimationContext>;
}

export function useParentAnimating(): ParentAnimation {
  return useContext(ParentAnimationContext);
}
