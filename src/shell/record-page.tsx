import { useEffect, type ReactNode } from 'react';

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

import { useAccount, type useSWRCompanyById } from './queries';
import type { useRecord } from './records';
import { getStatus } from './requests';
import { useSession } from './session';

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
  /** Without it, a refusal counts as not found. */
  errorText?: Message;
  query: Pick<ReturnType<typeof useRecord<Item>>, 'error' | 'isLoading' | 'isNotFound' | 'record' | 'retry'>;
} & (
  | {
      notFoundText: Message;
      notFound?: undefined;
    }
  | {
      notFound: ReactNode;
      notFoundText?: undefined;
    }
)) {
  const user = useSession();
  const { mutate: readAccount } = useAccount();
  const status = getStatus(query.error);
  useEffect(() => {
    // The session may have ended on another device.
    if (status === 401) void readAccount();
  }, [status, readAccount]);
  if (query.record) return children(query.record);
  // Somebody who is signed out may get a 403 instead of a 401.
  if (status === 401 || status === 403) {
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
