import type { ReactNode } from 'react';

/** Any screen, whatever its parameters. */
export type Screen = (props: never) => ReactNode;
