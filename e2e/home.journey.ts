import { expect, test } from '@playwright/test';

import { address } from './builds';
import { tap } from './tap';
import { tapTwice } from './tapTwice';

test('the home screen can be scrolled and swiped, and keeps its scroll position after a product was opened', async ({
  page,
}) => {
  await page.goto(address('kestrineCA'));
  // The sign-in sheet opens only at the first launch, so launch the app twice.
  await expect(page).toHaveURL(/AuthScreen/);
  await page.goto(address('kestrineCA'));
  await expect(page.getByRole('button', { name: 'Join our Halcyra' })).toBeVisible();
  await tap(page.getByTestId('button-close'));
  await expect(page.getByText('Warm from door to door')).toBeInViewport();
  await expect(page.getByText('First in line')).toHaveCount(0);

  const search = page.getByTestId('search-bar-home');
  const tabs = page.getByRole('tab', { name: 'Shop' });
  await expect(search).toBeInViewport();
  // The app ignores taps until the invitation has closed, so wait until the tab bar can be clicked. Don't wait for a
  // button on the page instead: Playwright could scroll the page to reach the button.
  await tabs.click({ trial: true });
  const dot = page.getByTestId('home-carousel-dot-1');
  await tap(dot);
  await expect(page.getByText('An evening in satin')).toBeInViewport({ ratio: 1 });

  // Dragging to the right with a mouse must show the previous slide, without opening the link of a slide. This must also
  // work beside the dots.
  const { y } = (await dot.boundingBox())!;
  await page.mouse.move(60, y);
  await page.mouse.down();
  await page.mouse.move(210, y, { steps: 5 });
  await page.mouse.up();
  await expect(page.getByText('Warm from door to door')).toBeInViewport({ ratio: 1 });

  const home = page.getByTestId('home-scroll');
  const place = () => home.evaluate((view) => view.scrollTop);
  await home.hover();
  for (let step = 0; step < 5; step++) {
    await page.mouse.wheel(0, 140);
    await page.waitForTimeout(80);
  }
  await expect(search).not.toBeInViewport();
  await expect(tabs).toBeHidden();
  await expect(search).toBeInViewport();
  await expect(tabs).toBeVisible();

  const before = await place();
  // A double tap must open the product only once.
  await tapTwice(page.getByRole('button', { name: /Wrap Midi Dress/ }));
  await expect(home).toBeHidden();
  await expect(page.getByRole('tab', { name: 'Shop' })).toBeHidden();
  await page.goBack();
  await expect(page.getByRole('button', { name: /Wrap Midi Dress/ })).toBeInViewport();
  expect(await place()).toBe(before);

  await page.getByRole('button', { name: /Wrap Midi Dress/ }).hover();
  await page.mouse.wheel(3000, 0);
  await expect(page.getByTestId(/^home-product-/).nth(7)).toBeInViewport();
});
