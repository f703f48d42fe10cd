import type { Days } from './days.ts';
import { findMainMember, type Person } from './people.ts';
import { createRandom } from './random.ts';

export type ChatAttachment = {
  key: string;
  mime: string;
  name: string;
  size: number;
  width?: number;
  height?: number;
  url: string;
};

export type ChatMessage = {
  id: string;
  createDate: string;
  text?: string;
  attachment?: ChatAttachment;
  userRefSender: string;
  userRefReceiver: string;
};

export type Chats = {
  messages: ChatMessage[];
  /** When a user last read what another one wrote: "reader>writer" to ISO text. */
  seen: Record<string, string>;
};

/** The main member talks with a dozen people and has not yet read what two of them wrote last. */
export function createChats(seed: string, url: string, people: Person[], days: Days): Chats {
  const random = createRandom(`${seed} chats`);
  const main = findMainMember(people).user.id;
  const chats: Chats = { messages: [], seen: {} };
  const write = (
    mine: boolean,
    other: string,
    minutesAgo: number,
    content: Pick<ChatMessage, 'text' | 'attachment'>,
  ) =>
    chats.messages.push({
      id: `message-${chats.messages.length + 1}`,
      createDate: days.minutesAgo(minutesAgo),
      userRefSender: mine ? main : other,
      userRefReceiver: mine ? other : main,
      ...content,
    });

  const others = people.filter(({ user }) => user.id !== main).map(({ user }) => user.id);
  CONVERSATIONS.forEach((lines, index) => {
    const other = others[index]!;
    const newest = 18 + index * index * 190;
    lines.forEach((line, position) => {
      write(line.startsWith('>'), other, newest + (lines.length - 1 - position) * 7, {
        text: line.replace(/^> /, ''),
      });
    });
    // The first two are still unread; the other side has read everything but the newest few.
    chats.seen[`${main}>${other}`] = days.minutesAgo(index < 2 ? newest + 1 : newest - 1);
    chats.seen[`${other}>${main}`] = days.minutesAgo(newest - 2 + random.between(0, 1) * 9);
  });

  // One long thread, to scroll back in.
  const friend = others[CONVERSATIONS.length]!;
  for (let line = 0; line < 90; line += 1) {
    write(line % 3 === 1, friend, 2900 + (90 - line) * 55, { text: SMALL_TALK[line % SMALL_TALK.length]! });
  }
  write(false, friend, 2890, {
    attachment: {
      key: 'pictures/art/towpath.png',
      url: `${url}/pictures/art/towpath.png`,
      mime: 'image/png',
      name: 'towpath.png',
      size: 214_016,
      width: 720,
      height: 480,
    },
  });
  chats.seen[`${main}>${friend}`] = days.daysAgo(2);
  chats.seen[`${friend}>${main}`] = days.daysAgo(2);
  return chats;
}

/** Lines that begin with ">" are the main member's own. */
const CONVERSATIONS: string[][] = [
  [
    '> Is the big table by the window free on Thursday afternoon?',
    'It is, but the piano tuner comes at three. He is charming and not quiet.',
    '> Then I shall bring earplugs and biscuits.',
    'Bring the lemon ones. Also, your parcel is behind the desk, it is heavier than it looks.',
  ],
  [
    'Hallo Nora, kommst du nächste Woche in die Glaserei?',
    '> Yes, Tuesday to Thursday! Could I have the desk under the skylight again?',
    'Ist reserviert. Und der Schlüssel für das Fahrradabteil liegt in der Schublade.',
  ],
  [
    '> مرحبًا ليلى، هل يمكنني زيارة بيت الخور في الربيع؟',
    'أهلًا نورا! بالطبع، أخبريني بالموعد وسنجهز لك مكتبًا في الفناء.',
    '> شكرًا جزيلًا!',
  ],
  [
    '안녕하세요 노라 님, 지도 워크숍 자료 잘 받았습니다. 감사합니다!',
    '> Wonderful. See you on the rooftop some day.',
  ],
  ['> Parabéns pela casa nova! Quando abre?', 'Obrigado! Se o telhado ajudar, em dois meses.'],
  ['Did you leave a blue scarf in the phone booth?', '> No, but I have been admiring it since Monday.'],
  [
    'The proofs are at https://mail.example/proofs?edition=3, page 12 is upside down on purpose.',
    '> I love page 12.',
  ],
  ['Lunch? Dumplings. 12:30. Not a drill.', '> On my way', '> Save me the chilli oil'],
  [
    '> Could you have a look at our lease? Clause 9 scares me.',
    'Clause 9 scares everybody. Tomorrow at ten?',
  ],
  ['Thanks for the introduction to the allotment people!', '> Any time.'],
  [
    '> Your talk was lovely.',
    'Thank you. I was so nervous that I forgot the ending, did you notice?',
    '> I thought it was an open one.',
  ],
  ['Do you still have the projector?'],
];

const SMALL_TALK = [
  'Are you in today?',
  'Until four, then I have to meet a man about a bridge.',
  'A new bridge?',
  'An old one. It has moved, according to the 1891 survey.',
  'Bridges do that when nobody is looking.',
  'I am bringing the theodolite, so there will be looking.',
  'Can I come along?',
  'Only if you carry the tripod.',
  'Deal.',
  'Wear boots.',
  'How bad can a towpath be?',
];
