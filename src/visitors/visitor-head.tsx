import { UserPhotoWithShadow } from '#/components/avatars';
import { SectionRowCenter } from '#/components/page-heads';
import { TextUniversalCenterH1 } from '#/components/texts';
import { formatName } from '#/rules/names';
import type { Visitor } from '#/rules/records/visitors';

export function VisitorHead({ visitor }: { visitor: Pick<Visitor, 'name' | 'surname'> | null | undefined }) {
  const name = formatName(visitor?.name, visitor?.surname);
  return (
    <>
      <SectionRowCenter>
        <UserPhotoWithShadow label={name} />
      </SectionRowCenter>
      <TextUniversalCenterH1 label={name} />
    </>
  );
}
