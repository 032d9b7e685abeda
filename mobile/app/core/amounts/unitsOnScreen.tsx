import { createContext, type ReactNode, useContext } from 'react';
import { useUser } from '../user/useUser';

const ChosenUnits = createContext<string | null | undefined>(undefined);

/** Lets the amounts on its screens follow the user's choice of units. */
export const UnitsOnScreen = ({ children }: { children: ReactNode }) => (
  <ChosenUnits value={useUser()?.userSetting?.unitSystem}>{children}</ChosenUnits>
);

/**
 * For components that format amounts of food, and may stay on a screen while the user chooses other
 * units: they render again then.
 */
export const useChosenUnits = () => useContext(ChosenUnits);
