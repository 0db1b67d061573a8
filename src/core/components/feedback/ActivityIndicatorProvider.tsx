import { createContext, type ReactNode, useContext, useState } from 'react';

interface ActivityIndicatorValue {
  activityIndicator: boolean;
  setActivityIndicator: (isShown: boolean) => void;
}

const ActivityIndicatorContext = createContext<ActivityIndicatorValue | undefined>(undefined);

export function ActivityIndicatorProvider({ children }: { children?: ReactNode }) {
  const [activityIndicator, setActivityIndicator] = useState(false);
  return (
    <ActivityIndicatorContext.Provider value={{ activityIndicator, setActivityIndicator }}>
      {children}
    </ActivityIndicatorContext.Provider>
  );
}

/**
 * Returns the state and the setter of `GlobalActivityIndicator`, which covers the whole app while a screen is busy.
 * `QAVActivityIndicatorScreen` is another overlay, for sign-ins and for requests with `withActivityIndicator()` or
 * `underActivityIndicator()`.
 */
export function useActivityIndicator(): ActivityIndicatorValue {
  const value = useContext(ActivityIndicatorContext);
  if (!value) throw new Error('useActivityIndicator must be used within a ActivityIndicatorProvider');
  return value;
}
