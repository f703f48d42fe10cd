import type { ChatMessage } from '../../src/rules/records/chats.ts';
import type { Days } from './days.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import type { With } from './with.ts';

export type StoredMessage = With<ChatMessage, 'userRefReceiver'>;

export type Chats = {
  messages: StoredMessage[];
  /** When a user last read another one's messages: "reader>writer" to ISO text. */
  seen: Record<string, string>;
};

function makeMessage(fields: Partial<StoredMessage> = {}): StoredMessage {
  return {
    id: 'message-new',
    createDate: new Date().toISOString(),
    text: 'Are you in today?',
    userRefSender: 'user-tomasz',
    userRefReceiver: MAIN_MEMBER_ID,
    ...fields,
  };
}

export function createChats(url: string, days: Days): Chats {
  const conversations = Object.entries(CONVERSATIONS).flatMap(([other, lines], index) => {
    return lines.map((line, position) => ({
      other,
      isMine: line.startsWith('>'),
      text: line.replace(/^> /, ''),
      minutesAgo: getAge(index) + (lines.length - 1 - position) * 7,
    }));
  });
  const longThread = Array.from({ length: 90 }, (_, line) => ({
    other: FRIEND,
    isMine: line % 3 === 1,
    text: SMALL_TALK[line % SMALL_TALK.length]!,
    minutesAgo: 2900 + (90 - line) * 55,
  }));
  const makeFile = (path: string, mime: string, size: number, width?: number, height?: number) => ({
    text: undefined,
    attachment: { key: path, url: `${url}/${path}`, mime, name: path.split('/').at(-1), size, width, height },
  });

  const counts: Record<string, number> = {};
  const write = (other: string, isMine: boolean, minutesAgo: number, content: Partial<StoredMessage>) => {
    counts[other] = (counts[other] ?? 0) + 1;
    return makeMessage({
      id: `message-${other.replace('user-', '')}-${counts[other]}`,
      createDate: days.minutesAgo(minutesAgo),
      userRefSender: isMine ? MAIN_MEMBER_ID : other,
      userRefReceiver: isMine ? other : MAIN_MEMBER_ID,
      ...content,
    });
  };
  return {
    messages: [
      ...[...conversations, ...longThread].map(({ other, isMine, minutesAgo, text }) =>
        write(other, isMine, minutesAgo, { text }),
      ),
      write(FRIEND, true, 2896, makeFile('receipts/invoice-wr-0311.pdf', 'application/pdf', 812)),
      write(FRIEND, false, 2893, makeFile('pictures/clips/lamp.webm', 'video/webm', 5120, 160, 120)),
      write(FRIEND, false, 2890, makeFile('pictures/art/towpath.png', 'image/png', 214_016, 720, 480)),
    ],
    seen: readSeen(days),
  };
}

/** The first two chats are unread. The other members have read all, or all but the newest message. */
function readSeen(days: Days): Chats['seen'] {
  const dates = Object.keys(CONVERSATIONS).flatMap((other, index) => {
    const newest = getAge(index);
    return [
      [`${MAIN_MEMBER_ID}>${other}`, days.minutesAgo(index < 2 ? newest + 1 : newest - 1)],
      [`${other}>${MAIN_MEMBER_ID}`, days.minutesAgo(newest - 2 + (index % 2) * 9)],
    ];
  });
  return {
    ...Object.fromEntries(dates),
    [`${MAIN_MEMBER_ID}>${FRIEND}`]: days.daysAgo(2),
    [`${FRIEND}>${MAIN_MEMBER_ID}`]: days.daysAgo(2),
  };
}

/** The age of a conversation's last message in minutes. */
function getAge(index: number): number {
  return 18 + index * index * 190;
}

const FRIEND = 'user-london-7';

/** Lines that begin with ">" are the main member's own. */
const CONVERSATIONS: Record<string, string[]> = {
  'user-tomasz': [
    '> Is the big table by the window free on Thursday afternoon?',
    'It is, but the piano tuner comes at three. He is charming and not quiet.',
    '> Then I shall bring earplugs and biscuits.',
    'Bring the lemon ones. Also, your parcel is behind the desk, it is heavier than it looks.',
  ],
  'user-ingrid': [
    'Hallo Nora, kommst du nächste Woche in die Glaserei?',
    '> Yes, Tuesday to Thursday! Could I have the desk under the skylight again?',
    'Ist reserviert. Und der Schlüssel für das Fahrradabteil liegt in der Schublade.',
  ],
  'user-layla': [
    '> مرحبًا ليلى، هل يمكنني زيارة بيت الخور في الربيع؟',
    'أهلًا نورا! بالطبع، أخبريني بالموعد وسنجهز لك مكتبًا في الفناء.',
    '> شكرًا جزيلًا!',
  ],
  'user-seoyeon': [
    '안녕하세요 노라 님, 지도 워크숍 자료 잘 받았습니다. 감사합니다!',
    '> Wonderful. See you on the rooftop some day.',
  ],
  'user-caetano': [
    '> Parabéns pela casa nova! Quando abre?',
    'Obrigado! Se o telhado ajudar, em dois meses.',
  ],
  'user-mika': [
    'Did you leave a blue scarf in the phone booth?',
    '> No, but I have been admiring it since Monday.',
  ],
  'user-london-1': [
    'The proofs are at https://mail.example/proofs?edition=3, page 12 is upside down on purpose.',
    '> I love page 12.',
  ],
  'user-london-2': ['Lunch? Dumplings. 12:30. Not a drill.', '> On my way', '> Save me the chilli oil'],
  'user-london-3': [
    '> Could you have a look at our lease? Clause 9 scares me.',
    'Clause 9 scares everybody. Tomorrow at ten?',
  ],
  'user-london-4': ['Thanks for the introduction to the allotment people!', '> Any time.'],
  'user-london-5': [
    '> Your talk was lovely.',
    'Thank you. I was so nervous that I forgot the ending, did you notice?',
    '> I thought it was an open one.',
  ],
  'user-london-6': ['Do you still have the projector?'],
};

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
