import type { ReactNode } from 'react';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import {
  PageBodyError,
  PageBodyErrorNoPermission,
  PageBodyLoading,
  PageBodyLoginRequired,
} from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import type { Message } from '#/rules/intl';

import type { useSWRCompanyById } from './queries';
import type { useRecord } from './records';
import { getStatus } from './requests';
import { useSession } from './session';

/** The body of a page about one record, or why it is missing. */
export function PageBodyRecord<Item extends { id: string }>({
  canRetry,
  children,
  errorText,
  notFoundText,
  notFound = notFoundText && <PageBodyNotFound text={notFoundText} />,
  query,
}: {
  canRetry?: boolean;
  children: (record: Item) => ReactNode;
  /** "Couldn't show guide." Without it, a refusal counts as not found. */
  errorText?: Message;
  query: Pick<ReturnType<typeof useRecord<Item>>, 'error' | 'isLoading' | 'isNotFound' | 'record' | 'retry'>;
} & (
  | {
      /** "The guide does not exist or was deleted.", above "Return". */
      notFoundText: Message;
      notFound?: undefined;
    }
  | {
      /** Shown if the record doesn't exist. */
      notFound: ReactNode;
      notFoundText?: undefined;
    }
)) {
  const user = useSession();
  if (query.record) return children(query.record);
  // Either may mean signed out.
  if ([401, 403].includes(getStatus(query.error) ?? 0)) {
    if (user === undefined) return <PageBodyLoading />;
    return user ? <PageBodyErrorNoPermission /> : <PageBodyLoginRequired />;
  }
  if (query.isNotFound) return notFound;
  return (
    <PageBodyQuery query={query} canRetry={canRetry} errorText={errorText}>
      {notFound}
    </PageBodyQuery>
  );
}

/** A text about a missing record, above "Return". */
export function PageBodyNotFound({ text, onReturn }: { text: Message; onReturn?: () => void }) {
  const intl = useIntl();
  const navigation = useNavigation();
  return (
    <PageBodyError
      text={intl.formatMessage(text)}
      button={
        <ButtonRound
          label={intl.formatMessage({
            id: 'components-page-body-error-not-found-action',
            defaultMessage: 'Return',
          })}
          onPress={onReturn ?? (() => navigation.goBack())}
        />
      }
    />
  );
}

/** Shown if a company is loading, failed to load or is gone. */
export function PageBodyNoCompany({ query }: { query: ReturnType<typeof useSWRCompanyById> }) {
  const intl = useIntl();
  return (
    <PageBodyQuery query={query}>
      <PageBodyError
        text={intl.formatMessage({
          id: '3YqFsl',
          defaultMessage: 'The company does not exist or was deleted.',
        })}
        onRetry={query.retry}
      />
    </PageBodyQuery>
  );
}
