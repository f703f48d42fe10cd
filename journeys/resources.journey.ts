import { expect, test } from './app.ts';
import { getDayParameter, getNextTuesday, readQuote } from './bookings.ts';

const london = '/suite/organizations/london';
const date = getDayParameter(getNextTuesday());

test('equipment is chosen and booked by quantity', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${london}/equipment?date=${date}&quantity=2`);
  await expect(page.getByRole('link', { name: 'Folding chairs' })).toContainText('40 available');
  // There is only one.
  await expect(page.getByRole('link', { name: 'Loudspeaker' })).toHaveCount(0);
  await page.getByRole('link', { name: 'Folding chairs' }).click();
  await page.getByRole('button', { name: 'Quantity +1' }).click();
  await expect(page).toHaveURL(`${london}/equipment/equipment-folding-chairs?date=${date}&quantity=3`);
  await page.getByRole('button', { name: '7:30 PM' }).click();
  await expect.poll(() => readQuote(demo)).toEqual([`${date} 19:30`, '3']);
});

test('a parking space is booked one by one, whatever the link says', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${london}/parking/parking-towpath-yard?date=${date}&seats=4`);
  await expect(page.getByText('3 out of 5 parking spaces available.')).toBeVisible();
  await page.getByRole('button', { name: '7:30 PM' }).click();
  await expect.poll(() => readQuote(demo)).toEqual([`${date} 19:30`, '1']);

  // Somebody is faster.
  const [startDate, endDate] = ['00:00', '23:59'].map((time) => `${date}T${time}:00.000Z`);
  const resourceRef = 'parking-towpath-yard';
  demo.book({ by: 'ingrid@lantern.example', resourceRef, startDate, endDate, quantity: 5 });
  await page.getByRole('button', { name: /^Book for/ }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await page.getByRole('link', { name: 'Go back' }).click();
  await expect(page.getByText('Fully occupied.')).toBeVisible();
});

test('who rents a place books it; the others rent one, or ask', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${london}/offices?date=${date}`);
  const offices = page.getByRole('link').filter({ visible: true });
  // Offices that others rent entirely are hidden.
  await expect(offices.getByText("Tuner's Office")).toBeVisible();
  await expect(page.getByText('Damper')).toHaveCount(0);
  await page.getByRole('link', { name: "Tuner's Office" }).click();
  await page.getByRole('button', { name: 'Seats +1' }).click();
  await page.getByRole('button', { name: 'Book', exact: true }).click();
  // The whole day.
  await expect.poll(() => readQuote(demo)).toEqual([`${date} 07:00`, '2']);

  await page.goto(`${london}/offices/office-hammer?date=${date}`);
  await page.getByRole('button', { name: 'Subscribe' }).click();
  await page.getByRole('button', { name: /^Subscribe for/ }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('button', { name: 'Book', exact: true })).toBeEnabled();
  await page.goto(`${london}/desks/desk-27?date=${date}`);
  await expect(page.getByRole('button', { name: 'Book or subscribe' })).toBeVisible();
  await page.goto(`${london}/offices/office-bridge?date=${date}`);
  await expect(page.getByRole('button', { name: 'Contact' })).toBeEnabled();
});

test('a card tells more about its resource, and the list who has booked', async ({ page, demo, signIn }) => {
  await signIn();
  await page.goto(`${london}/parking?date=${date}`);
  await page.getByRole('link', { name: 'Towpath yard' }).getByRole('button').click();
  await expect(page.getByText('Parking space quantity')).toBeVisible();
  await expect(page.getByText('12 hours')).toBeVisible();
  await page.goBack();

  demo.fail({ path: '/room_bookings/v1.3', status: 500, times: 'always' });
  await page.goto(`${london}/equipment?date=${date}&view=bookings`);
  await expect(page.getByText("Couldn't show bookings.")).toBeVisible();
});
