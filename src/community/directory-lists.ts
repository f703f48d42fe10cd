import { formatName, formatUserName } from '#/rules/names';
import type { Company, Membership } from '#/rules/records/memberships';
import { listSearch } from '#/rules/search';

export function getItemsMemberships({
  memberships,
  searchValue,
}: {
  memberships: readonly Membership[];
  searchValue: string;
}): readonly Membership[] {
  return searchMemberships(getMembershipsCustomSorted(memberships), searchValue);
}

export type CompanyWithMemberships = Company & { memberships: Membership[] };

export function getItemsCompanies({
  companies,
  memberships,
  searchValue,
}: {
  companies: readonly Company[];
  memberships: readonly Membership[];
  searchValue: string;
}): readonly CompanyWithMemberships[] {
  return searchCompanies(getCompaniesCustomSorted(companies, memberships), searchValue);
}

// Lists are sorted once, not at every keystroke: the search keeps their order.

const getMembershipsCustomSorted = keepLast((memberships: readonly Membership[]) =>
  sortByText(memberships, ({ user }) => formatUserName(user) ?? ''),
);

const getCompaniesCustomSorted = keepLast(
  (companies: readonly Company[], memberships: readonly Membership[]): CompanyWithMemberships[] => {
    const staff = new Map<string, Membership[]>();
    for (const membership of memberships) {
      const { companyRef } = membership;
      if (!companyRef) continue;
      const colleagues = staff.get(companyRef);
      if (colleagues) colleagues.push(membership);
      else staff.set(companyRef, [membership]);
    }
    return sortByText(companies, ({ title }) => (title ?? '').toLowerCase()).map((company) => ({
      ...company,
      memberships: staff.get(company.id) ?? [],
    }));
  },
);

const searchMemberships = listSearch<Membership>({
  userFullName: ({ user }) => formatName(user?.name, user?.surname),
  userAbout: ({ user }) => user?.about,
  userEmail: ({ user }) => user?.email,
  userPhoneNumber: ({ user }) => user?.phoneNumber,
  companyTitle: ({ company }) => company?.title,
});

const searchCompanies = listSearch<CompanyWithMemberships>({
  title: ({ title }) => title,
  memberships: ({ memberships }) =>
    memberships
      .flatMap(({ user }) =>
        user ? [formatName(user.name, user.surname), user.about, user.email, user.phoneNumber] : [],
      )
      .filter(Boolean)
      .join(' '),
});

function sortByText<Item extends { createDate?: string }>(
  items: readonly Item[],
  getText: (item: Item) => string,
): Item[] {
  const { compare } = new Intl.Collator();
  return items
    .map((item) => ({ item, text: getText(item), time: Date.parse(item.createDate ?? '') || 0 }))
    .sort((a, b) => compare(a.text, b.text) || a.time - b.time)
    .map(({ item }) => item);
}

function keepLast<Lists extends readonly unknown[], Result>(make: (...lists: Lists) => Result) {
  let last: { lists: Lists; result: Result } | undefined;
  return (...lists: Lists): Result => {
    if (!last || lists.some((list, index) => list !== last?.lists[index])) {
      last = { lists, result: make(...lists) };
    }
    return last.result;
  };
}
