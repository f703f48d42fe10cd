import { UserPhotoWithShadow } from '#/components/avatars';
import { useIntl } from '#/components/intl';
import { SectionRowCenter } from '#/components/page-heads';
import { TextUniversalCenterH1 } from '#/components/texts';
import { getUserFullNameOrDeleted } from '#/rules/names';
import type { Visitor } from '#/rules/records/visitors';

/** A guest at the top of a page. */
export function VisitorHead({ visitor }: { visitor: Pick<Visitor, 'name' | 'surname'> | null | undefined }) {
  const name = getUserFullNameOrDeleted({ intl: useIntl(), user: visitor ?? {} });
  return (
    <>
      <SectionRowCenter>
        <UserPhotoWithShadow label={name} />
      </SectionRowCenter>
      <TextUniversalCenterH1 label={name} />
    </>
  );
}
