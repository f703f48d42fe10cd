import { createContext } from 'react';

/**
 * Whether the app was built again after a crash. What started it must not open the screen that crashed a second
 * time.
 */
export const RebuiltContext = createContext(false);
