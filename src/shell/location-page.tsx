import type { ComponentProps, ReactNode } from 'react';

import { HeaderForPages } from '#/components/headers';

import { useHasAccess } from './location-loader';
import { PageBodyNoAccess } from './no-access';

export function LocationPage({
  children,
  noAccess = <PageBodyNoAccess />,
  rightButtons,
  titleText,
}: Pick<ComponentProps<typeof HeaderForPages>, 'rightButtons'> & {
  children: ReactNode;
  /** Omitted if the content sets the header. */
  titleText?: string;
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
