import { createContext } from 'react';

/**
 * Tells whether the screen around a component is the one in front. A component outside of screens,
 * such as a sheet, always is.
 */
export const IsScreenInFront = createContext<() => boolean>(() => true);
