import { MINUTE } from '#/rules/dates';
import { fillPath } from '#/rules/paths';
import type { Visit, Visitor, VisitRequest } from '#/rules/records/visitors';
import { isSameText } from '#/rules/same-text';
import { compareTexts } from '#/rules/text-order';
import { useDropBadges } from '#/shell/badges';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useFindOnPages } from '#/shell/find-on-pages';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';
import { getStatus } from '#/shell/requests';
import { isGone, useSendOnce } from '#/shell/sending';

/** The path of a page of visits. Pages follow by token, not by query. */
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

/** A visit. Until it has loaded, or if that fails, the list's copy. */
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
    list: organizationId ? { path: getFetchVisitsUrl({ organizationId }), name: 'visits' } : undefined,
    locationId: organizationId,
  });
}

const getVisitPath = (visitId: string) => fillPath('/visitors/visits/v1/:visitId', { visitId });

/** The request's body for a new visit. Empty fields are left out. */
type NewVisit = {
  date: string;
  location: { id: string; timezoneId?: string };
  locationRef: string;
  visitor: Visitor;
};

type VisitAnswer = { visit?: Visit } | undefined;

/** Changes visits, also in cached lists. */
export function useVisitChanges() {
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  const { addRecord, editAnswer, removeRecord, replaceRecord } = useEditRecords();
  const findOnPages = useFindOnPages();
  const { doOnce, sendOnce } = useSendOnce();
  return {
    async register(visit: NewVisit): Promise<Visit> {
      const path = getFetchVisitsUrl({ organizationId: visit.locationRef });
      const made = await sendOnce({
        // Without the date: a reopened form proposes another time.
        what: { ...visit, date: undefined },
        send: async () => (await fetchNetworkPost<VisitAnswer>('/visitors/visits/v1', { visit }))?.visit,
        find: (isNew) =>
          findOnPages<Visit>(
            path,
            'visits',
            ({ createDate, date, visitor }) =>
              isNew(createDate) &&
              isSameTime(date, visit.date, 15 * MINUTE) &&
              isSameGuest(visitor, visit.visitor),
          ),
        moves: [],
      });
      addRecord(path, 'visits', made, { at: 'start' });
      return made;
    },
    /** Merges a changed date into the current record, since the platform takes the whole one. */
    async move(visitId: string, date: string | undefined) {
      const path = getVisitPath(visitId);
      const read = async () => (await fetchNetworkGet<VisitAnswer>(path))?.visit;
      const saved = await sendOnce({
        what: [path, date],
        prepare: read,
        async send(now) {
          if (!now) return now;
          const body = { visit: { ...now, date: date ?? now.date } };
          return (await fetchNetworkPut<VisitAnswer>(path, body))?.visit;
        },
        async find() {
          const now = await read();
          return now && isSameTime(now.date, date ?? now.date) ? now : undefined;
        },
        moves: [],
      });
      editAnswer(path, () => ({ visit: saved }));
      replaceRecord('/visitors/visits/v1?', 'visits', saved);
    },
    async cancel(visitId: string) {
      const path = getVisitPath(visitId);
      await doOnce({
        what: { canceled: path },
        send: () => fetchNetworkDelete(path),
        isDone: () => isGone(() => fetchNetworkGet(path)),
        moves: [],
      });
      removeRecord('/visitors/visits/v1?', 'visits', visitId);
    },
  };
}

const isSameTime = (a: string, b: string, tolerance = 0) =>
  Math.abs(Date.parse(a) - Date.parse(b)) <= tolerance;

/** The platform stores addresses in lower case. */
function isSameGuest(stored: Visitor | null | undefined, typed: Visitor): boolean {
  return (
    isSameText(stored?.email?.toLowerCase(), typed.email?.toLowerCase()) &&
    isSameText(stored?.name, typed.name) &&
    isSameText(stored?.surname, typed.surname)
  );
}

const getRequestsPath = (organizationRef: string) =>
  fillPath('/visitors/v1.0/requests', {}, { organizationRef });

/** Requests to visit a location, the latest first. */
export function useVisitRequests(organizationId: string) {
  const query = useQuery<ListAnswer<'visitRequests', VisitRequest>>(getRequestsPath(organizationId));
  const requests = [...(query.data?.visitRequests ?? [])].sort((a, b) =>
    compareTexts(b.createDate, a.createDate),
  );
  return extendQuery(query, { requests });
}

/** A visit request, and its approval or rejection. */
export function useVisitRequest({ organizationId, id }: { organizationId: string; id: string }) {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const { editAnswer, removeRecord } = useEditRecords();
  const dropBadges = useDropBadges();
  const path = fillPath('/visitors/v1.0/requests/:id', { id });
  const query = useRecord<VisitRequest>({
    path,
    name: 'visitRequest',
    id,
    list: { path: getRequestsPath(organizationId), name: 'visitRequests' },
    locationId: organizationId,
    isHiddenByFailure: true,
  });

  const findOnPages = useFindOnPages();
  const { sendOnce } = useSendOnce();
  const findVisit = () =>
    findOnPages<Visit>(
      getFetchVisitsUrl({ organizationId }),
      'visits',
      ({ visitRequestRef }) => visitRequestRef === id,
    );

  const close = () => {
    removeRecord('/visitors/v1.0/requests?', 'visitRequests', id);
    dropBadges(({ type, visitRequestRef }) => type === 'visitRequest' && visitRequestRef === id);
  };
  const answer = async <Answer>(
    answerPath: string,
    way: Pick<Parameters<typeof sendOnce<Answer>>[0], 'find' | 'moves' | 'send'>,
  ): Promise<Answer> => {
    try {
      const result = await sendOnce({ ...way, what: answerPath });
      close();
      return result;
    } catch (error) {
      if (getStatus(error) === 404) {
        // Decided on another device, or withdrawn.
        close();
        editAnswer(path, () => ({ visitRequest: null }));
      }
      throw error;
    }
  };
  return extendQuery(query, {
    record: query.record,
    isNotFound: query.isNotFound,
    /** Returns the new visit. The response may only have its id and location. */
    approve() {
      const approvePath = fillPath('/visitors/v1.1/requests/:id/approve', { id });
      return answer(approvePath, {
        send: async () => (await fetchNetworkPost<VisitAnswer>(approvePath))?.visit,
        find: findVisit,
        // The cached list lacks the new visit.
        moves: ['visits'],
      });
    },
    reject() {
      const rejectPath = fillPath('/visitors/v1.0/requests/:id/reject', { id });
      return answer(rejectPath, {
        send: () => fetchNetworkPost(rejectPath).then(() => true),
        // An approved request is deleted, too.
        find: async () => ((await findVisit()) ? undefined : isGone(() => fetchNetworkGet(path))),
        moves: [],
      });
    },
  });
}
