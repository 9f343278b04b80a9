import { useState } from 'react';

interface ErrorHandlerOptions {
  onError?: (error: unknown) => void;
}

/** Lets a step of a component fail without breaking what is drawn around it. */
export function useErrorHandler({ onError }: ErrorHandlerOptions = {}) {
  const [state, setState] = useState<{ hasError: boolean; error?: unknown }>({ hasError: false });

  function handleError(error: unknown) {
    setState({ hasError: true, error });
    onError?.(error);
  }
  const resetError = () => setState({ hasError: false });

  /** Makes a step that never throws: where the given one does, it gives the fallback. */
  const safeExecute =
    <Parameters extends unknown[], Result>(step: (...parameters: Parameters) => Result, fallback: Result) =>
    (...parameters: Parameters): Result => {
      try {
        return step(...parameters);
      } catch (error) {
        handleError(error);
        return fallback;
      }
    };

  const safeExecuteAsync =
    <Parameters extends unknown[], Result>(
      step: (...parameters: Parameters) => Promise<Result>,
      fallback: Result,
    ) =>
    async (...parameters: Parameters): Promise<Result> => {
      try {
        return await step(...parameters);
      } catch (error) {
        handleError(error);
        return fallback;
      }
    };

  return { ...state, handleError, resetError, safeExecute, safeExecuteAsync };
}
