import type { Page } from '@playwright/test';

import { makeSupportTicket, makeTicketActivity } from '../demo/world/support.ts';
import { expect, followLink, signInByCode, test, waitForPushes } from './app.ts';

const support = '/suite/organizations/london/support';
const tomasz = 'tomasz@lantern.example';

test('a ticket is opened with a picture, answered and solved', async ({ page, demo, signIn }) => {
  const sent = (path: string) => demo.requests().filter((request) => request.path === path);
  await signIn();
  await page.goto(support);
  await page.getByRole('button', { name: 'Create ticket' }).click();
  const submit = page.getByRole('button', { name: 'Submit' });
  const words = page.getByPlaceholder('How can we help?');
  await submit.click();
  await expect(page.getByText('Select a Type.')).toBeVisible();
  await expect(page.getByText('Please describe how can we help.')).toBeVisible();
  await expect(submit).toBeDisabled();
  await expect(words).not.toBeFocused();
  await page.goBack();
  await page.getByRole('button', { name: 'Create ticket' }).click();
  await chooseType(page, 'Internet');
  await submit.click();
  await expect(words).toBeFocused();
  await words.fill(' The cable by the stairs is loose. ');
  demo.fail({ method: 'POST', path: '/support/tickets/v1', status: 403 });
  await submit.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await submit.click();
  await expect(page.getByText('Thank you for your submission!')).toBeVisible();
  expect(sent('/support/tickets/v1').at(-1)!.body).toEqual({
    ticket: {
      locationRef: 'london',
      text: ' The cable by the stairs is loose. ',
      type: 'internet',
      userRefRequester: 'user-nora',
    },
  });

  await page.getByText('The cable by the stairs').click();
  await expect(page.getByText('created this ticket')).toBeVisible();
  const ticketId = new URL(page.url()).pathname.split('/').at(-1)!;
  const field = page.getByPlaceholder('Add a comment...');
  await field.fill('It hangs over the third step');
  demo.fail({ path: '/storage/uploads', status: 400, body: '<Code>EntityTooLarge</Code>' });
  await attach(page, 'Gallery', 'assets/icon.png');
  await page.getByRole('alertdialog').getByText('The file is too large.').waitFor();
  await page.getByRole('button', { name: 'OK' }).click();
  await attach(page, 'Gallery', 'assets/icon.png');
  await expect(page.getByRole('button', { name: 'icon.png' })).toBeVisible();
  await attach(page, 'Document', 'package.json');
  await expect(page.getByText('package.json')).toBeVisible();
  await expect(field).toHaveValue('It hangs over the third step');
  const described = sent('/support/v1.0/tickets/attachments/upload_url').map(({ body }) => body);
  expect(described.slice(1)).toEqual([
    {
      attachment: {
        height: 1024,
        name: 'icon.png',
        size: expect.any(Number),
        type: 'image/png',
        width: 1024,
      },
    },
    { attachment: { name: 'package.json', size: expect.any(Number), type: 'application/json' } },
  ]);

  // An answer shows with its push. The ticket was marked as seen when it opened, and is again.
  const seen = () => sent(`/notifications/badges/v1.0/support/tickets/${ticketId}`).length;
  expect(seen()).toBe(1);
  await waitForPushes(demo);
  demo.answerTicket({ by: tomasz, ticketId, text: 'Which side of the stairs?' });
  await expect(page.getByText('Which side of the stairs?', { exact: true })).toBeVisible();
  await expect.poll(seen).toBe(2);

  const send = page.getByRole('button', { name: 'Submit' });
  demo.fail({ method: 'POST', path: '/support/tickets/v1/comment', status: 403 });
  await send.click();
  await expect(send).toBeEnabled();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  // Whoever has left the ticket by then gets an alert, and finds an empty field on return.
  demo.fail({ method: 'POST', path: '/support/tickets/v1/comment', status: 403, delay: 1000 });
  await send.click();
  await page.goBack();
  await page.getByRole('alertdialog', { name: 'Error' }).getByRole('button').click();
  await page.getByText('The cable by the stairs').click();
  await expect(field).toHaveValue('');
  await field.fill('It hangs over the third step');
  demo.fail({ method: 'POST', path: '/support/tickets/v1/comment', delay: 1000 });
  await send.click();
  await field.fill('On the left');
  await expect(page.getByText('It hangs over the third step')).toBeVisible();
  await expect(field).toHaveValue('On the left');

  demo.assignTicket({ by: tomasz, ticketId, to: tomasz });
  demo.setTicketStatus({ ticketId, status: 'solved' });
  await expect(page.getByText('Status was changed to Solved')).toBeVisible();
  await expect(page.getByText('assigned Tomasz Zieliński to this ticket')).toBeVisible();
  const listed = sent('/support/tickets/v1').length;
  await page.goBack();
  await expect(page.getByRole('button', { name: /The cable by the stairs.*Solved/ })).toBeVisible();
  expect(sent('/support/tickets/v1').length).toBe(listed);
});

test('only own comments are deleted, each once', async ({ page, demo, signIn }) => {
  demo.store({
    supportTickets: [makeSupportTicket({ id: 'kettle' })],
    ticketActivities: [
      makeTicketActivity({ id: 'mine', ticketRef: 'kettle', text: 'It whistles', userRef: 'user-nora' }),
      makeTicketActivity({ id: 'theirs', ticketRef: 'kettle', text: 'A tune?' }),
    ],
  });
  await signIn();
  await page.goto(`${support}/kettle`);
  const remove = page.getByRole('button', { name: 'Delete' });
  await expect(page.getByText('A tune?')).toBeVisible();
  await expect(remove).toHaveCount(1);
  const press = (times: number) =>
    remove.evaluate((button: HTMLElement, count) => {
      for (let tap = 0; tap < count; tap += 1) button.click();
    }, times);
  const comment = { method: 'DELETE', path: '/support/tickets/v1/comment/mine' };
  demo.fail({ ...comment, status: 403 });
  await press(1);
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('It whistles')).toBeVisible();
  demo.fail({ ...comment, delay: 1500 });
  await press(2);
  await expect(page.getByText('It whistles')).toBeHidden();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  expect(demo.requests().filter(({ method }) => method === 'DELETE')).toMatchObject([
    { ...comment, body: { activityId: 'mine' } },
    comment,
  ]);
});

test('the staff see all tickets, or those that a link asks for', async ({ page, signIn }) => {
  await signIn(tomasz);
  await page.goto(support);
  const rows = page.getByRole('button', { name: /^#\d/ });
  // Finished tickets come last, on later pages.
  await expect(rows.first()).not.toContainText(/Solved|Closed/);
  await page.mouse.move(200, 600);
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(rows.last()).toContainText(/Solved|Closed/, { timeout: 100 });
  }).toPass();
  await page.goto(`${support}?statuses=closed&types=printing`);
  await expect(rows).toHaveText([/printer on the ground floor/]);
  await rows.click();
  await expect(page.getByText('Deleted user')).toBeVisible();
  await expect(page.getByPlaceholder('Add a comment...')).toBeHidden();
});

test('a visitor of a public support page signs in to write, and then has the list', async ({
  page,
  demo,
}) => {
  await page.goto('/suite/organizations/seoul/support/support-1');
  await expect(page.getByRole('heading', { name: 'Log in required' })).toBeVisible();
  await page.goto('/suite/organizations/seoul/support');
  await expect(page.getByText('Create a ticket if you want to report')).toBeVisible();
  await page.getByRole('button', { name: 'Create ticket' }).click();
  await signInByCode(page, demo);
  await page.getByPlaceholder('How can we help?').fill('Is there ink?');
  await chooseType(page, 'Other');
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByRole('button', { name: /Is there ink/ })).toHaveCount(1);
});

test('offline, no ticket looks lost or unanswered', async ({ page, demo, signIn }) => {
  await signIn();
  demo.fail({ path: '/support/tickets/v1/support-london-2', disconnect: true, times: 'always' });
  await page.goto(`${support}/support-london-2`);
  await expect(page.getByText('Check internet connection')).toBeVisible();

  await page.goto(support);
  await page.getByText('The canal windows').waitFor();
  demo.setOnline({ online: false });
  await page.getByText('The canal windows').click();
  await expect(page.getByRole('heading', { name: /^#\d+ Ticket/ })).toBeVisible();
  await expect(page.getByText('Check the internet and try again.').last()).toBeVisible();
  // The refetched history has the new comment, too: it must show once.
  demo.setOnline({ online: true });
  await page.getByPlaceholder('Add a comment...').fill('And a draught');
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('This is the one that moves.')).toBeVisible();
  await expect(page.getByText('And a draught')).toHaveCount(1);

  // An id from a link leads to no other request.
  await followLink(page, `lunvara-demo:/${support}/..%2F..%2F..%2Ffeed%2Fposts%2Fv1%2Fpost-london-1%2Flikes`);
  await expect(page.getByText('This ticket may not exist.')).toBeVisible();
  expect(demo.requests().filter(({ path }) => path.endsWith('/likes'))).toEqual([]);
});

async function chooseType(page: Page, type: string) {
  await page.getByRole('combobox', { name: /^Type/ }).click();
  await page.getByRole('menuitem', { name: type }).click();
}

async function attach(page: Page, source: string, file: string) {
  await page.getByRole('button', { name: 'Attach from...' }).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: source }).click();
  await (await choosing).setFiles(file);
}
