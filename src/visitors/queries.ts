import { fillPath } from '#/rules/paths';
import type { Visit, Visitor, VisitRequest } from '#/rules/records/visitors';
import { compareTexts } from '#/rules/text-order';
import { useDropBadges } from '#/shell/badges';
import { useEditRecords } from '#/shell/cached-records';
import { useRefetchMoved } from '#/shell/families';
import { useNetworkFetchers } from '#/shell/fetchers';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';

const getFetchVisitsUrl = (locationRef: string) =>
  fillPath('/visitors/visits/v1', {}, { limit: 25, locationRef });

export function useVisits(organizationId: string) {
  const { items, ...list } = usePagedItems<Visit>(getFetchVisitsUrl(organizationId), 'visits');
  const visits = [...items].sort(
    (a, b) => compareTexts(b.date, a.date) || compareTexts(b.createDate ?? '', a.createDate ?? ''),
  );
  return { ...list, visits };
}

export function useVisit({
  isReadable = true,
  organizationId,
  visitId,
}: {
  isReadable?: boolean;
  organizationId?: string;
  visitId: string;
}) {
  return useRecord<Visit>({
    path: isReadable ? getVisitPath(visitId) : null,
    name: 'visit',
    id: visitId,
    list: organizationId ? { path: getFetchVisitsUrl(organizationId), name: 'visits' } : undefined,
  });
}

const getVisitPath = (visitId: string) => fillPath('/visitors/visits/v1/:visitId', { visitId });

type NewVisit = {
  date: string;
  location: { id: string; timezoneId?: string };
  locationRef: string;
  visitor: Visitor;
};

type VisitAnswer = { visit: Visit };

export function useVisitChanges() {
  const { fetchNetworkDelete, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  const { addRecord, editAnswer, removeRecord, replaceRecord } = useEditRecords();
  return {
    async register(visit: NewVisit): Promise<Visit> {
      const { visit: made } = await fetchNetworkPost<VisitAnswer>('/visitors/visits/v1', { visit });
      addRecord(getFetchVisitsUrl(visit.locationRef), 'visits', made, { at: 'start' });
      return made;
    },
    async save(visit: Visit) {
      const path = getVisitPath(visit.id);
      const { visit: saved } = await fetchNetworkPut<VisitAnswer>(path, { visit });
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

export function useVisitRequests(organizationId: string) {
  const query = useQuery<ListAnswer<'visitRequests', VisitRequest>>(getRequestsPath(organizationId));
  const requests = [...(query.data?.visitRequests ?? [])].sort((a, b) =>
    compareTexts(b.createDate, a.createDate),
  );
  return extendQuery(query, { requests });
}

export function useVisitRequest({ organizationId, id }: { organizationId: string; id: string }) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const { removeRecord } = useEditRecords();
  const dropBadges = useDropBadges();
  const path = fillPath('/visitors/v1.0/requests/:id', { id });
  const query = useRecord<VisitRequest>({
    path,
    name: 'visitRequest',
    id,
    list: { path: getRequestsPath(organizationId), name: 'visitRequests' },
    isHiddenByFailure: true,
  });

  const refetchMoved = useRefetchMoved();
  const dropRequest = () => {
    removeRecord('/visitors/v1.0/requests?', 'visitRequests', id);
    dropBadges(({ type, visitRequestRef }) => type === 'visitRequest' && visitRequestRef === id);
  };
  return extendQuery(query, {
    record: query.record,
    isNotFound: query.isNotFound,
    /** Of the new visit, the response may have only `id` and `organizationRef`. */
    async approve() {
      const { visit } = await fetchNetworkPost<VisitAnswer>(
        fillPath('/visitors/v1.1/requests/:id/approve', { id }),
      );
      refetchMoved(['visits']);
      dropRequest();
      return visit;
    },
    async reject() {
      await fetchNetworkPost(fillPath('/visitors/v1.0/requests/:id/reject', { id }));
      dropRequest();
    },
  });
}
