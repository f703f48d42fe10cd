import { useRef } from 'react';

import { isRefusal } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import type { Visit, Visitor, VisitRequest } from '#/rules/records/visitors';
import { compareTexts } from '#/rules/text-order';
import { useDropBadges } from '#/shell/badges';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';
import { getStatus } from '#/shell/requests';

/** A page of a location's visits. The platform gives a token for the next one, not its whole query. */
export function getFetchVisitsUrl({
  organizationId,
  nextPageToken,
}: {
  organizationId: string;
  nextPageToken?: string | null;
}): string {
  const query = new URLSearchParams({
    ...(nextPageToken ? { nextPageToken } : {}),
    limit: '25',
    locationRef: organizationId,
  });
  return `/visitors/visits/v1?${query.toString()}`;
}

/** The visits of a location that the member may see, the latest first. */
export function useVisits(organizationId: string) {
  const { items, ...list } = usePagedItems<Visit>(getFetchVisitsUrl({ organizationId }), 'visits');
  const visits = [...items].sort(
    (a, b) => compareTexts(b.date, a.date) || compareTexts(b.createDate ?? '', a.createDate ?? ''),
  );
  return { ...list, visits };
}

/** A visit as it stands now; until that is known, and where it can't be asked, as the list has it. */
export function useVisit({ organizationId, visitId }: { organizationId?: string; visitId: string }) {
  return useRecord<Visit>({
    path: getVisitPath(visitId),
    name: 'visit',
    id: visitId,
    list: organizationId ? { path: getFetchVisitsUrl({ organizationId }), name: 'visits' } : undefined,
    locationId: organizationId,
  });
}

const getVisitPath = (visitId: string) => fillPath('/visitors/visits/v1/:visitId', { visitId });

/** Who is registered as a guest. What was never filled in is not told. */
export type NewVisit = {
  date: string;
  location: { id: string; timezoneId?: string };
  locationRef: string;
  visitor: Visitor;
};

type VisitAnswer = { visit?: Visit } | undefined;

/** Changes of visits. The lists show them at once. */
export function useVisitChanges() {
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  const { addRecord, editAnswer, removeRecord, replaceRecord } = useEditRecords();
  /** A guest may be registered already, and is not to be written to twice. */
  const isAnswerMissing = useRef(false);
  return {
    async register(visit: NewVisit): Promise<Visit | undefined> {
      const path = getFetchVisitsUrl({ organizationId: visit.locationRef });
      const findRegistered = async () =>
        (await fetchNetworkGet<ListAnswer<'visits', Visit>>(path)).visits?.find(
          ({ date, visitor }) =>
            Date.parse(date) === Date.parse(visit.date) &&
            visitor?.email === visit.visitor.email &&
            visitor?.name === visit.visitor.name,
        );
      const post = async () => {
        try {
          const answer = await fetchNetworkPost<VisitAnswer>('/visitors/visits/v1', { visit });
          return answer?.visit;
        } catch (error) {
          isAnswerMissing.current = !isRefusal(error);
          throw error;
        }
      };
      const made = (isAnswerMissing.current && (await findRegistered())) || (await post());
      if (made) addRecord(path, 'visits', made, { at: 'start' });
      return made;
    },
    /** The platform takes the whole record. */
    async save(visit: Visit) {
      const path = getVisitPath(visit.id);
      const answer = await fetchNetworkPut<VisitAnswer>(path, { visit });
      const saved = answer?.visit ?? visit;
      editAnswer(path, () => ({ visit: saved }));
      replaceRecord('/visitors/visits/v1?', 'visits', saved);
    },
    async cancel(visitId: string) {
      await fetchNetworkDelete(getVisitPath(visitId));
      removeRecord('/visitors/visits/v1?', 'visits', visitId);
    },
  };
}

const getRequestsPath = (organizationRef: string) =>
  fillPath('/visitors/v1.0/requests', {}, { organizationRef });

/** Who asks to visit somebody at a location, the latest first. */
export function useVisitRequests(organizationId: string) {
  const query = useQuery<ListAnswer<'visitRequests', VisitRequest>>(getRequestsPath(organizationId));
  const requests = [...(query.data?.visitRequests ?? [])].sort((a, b) =>
    compareTexts(b.createDate, a.createDate),
  );
  return extendQuery(query, { requests });
}

/** A guest's request, and the host's answers to it. */
export function useVisitRequest({ organizationId, id }: { organizationId: string; id: string }) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const { editAnswer, removeRecord } = useEditRecords();
  const dropBadges = useDropBadges();
  const refetchFamilies = useRefetchFamilies();
  const path = fillPath('/visitors/v1.0/requests/:id', { id });
  const query = useRecord<VisitRequest>({
    path,
    name: 'visitRequest',
    id,
    list: { path: getRequestsPath(organizationId), name: 'visitRequests' },
    locationId: organizationId,
    isHiddenByFailure: true,
  });

  const close = () => {
    removeRecord('/visitors/v1.0/requests?', 'visitRequests', id);
    dropBadges(({ type, visitRequestRef }) => type === 'visitRequest' && visitRequestRef === id);
  };
  const answer = async <Answer>(answerPath: string): Promise<Answer> => {
    try {
      const result = await fetchNetworkPost<Answer>(answerPath);
      close();
      return result;
    } catch (error) {
      if (getStatus(error) === 404) {
        // Answered on another device, or withdrawn.
        close();
        editAnswer(path, () => ({ visitRequest: null }));
      }
      throw error;
    }
  };
  return extendQuery(query, {
    record: query.record,
    isNotFound: query.isNotFound,
    async approve() {
      const result = await answer<{ visit?: Pick<Visit, 'id' | 'organizationRef'> } | undefined>(
        fillPath('/visitors/v1.1/requests/:id/approve', { id }),
      );
      // The answer names the new visit, but does not tell what it is.
      refetchFamilies(['/visitors/visits/']);
      return result?.visit;
    },
    reject: () => answer(fillPath('/visitors/v1.0/requests/:id/reject', { id })),
  });
}
