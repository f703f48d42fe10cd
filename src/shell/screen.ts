import type { ReactNode } from 'react';

/** Any screen; each one names the parameters that it reads. */
export type Screen = (props: never) => ReactNode;
