import type { ComponentProps, ReactNode } from 'react';

import { HeaderForPages } from '#/components/headers';

import { useHasAccess } from './location-loader';
import { PageBodyNoAccess } from './no-access';

/**
 * A page of a location: its header, and its content for those who may see it. Without them the content is not created,
 * so that it asks for nothing.
 */
export function LocationPage({
  children,
  noAccess = <PageBodyNoAccess />,
  rightButtons,
  titleText,
}: Pick<ComponentProps<typeof HeaderForPages>, 'rightButtons'> & {
  children: ReactNode;
  /** Without one the content sets the header itself. */
  titleText?: string;
  /** What the others see. */
  noAccess?: ReactNode;
}) {
  const hasAccess = useHasAccess();
  return (
    <>
      {(titleText !== undefined || !hasAccess) && (
        <HeaderForPages titleText={titleText} rightButtons={hasAccess ? rightButtons : undefined} />
      )}
      {hasAccess ? children : noAccess}
    </>
  );
}
