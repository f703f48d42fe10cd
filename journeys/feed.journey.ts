import type { Page } from '@playwright/test';

import { createCaller } from '../demo/caller.ts';
import { makeComment, makePost } from '../demo/world/feed.ts';
import { expect, followLink, signInByCode, test, waitForPushes } from './app.ts';

const feed = '/suite/organizations/london/feed';
const link = 'https://lantern.example/clocks';

test('a post that stays in view grows older', async ({ page, demo, signIn }) => {
  // The app's clock shows whole minutes.
  const createDate = new Date(Math.floor(Date.now() / 60_000 - 5) * 60_000).toISOString();
  const posts = [makePost({ id: 'tea', text: 'Tea is ready', createDate })];
  demo.fail({ path: '/feed/posts/v1', body: { posts }, times: 'always' });
  await signIn();
  await page.clock.install();
  await page.goto(feed);
  await expect(page.getByText('5 minutes ago')).toBeVisible();
  await page.clock.runFor(600_000);
  await expect(page.getByText('15 minutes ago')).toBeVisible();
});

test('a post keeps its words through refusals, and is edited', async ({ page, demo, signIn }) => {
  const bodies = () => demo.requests().flatMap(({ body }) => (body as { post?: object })?.post ?? []);
  await signIn();
  await page.goto(feed);
  await page.getByRole('button', { name: 'Create post' }).click();
  const field = page.getByPlaceholder("What's on your mind?");
  const send = page.getByRole('button', { name: 'Post', exact: true });
  await expect(field).toBeFocused();
  await expect(send).toBeDisabled();

  // The first link counts, even if its page fails.
  const text = `Two clocks, see ${link} #clocks`;
  await field.fill(`https://gone.example or ${link}`);
  await expect(send).toBeEnabled();
  await expect(page.getByText('clocks | lantern.example')).toBeHidden();
  await field.fill(text);
  await expect(page.getByText('clocks | lantern.example')).toBeVisible();

  demo.fail({
    path: '/storage/uploads',
    delay: 1000,
    status: 400,
    body: '<Code>EntityTooLarge</Code>',
    times: 2,
  });
  await pickFiles(page, 'assets/icon.png', 'assets/icon.png');
  await expect(send).toBeDisabled();
  const alerts = page.getByRole('alertdialog').filter({ hasText: 'The file is too large.' });
  await expect(alerts).toHaveCount(2);
  await alerts.last().getByRole('button', { name: 'OK' }).click();
  await alerts.getByRole('button', { name: 'OK' }).click();
  await pickFiles(page, 'assets/icon.png');
  await expect(page.getByRole('button', { name: 'Remove' })).toHaveCount(1);
  await expect(page.getByText('clocks | lantern.example')).toBeHidden();

  demo.fail({ method: 'POST', path: '/feed/posts/v1', delay: 2000, status: 403 });
  await send.click();
  await pickFiles(page, 'gallery/clip.webm');
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(field).toHaveValue(text);
  await send.click();
  await expect(field).toBeHidden();
  await expect(page.getByText('Two clocks')).toHaveCount(1);
  const key = expect.stringMatching(/^feed\//);
  const og = expect.objectContaining({ url: link });
  expect(bodies().at(-1)).toEqual({ locationRef: 'london', media: [{ key }, { key }], og, text });

  await page.getByRole('button', { name: 'Options' }).nth(1).click();
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  await page.getByRole('button', { name: 'Remove' }).first().click();
  await page.getByRole('button', { name: 'Remove' }).first().click();
  // A typing error that is corrected at once keeps the preview.
  await field.fill(`${link}x`);
  await field.fill(text);
  await page.waitForTimeout(600);
  await expect(page.getByText('clocks | lantern.example')).toBeVisible();
  await page.getByRole('button', { name: 'Remove' }).click();
  await field.fill('Three clocks');
  await page.waitForTimeout(600);
  await field.fill(text);
  await page.waitForTimeout(600);
  // Restoring the text doesn't restore the closed preview.
  await expect(page.getByText('clocks | lantern.example')).toBeHidden();
  await field.fill('Three clocks');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(field).toBeHidden();
  await expect(page.getByText('Three clocks')).toBeVisible();
  expect(bodies().at(-1)).toMatchObject({ locationRef: 'london', media: [], text: 'Three clocks' });
  expect(bodies().at(-1)).not.toHaveProperty('og');
});

test('a comment is answered, and only what was sent leaves the composer', async ({ page, demo, signIn }) => {
  demo.store({
    posts: [makePost({ id: 'lamp', text: 'Whose lamp is this?' })],
    comments: [makeComment({ id: 'mine', postRef: 'lamp', text: 'Not mine', userRef: 'user-seoyeon' })],
  });
  await signIn();
  await page.goto(`${feed}/posts/lamp`);
  const field = page.getByPlaceholder('Add a comment...');
  const send = page.getByRole('button', { name: 'Submit' });
  await page.getByText('Reply').click();
  await expect(field).toBeFocused();
  // A Korean name has no slug.
  await expect(field).toHaveValue('@user ');
  await field.pressSequentially('is joe@user.com yours?');

  demo.fail({ method: 'POST', path: '/feed/comments/v1', status: 403 });
  await send.click();
  await expect(send).toBeEnabled();
  demo.fail({ method: 'POST', path: '/feed/comments/v1', delay: 1000 });
  await send.click();
  await field.fill('And the umbrella?');
  await expect(page.getByText('2 comments')).toBeVisible();
  await expect(field).toHaveValue('And the umbrella?');
  const comment = { postRef: 'lamp', type: 'comment', text: '@user-seoyeon is joe@user.com yours?' };
  expect(demo.requests().findLast(({ path }) => path === '/feed/comments/v1')!.body).toEqual({
    comment: { ...comment, commentRef: 'mine' },
  });
  await page.getByText('Reply').first().click();
  const readCursor = () => field.evaluate((element: HTMLTextAreaElement) => element.selectionStart);
  await expect.poll(readCursor).toBe('@user '.length);
  await field.pressSequentially('hello');
  await expect(field).toHaveValue('@user hello');
  // At its lower edge, close to "Like".
  await page.getByRole('link', { name: '김서연' }).click({ position: { x: 5, y: 14 } });
  await expect(page).toHaveURL('/suite/profile/user-seoyeon');
  await expect(page.getByRole('button', { name: 'Delete' })).toBeHidden();

  // After a failed delete it reappears in its place, and new comments stay.
  demo.fail({ method: 'DELETE', path: '/feed/comments/v1', delay: 1500, status: 403 });
  await page.goBack();
  // Screen readers find the button behind the comment.
  await page.getByLabel('Delete', { exact: true }).press('Enter');
  await expect(page.getByText('joe@user.com')).toBeHidden();
  await field.fill('Found it');
  await send.click();
  await expect(page.getByText('joe@user.com')).toBeVisible();
  await expect(page.getByText('Found it')).toBeVisible();

  // Its author deletes the comment that is being answered: the second try is no reply any more.
  await page.getByText('Reply').first().click();
  await createCaller(demo, 'seoyeon@lantern.example')('DELETE', '/feed/comments/v1/mine');
  await send.click();
  await expect(page.getByText('Not mine')).toBeHidden();
  await send.click();
  await expect(field).toHaveValue('');
});

test('likes answer at once and end as the platform has them', async ({ page, demo, signIn }) => {
  demo.store({
    posts: [
      makePost({ id: 'one', text: 'One', likedBy: ['user-ingrid'] }),
      makePost({ id: 'two', text: 'Two' }),
    ],
  });
  const sent = () => demo.requests().filter(({ path }) => path.endsWith('/likes'));
  await signIn();
  await page.goto(feed);
  // Below the pinned post, the newest first.
  const like = (text: string) =>
    page.getByRole('button', { name: 'Like', exact: true }).nth(text === 'Two' ? 1 : 2);
  await expect(page.getByText('Two', { exact: true })).toBeVisible();

  // Requests run one after the other: each refusal undoes one like.
  demo.fail({ method: 'POST', path: '/feed/posts/v1/one/likes', delay: 1000, status: 403 });
  await like('One').click();
  await expect(page.getByText('2 likes')).toBeVisible();
  await like('Two').click();
  await expect(like('One')).toHaveAttribute('aria-pressed', 'false');
  await expect(like('Two')).toHaveAttribute('aria-pressed', 'true');

  // Quick taps send one request, with the last state.
  const before = sent().length;
  await like('Two').evaluate(async (button: HTMLElement) => {
    for (let tap = 0; tap < 3; tap += 1) {
      button.click();
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  });
  await expect.poll(() => sent().slice(before)).toMatchObject([{ method: 'DELETE' }]);
  await page.reload();
  await expect(like('Two')).toHaveAttribute('aria-pressed', 'false');
  await expect(like('One')).toHaveAttribute('aria-pressed', 'false');

  // The same post on its own page, above the feed.
  const count = sent().length;
  await like('One').click();
  await expect(page.getByText('2 likes')).toBeVisible();
  await expect.poll(() => sent().length).toBe(count + 1);
  await followLink(page, `lunvara-demo:/${feed}/posts/one`);
  await page.getByPlaceholder('Add a comment...').waitFor();
  await page.getByRole('button', { name: 'Like', exact: true }).last().click();
  await expect(page.getByText('1 like', { exact: true })).toHaveCount(2);
});

test('a post is reported and deleted', async ({ page, demo, signIn }) => {
  demo.store({ posts: [makePost({ id: 'lost', text: 'Lost glove', userRef: 'user-nora' })] });
  await signIn();
  await page.goto(feed);
  // Its middle is beside the author's name.
  await page.getByRole('link', { name: /seconds? ago|now/ }).click();
  const choose = async (entry: string) => {
    await page.getByRole('button', { name: 'Options' }).last().click();
    await page.getByRole('menuitem', { name: entry }).click();
    await page.getByRole('button', { name: 'OK' }).click();
  };
  await choose('Report');
  await expect(page.getByText('Reported successfully.')).toBeVisible();

  await page.getByPlaceholder('Add a comment...').fill('Left hand');
  demo.fail({ method: 'DELETE', path: '/feed/posts/v1/lost', status: 500 });
  await choose('Delete');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByPlaceholder('Add a comment...')).toHaveValue('Left hand');
  await choose('Delete');
  await expect(page).toHaveURL(feed);
  await expect(page.getByText('Lost glove')).toHaveCount(0);
});

test('a thousand posts scroll without a jump, and only videos in view play', async ({
  page,
  demo,
  signIn,
}) => {
  test.slow();
  const clip = { url: `${demo.url}/pictures/clips/a.webm`, mime: 'video/webm', width: 160, height: 120 };
  const picture = { url: `${demo.url}/pictures/art/a.png`, mime: 'image/png', width: 720, height: 480 };
  demo.store({
    posts: Array.from({ length: 1000 }, (_, index) =>
      makePost({
        id: `post-${index}`,
        text: `Number ${index}`,
        createDate: new Date(Date.now() - index * 1000).toISOString(),
        media: [[], [clip], [picture, clip], [picture]][index % 4],
      }),
    ),
  });
  demo.fail({ path: '/pictures/art', delay: 700, times: 'always' });
  await signIn();
  await page.goto(feed);
  await page.getByText('Number 0').waitFor();
  await page.mouse.move(200, 400);
  /** Undefined while the post is not rendered. */
  const readPlace = (index: number) =>
    page
      .getByText(`Number ${index}`, { exact: true })
      .evaluateAll(([element]) => element?.getBoundingClientRect().top);
  for (const [wanted, step] of [
    [12, 900],
    [60, 900],
    [25, -900],
  ] as const) {
    let place = await readPlace(wanted);
    while (place === undefined || place < 100 || place > 500) {
      await page.mouse.wheel(0, place === undefined ? step : place - 300);
      await page.waitForTimeout(100);
      place = await readPlace(wanted);
    }
    await page.waitForTimeout(1200);
    expect(Math.abs((await readPlace(wanted))! - place)).toBeLessThan(2);
  }
  const readPlaying = () =>
    page.locator('video').evaluateAll((videos) =>
      (videos as HTMLVideoElement[])
        .filter(({ paused }) => !paused)
        .map((video) => {
          const { bottom, top } = video.getBoundingClientRect();
          return bottom > 0 && top < innerHeight ? 'in view' : 'out of view';
        }),
    );
  await expect.poll(async () => [...new Set(await readPlaying())]).toEqual(['in view']);
});

test('a feed whose end is reached while it is asked for anew goes on', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(feed);
  await page.getByText('The towpath').waitFor();
  demo.fail({ path: '/feed/posts/v1?', delay: 4000 });
  await page.reload();
  await page.getByText('The towpath').waitFor();
  await page.mouse.move(200, 400);
  while (!(await page.getByText('Eleven rules').isVisible())) await page.mouse.wheel(0, 900);
  await page.mouse.wheel(0, 900);
  await expect(page.getByText('Two clips and a picture')).toBeAttached();
});

test('visitors read a public feed and are asked to sign in for the rest', async ({ page, demo }) => {
  await page.goto(feed);
  await expect(page.getByRole('heading', { name: 'Log in required' })).toBeVisible();
  demo.store({
    organizations: [
      {
        id: 'london',
        streamVisibilityType: 'public',
        streamCommentsVisibilityType: 'public',
        streamCommentPermissionType: 'public',
      },
    ],
  });
  await page.goto(`${feed}/posts/post-london-2`);
  const signIn = page.getByLabel('Email');
  const field = page.getByPlaceholder('Add a comment...');
  await field.click();
  await signIn.waitFor();
  await page.goBack();
  // The refocused field doesn't ask again.
  await expect(signIn).toBeHidden();
  await page.getByRole('button', { name: 'Like', exact: true }).click();
  await signInByCode(page, demo);
  await expect(page.getByRole('button', { name: 'Options' })).toBeVisible();
  expect(demo.requests().filter(({ path }) => path.endsWith('/likes'))).toEqual([]);
});

test('without a connection nobody is told that there is nothing', async ({ page, demo, signIn }) => {
  await signIn();
  const countSeen = () =>
    demo.requests().filter(({ path }) => path.startsWith('/notifications/badges/v1.0/feed')).length;
  await page.goto(feed);
  await page.getByText('The towpath').waitFor();
  await expect.poll(countSeen).toBe(1);
  // Cached posts don't count as seen.
  demo.fail({ path: '/feed/posts/v1?', status: 500, times: 'always' });
  await page.reload();
  await page.getByText('The towpath').waitFor();
  await page.waitForTimeout(1500);
  expect(countSeen()).toBe(1);
  demo.fail({ path: '/feed/posts/v1/post-london-30', disconnect: true, times: 'always' });
  await page.goto(`${feed}/posts/post-london-30`);
  await expect(page.getByText('Check internet connection')).toBeVisible();
  await page.goto(`${feed}/posts/no-such-post`);
  await expect(page.getByText('The post does not exist or was deleted.')).toBeVisible();
});

test('odd posts are drawn like others, and a hostile preview opens nothing', async ({
  page,
  demo,
  log,
  signIn,
}) => {
  const post = { createDate: new Date().toISOString(), locationRef: 'london' };
  const nothing = {
    comments: null,
    likes: null,
    locale: null,
    media: null,
    og: null,
    text: null,
    user: null,
  };
  const posts = [
    { ...post, id: 'bare' },
    {
      ...post,
      ...nothing,
      id: 'null',
      media: [{ url: `${demo.url}/pictures/art/a.png`, mime: 'image/png' }],
    },
    { ...post, id: 'hostile', og: { url: 'javascript:document.title = "Mine"', title: 'Free cake' } },
    { ...post, id: 'long', text: '#tag @all https://example.com/a **b** +44 20 7946 0120 '.repeat(2000) },
    { ...post, id: 'last', text: 'The last one' },
  ];
  demo.fail({ path: '/feed/posts/v1?', times: 'always', body: { posts } });
  await signIn();
  await page.goto(feed);
  await page.getByText('Free cake').click();
  await expect.poll(() => log).toContain('A link into the phone was not opened.');
  await expect(page.getByRole('button', { name: '1/1' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Like', exact: true })).toHaveCount(posts.length);
  expect(log.filter((line) => line.startsWith('[crash]'))).toEqual([]);
});

test('what others write shows while one reads', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${feed}/posts/post-london-2`);
  await page.getByText('The towpath').waitFor();
  await waitForPushes(demo);
  demo.writeComment({ from: 'user-tomasz', postId: 'post-london-2', text: 'Which morning?' });
  await expect(page.getByText('Which morning?', { exact: true })).toBeVisible();
  const seen = '/notifications/badges/v1.0/feed/posts/post-london-2';
  await expect.poll(() => demo.requests().filter(({ path }) => path === seen).length).toBe(2);
});

async function pickFiles(page: Page, ...files: string[]) {
  const choosing = page.waitForEvent('filechooser');
  // Slow phones invite a second tap, which must not open a second picker.
  await page.getByRole('button', { name: 'Gallery' }).dblclick();
  await (await choosing).setFiles(files);
}

test('a post that is refused after its form was left brings an alert, and the next form is empty', async ({
  page,
  demo,
  signIn,
}) => {
  await signIn();
  await page.goto(feed);
  const create = page.getByRole('button', { name: 'Create post' });
  await create.click();
  const field = page.getByPlaceholder("What's on your mind?");
  await field.fill('Who has the ladder?');
  demo.fail({ method: 'POST', path: '/feed/posts/v1', delay: 1000, status: 403 });
  await page.getByRole('button', { name: 'Post', exact: true }).click();
  await page.getByRole('link', { name: 'Go back' }).last().click();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
  await create.click();
  await expect(field).toHaveValue('');
});
