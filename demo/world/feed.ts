import type { FeedComment, FeedPost, Og } from '../../src/rules/records/feed.ts';
import type { MediaItem } from '../../src/rules/records/media.ts';
import type { Days } from './days.ts';
import { MAIN_MEMBER_ID } from './people.ts';
import { createRandom } from './random.ts';
import type { With } from './with.ts';

export type StoredPost = With<
  Omit<FeedPost, 'comments' | 'liked' | 'likes' | 'membership' | 'user'>,
  'locale' | 'media' | 'text'
> & { likedBy: string[] };

export type StoredComment = With<
  Omit<FeedComment, 'liked' | 'likes' | 'membership' | 'mentions'>,
  'text' | 'type'
> & { userRef: string; likedBy: string[] };

export function makePost(fields: Partial<StoredPost> = {}): StoredPost {
  return {
    id: 'post-new',
    text: 'Has anybody seen my umbrella?',
    locale: 'en',
    pinned: false,
    createDate: new Date().toISOString(),
    locationRef: 'london',
    userRef: 'user-tomasz',
    media: [],
    likedBy: [],
    ...fields,
  };
}

export function makeComment(fields: Partial<StoredComment> = {}): StoredComment {
  return {
    id: 'comment-new',
    postRef: 'post-new',
    type: 'comment',
    text: 'It is in the piano lift.',
    createDate: new Date().toISOString(),
    userRef: 'user-tomasz',
    likedBy: [],
    ...fields,
  };
}

export function createPosts(url: string, days: Days): StoredPost[] {
  return Object.entries(DRAFTS).flatMap(([locationRef, { locale, drafts, smallTalk }]) =>
    [...drafts, ...smallTalk, ...smallTalk, ...smallTalk].map(
      ({ clips = 0, pictures = 0, by, link, ...draft }, index) => {
        const id = `post-${locationRef}-${index + 1}`;
        const random = createRandom(id);
        const getMember = () => `user-${locationRef}-${random.between(7, 30)}`;
        return makePost({
          id,
          locale,
          createDate: days.minutesAgo(25 + index * index * 97),
          locationRef,
          userRef: by ?? getMember(),
          media: [
            ...Array.from({ length: clips }, () => makeMedia(url, 'clips/lamp.webm', 'video/webm', 160, 120)),
            ...Array.from({ length: pictures }, (_, picture) =>
              makeMedia(url, `art/${id}-${picture + 1}.png`, 'image/png', 720, 480),
            ),
          ],
          likedBy: [...new Set(Array.from({ length: random.between(0, 9) }, getMember))],
          ...(link === undefined ? {} : { og: createPreview(url, link) }),
          ...draft,
        });
      },
    ),
  );
}

export function createComments(posts: StoredPost[], days: Days): StoredComment[] {
  return posts.flatMap(({ id: postRef, createDate, locationRef }) => {
    const { answers } = DRAFTS[locationRef]!;
    const start = Date.parse(createDate);
    const random = createRandom(`comments of ${postRef}`);
    const first = random.between(0, 5);
    return Array.from({ length: random.between(0, 5) }, (_, index) =>
      makeComment({
        id: `comment-${postRef.replace('post-', '')}-${index + 1}`,
        postRef,
        text: answers[(first + index) % answers.length]!,
        createDate: new Date(start + ((index + 1) / 7) * (days.now.getTime() - start)).toISOString(),
        userRef: `user-${locationRef}-${random.between(1, 30)}`,
        likedBy: random.chance(0.3) ? [`user-${locationRef}-8`] : [],
      }),
    );
  });
}

export function createPreview(url: string, address: string): Og | undefined {
  const { hostname, pathname } = new URL(/^https?:/i.test(address) ? address : `https://${address}`);
  if (hostname === 'gone.example') return undefined;
  const name = pathname.slice(1);
  const title = TITLES[name];
  return {
    url: address,
    title: title ?? `${name || 'Welcome'} | ${hostname}`,
    ...(name === 'rules' ? {} : { image: `${url}/pictures/art/link-${encodeURIComponent(name)}.png` }),
  };
}

const TITLES: Record<string, string> = {
  rules: 'Eleven rules, ten of them about mugs',
  tides: 'Tide tables that a child can read, and that a sailor still believes',
};

function makeMedia(url: string, path: string, mime: string, width: number, height: number): MediaItem {
  return { key: `pictures/${path}`, url: `${url}/pictures/${path}`, mime, width, height };
}

type Draft = Partial<StoredPost> & {
  text: string;
  by?: string;
  clips?: number;
  pictures?: number;
  link?: string;
};

type Talk = { locale: string; drafts: Draft[]; smallTalk: Draft[]; answers: string[] };

const DRAFTS: Record<string, Talk> = {
  london: {
    locale: 'en',
    drafts: [
      {
        text: 'The **piano tuner** is here on Thursday at three. He is charming and not quiet.\n\n#house',
        by: 'user-tomasz',
        pinned: true,
      },
      {
        text: 'The towpath this morning, before anybody else was up. #canal',
        by: MAIN_MEMBER_ID,
        pictures: 1,
      },
      {
        text: 'We are looking for *three* testers for our tide tables. Paid in cake: https://lantern.example/tides #help',
        link: 'https://lantern.example/tides',
      },
      { text: 'The lamp on the second floor dances again.', clips: 1, by: 'user-tomasz' },
      {
        text: 'Wer fährt am Freitag mit dem Lastenrad nach Greenwich und nimmt zwei Stühle mit? #hilfe',
        locale: 'de',
        by: 'user-ingrid',
      },
      { text: 'Summer party, all of it. #canal #party', pictures: 7 },
      { text: '', pictures: 3 },
      {
        text: 'Our new office rules in one page: https://lantern.example/rules',
        link: 'https://lantern.example/rules',
        by: 'user-london-5',
      },
      { text: 'Two clips and a picture of the very same duck. #canal', clips: 2, pictures: 1 },
    ],
    smallTalk: [
      { text: 'Somebody left a very good umbrella in the piano lift.' },
      { text: 'Free desk next to mine until Friday. Comes with a window and my opinions. #desks' },
      { text: 'Biscuit has had breakfast. Do not believe him.\n\n#house' },
      { text: 'Bread in the kitchen, still warm.', pictures: 1 },
      { text: 'Does anybody have an A3 printer that *likes* people? #help' },
      { text: 'We shipped it! Come and ring the bell with us at five.', pictures: 2 },
      { text: 'Quiet floor, quiet crisps, please.' },
    ],
    answers: [
      'Count me in!',
      'On my way.',
      'That was mine, thank you @user-tomasz.',
      'See you at five. #canal',
      'Is there any left?',
      'I have one, third floor, next to the plants. Call +44 20 7946 0120.',
    ],
  },
  berlin: {
    locale: 'de',
    drafts: [
      {
        text: 'Am **Samstag** ist Hofflohmarkt. Tische stehen ab neun im zweiten Hof. #hof',
        by: 'user-ingrid',
        pinned: true,
      },
      { text: 'Neue Scheiben im Hinterhaus, und man sieht: Berlin. #hof', pictures: 4 },
      { text: 'Who can translate one page about lead glass by tonight?', locale: 'en', by: MAIN_MEMBER_ID },
    ],
    smallTalk: [
      { text: 'Im Kühlschrank steht Kuchen von gestern. Er war gestern schon gut.' },
      { text: 'Sucht noch jemand einen Platz im Fahrradabteil? #rad' },
      { text: 'Ab heute gibt es wieder Suppe. #küche', pictures: 1 },
      { text: 'Bitte leise durchs Treppenhaus, oben wird vertont.' },
    ],
    answers: ['Bin dabei!', 'Danke dir, @user-ingrid.', 'Gibt es noch etwas?', 'Komme um fünf. #hof'],
  },
  dubai: {
    locale: 'ar',
    drafts: [
      { text: 'القهوة والتمر في الفناء اليوم من **الرابعة عصرًا**. #الفناء', by: 'user-layla', pinned: true },
      { text: 'ظل جديد فوق السطح، شكرًا لكل من ساعد. #الفناء', pictures: 3 },
      { text: 'Customs forms, explained in ten minutes, at noon in the library. #logistics', locale: 'en' },
    ],
    smallTalk: [
      { text: 'من نسي نظارته في المكتبة؟' },
      { text: 'نبحث عن مصورة ليوم واحد. #مساعدة', pictures: 1 },
      { text: 'المصلى جاهز من جديد.' },
    ],
    answers: ['أنا معكم!', 'شكرًا @user-layla.', 'هل بقي شيء؟', 'أراكم في الرابعة. #الفناء'],
  },
  seoul: {
    locale: 'ko',
    drafts: [
      { text: '오늘 저녁 **옥상 정원**은 9시까지 열려 있습니다. #옥상', by: 'user-seoyeon', pinned: true },
      { text: '첫 인쇄가 나왔어요! #인쇄소', pictures: 2 },
    ],
    smallTalk: [
      { text: '1층에 우산을 두고 가신 분?' },
      { text: '목요일에 같이 점심 드실 분 계세요? #점심', pictures: 1 },
      { text: '조용한 자리 하나 남았습니다.' },
    ],
    answers: ['저도 갈게요!', '고마워요 @user-seoyeon.', '아직 남았나요?', '다섯 시에 봬요. #옥상'],
  },
};
