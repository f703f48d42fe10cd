import type { Guide } from '../../src/rules/records/guides.ts';
import type { VisibilityType } from '../../src/rules/records/roles.ts';
import { createId } from './ids.ts';
import type { With } from './with.ts';

export type StoredGuide = With<Guide, 'title' | 'description' | 'locale' | 'media'> & {
  visibilityType: VisibilityType;
};

function makeGuide(fields: Partial<StoredGuide> = {}): StoredGuide {
  return {
    id: 'guide-new',
    organizationRef: 'london',
    title: 'Where the ladder is',
    description: 'Behind the piano.',
    locale: 'en',
    media: [],
    visibilityType: 'public',
    ...fields,
  };
}

export function createGuides(url: string): StoredGuide[] {
  return TEXTS.map(({ text, ...guide }) => {
    const pictures = [...text.matchAll(/\]\((pictures\/[^)]+)\)/g)].map(([, path]) => `${url}/${path}`);
    return makeGuide({
      id: createId('guide', guide.title),
      media: pictures.map((picture) => ({ url: picture, mime: 'image/png', width: 720, height: 480 })),
      ...guide,
      description: text.replaceAll('](pictures/', `](${url}/pictures/`),
    });
  });
}

type Text = Pick<StoredGuide, 'organizationRef' | 'title' | 'locale'> & {
  /** Needed for non-Latin titles. */
  id?: string;
  text: string;
  visibilityType?: VisibilityType;
  media?: StoredGuide['media'];
};

const TEXTS: Text[] = [
  {
    organizationRef: 'london',
    title: 'Your first day',
    locale: 'en',
    text: [
      'Come to the **towpath entrance** at any time after eight. Somebody at the front desk will show you around; it takes ten minutes, fifteen with the dog.',
      '![The lounge on the ground floor](pictures/rooms/wharf-lounge.png)',
      '**Before you sit down**',
      '1. Collect your key card.\n2. Choose a locker. The ones on the left jam.\n3. Put your name on your mug, or lose it.',
      'Questions? Write to [the front desk](mailto:wharfroad@lantern.example).',
    ].join('\n\n'),
  },
  {
    organizationRef: 'london',
    title: 'Phone booths and the quiet floor',
    locale: 'en',
    text: [
      'There are six booths on the second floor. They are for calls of up to half an hour and cannot be booked.',
      'The **third floor is silent**: no calls, no mechanical keyboards, no crisps.',
    ].join('\n\n'),
  },
  {
    organizationRef: 'london',
    title: 'Café corner: how to use the big machine',
    locale: 'en',
    text: '![The counter](pictures/rooms/wharf-kitchen.png)\n\nGrind, tamp, lock, press. If it hisses, step back and call Tomasz.',
  },
  {
    organizationRef: 'london',
    title: 'Alarm and closing time',
    locale: 'en',
    visibilityType: 'members',
    text: 'Whoever leaves last sets the alarm at the **panel next to the lift**. The code is on the back of your key card.',
  },
  {
    organizationRef: 'berlin',
    title: 'Ankommen in der Glaserei',
    locale: 'de',
    text: [
      'Durch das Hoftor, am Kastanienbaum links, dann die Eisentreppe hoch.',
      '![Das Studio im Hinterhaus](pictures/rooms/glaserei-studio.png)',
      'Fahrräder bitte **nicht** an das Geländer schließen. Im Abteil ist Platz für dreißig.',
    ].join('\n\n'),
  },
  {
    organizationRef: 'berlin',
    title: 'Mülltrennung, kurz erklärt',
    locale: 'de',
    text: '- Gelb: Verpackung\n- Blau: Papier\n- Braun: Bio, auch Kaffeesatz\n- Weißglas und Buntglas: im ersten Hof, bitte nur bis 20 Uhr',
  },
  {
    id: 'guide-khor-way',
    organizationRef: 'dubai',
    title: 'كيف تصل إلينا',
    locale: 'ar',
    text: 'أقرب محطة مترو هي **الغبيبة**، ومنها خمس دقائق سيرًا على الأقدام بمحاذاة الخور.\n\nالعبرة من الضفة الأخرى أسرع وأجمل.',
  },
  {
    organizationRef: 'dubai',
    title: 'Courtyard etiquette',
    locale: 'en',
    text: 'The courtyard is shared with the neighbours. Please keep calls inside, and the door to the wind tower closed.',
  },
  {
    id: 'guide-seongsu-roof',
    organizationRef: 'seoul',
    title: '옥상 정원 이용 안내',
    locale: 'ko',
    text: '옥상은 저녁 9시까지 열려 있습니다. 음료는 괜찮지만 **고기 굽기는 안 됩니다**.',
  },
  {
    organizationRef: 'sao-paulo',
    title: 'Diário da obra',
    locale: 'pt',
    // Pasted from elsewhere: one picture is gone, the other was never uploaded here.
    media: [],
    text: [
      'O telhado está pronto.',
      '![Depois](pictures/art/jatoba-roof.png)',
      '![Antes](pictures/gone/before.png)',
      'Faltam as janelas, as portas e o café.',
    ].join('\n\n'),
  },
  {
    organizationRef: 'sao-paulo',
    title: 'Regulamento interno, versão completa',
    locale: 'pt',
    text: Array.from(
      { length: 1300 },
      (_, index) =>
        `**Artigo ${index + 1}.** O disposto no artigo ${index} aplica-se, *com as devidas adaptações*, aos casos previstos no artigo ${index + 2} e em [anexo](https://lantern.example/anexo/${index + 1}).`,
    ).join('\n\n'),
  },
];
