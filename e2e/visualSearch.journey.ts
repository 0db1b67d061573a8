import { expect, type Page, test } from '@playwright/test';
import sharp from 'sharp';

import { address, sandboxAddress } from './builds';
import { tap } from './tap';

const results = (page: Page) => page.getByTestId('similar-product');
const names = async (page: Page) => (await results(page).allTextContents()).join();

test('visual search finds similar products, and cropping the picture changes the results', async ({ page }) => {
  await page.goto(address('kestrineCA'));
  await page.getByTestId('button-close').press('Enter');
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Dresses'));
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  await tap(page.getByLabel('Pleated Satin Dress-Product').first());
  await tap(page.getByTestId('button-select-size-pdp'));
  await tap(page.getByRole('button', { name: 'shopSimilar' }));
  await expect(results(page).first()).toContainText(/dress/i);
  const likeTheDress = await names(page);

  await tap(page.getByTestId('button-crop'));
  const cropBox = page.getByTestId('crop-box');
  // Waits until the page has stopped sliding in.
  await cropBox.click({ trial: true });
  const box = (await cropBox.boundingBox())!;
  const searched = page.waitForRequest((request) => request.url().includes('force_cats=general'));
  await page.mouse.move(box.x + 15, box.y + 15);
  await page.mouse.down();
  await page.mouse.move(box.x + 35, box.y + box.height * 0.6, { steps: 4 });
  await page.mouse.up();
  const part = JSON.parse(atob(new URL((await searched).url()).searchParams.get('crop')!));
  expect(part.y).toBeGreaterThan(0.4);
  expect(part.y2).toBeGreaterThan(part.y);
  await expect(results(page).first()).toBeVisible();
  await expect.poll(() => names(page)).not.toBe(likeTheDress);

  // The first step back only resets the cropping. The results stay open.
  await page.goBack();
  await expect.poll(() => names(page)).toBe(likeTheDress);
  const first = results(page).first();
  const name = await first.locator('[dir="auto"]').filter({ hasText: /dress/i }).first().textContent();
  await tap(first);
  await expect(page).toHaveURL(/ProductPage/);
  await expect(page.getByText(name!, { exact: true }).last()).toBeVisible();
  await page.goBack();
  await tap(page.getByTestId('button-close-similar'));
  await expect(page.getByText('Pleated Satin Dress', { exact: true }).last()).toBeVisible();
});

test('a button on the tile of a viewed product finds similar products, or shows an error', async ({ page }) => {
  await page.goto(address('tovrinCA'));
  await page.getByTestId('button-close').press('Enter');
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Jeans'));
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  const similar = page.getByRole('button', { name: 'SHOP SIMILAR' });
  await expect(similar).toHaveCount(0);
  await tap(page.locator('[aria-label$="-Product"]:visible').first());
  await expect(page).toHaveURL(/ProductPage/);
  await page.goBack();
  await tap(similar);
  await expect(results(page).first()).toContainText(/jean/i);
  await page.goBack();

  await page.route(/offers\/bb/, (route) => route.abort());
  await tap(similar);
  await expect(page.getByRole('heading', { name: 'OOPS!' })).toBeVisible();
  await tap(page.getByRole('button', { name: 'RETURN TO PREVIOUS PAGE' }));
  await expect(page.getByText(/visual search is not available/).last()).toBeVisible();
});

test('a photo from the device finds similar products, and can be replaced by another one', async ({
  page,
  request,
  context,
}) => {
  const chooseFile = async (button: string, buffer: Buffer) => {
    const chooser = page.waitForEvent('filechooser');
    await tap(page.getByRole('button', { name: button }));
    await (await chooser).setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer });
  };
  // Like a phone's camera, saves the picture lying on its side. The metadata contain the rotation and the location.
  const choosePhoto = async (button: string, product: string) => {
    const picture = await request.get(`${sandboxAddress}/pictures/products/${product}/worn.jpg`);
    const photo = sharp(await picture.body())
      .rotate(270)
      .withExif({ IFD3: { GPSLatitudeRef: 'N', GPSLatitude: '45/1 30/1 0/1' } })
      .withMetadata({ orientation: 6 });
    await chooseFile(button, await photo.toBuffer());
  };
  await page.goto(address('kestrineCA'));
  await page.getByTestId('button-close').press('Enter');
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByRole('search').getByText('KESTRINE'));
  await tap(page.getByText('Visual search'));
  await chooseFile('UPLOAD A PHOTO', Buffer.from('no picture'));
  await expect(page.getByText('Unable to upload photo')).toBeVisible();

  const search = page.waitForRequest(/payload_type=image_bin/);
  await choosePhoto('UPLOAD A PHOTO', '10114019');
  await expect(results(page).first()).toContainText('Wrap Midi Dress');
  const sent = sharp(Buffer.from((await search).postData()!.split(',')[1]!, 'base64'));
  const { width, height, exif } = await sent.metadata();
  expect(height).toBeGreaterThan(width);
  expect(exif).toBeUndefined();

  await tap(page.getByRole('button', { name: 'REPLACE IMAGE' }));
  await choosePhoto('Choose from library...', '10264022');
  await expect(results(page).first()).toContainText('Cashmere Crewneck');

  // A search that fails without a connection runs again when the connection returns.
  await context.setOffline(true);
  await tap(page.getByRole('button', { name: 'REPLACE IMAGE' }));
  await choosePhoto('Choose from library...', '10114019');
  await expect(page.getByText(/visual search is not available/)).toBeVisible();
  await context.setOffline(false);
  await expect(results(page).first()).toContainText('Wrap Midi Dress');
});
