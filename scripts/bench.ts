import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';

import { type Browser, type CDPSession, chromium, type Page } from '@playwright/test';
import { getConfig } from 'expo/config';

import { closeInvitation } from '../e2e/closeInvitation';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { buildPlainAndroid, buildWeb } from './buildWeb';
import { findChromium } from './chromium';
import { type AppOnPhone, bundleIn, startOnPhone } from './phone/start';
import { serveApp, type ServeOptions } from './serveApp';

/*
 * Compares the app's performance with that of an empty app, built with the same tools in the same run. Only the
 * comparison is meaningful, since absolute values depend on the machine.
 */

const STARTS = 7;
const SLOW_STARTS = 3;
const PHONE_STARTS = 5;
const SLOW_ANSWER_MS = 100;
const PRODUCTS_TO_SCROLL = 300;
const PRODUCTS_TO_OPEN = 30;
/** Opening the first products loads code and fills caches, so the memory is first measured after this many products. */
const WARM_UP = 10;
const PRODUCTS_TO_ADD = 5;
const FRAME_MS = 1000 / 60;
/** Time limit for the measurements. It excludes the builds, whose duration depends on caches. */
const TIME_LIMIT_MS = 140_000;

const VIEW = { viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'en-CA' };

type StorageState = Awaited<ReturnType<ReturnType<Page['context']>['storageState']>>;

interface Subject {
  url: string;
  serve: ServeOptions;
  /** Selector of an element that is visible when the first screen has been drawn. */
  firstView: string;
  storageState?: StorageState;
}

interface Frames {
  gestures: number;
  dropped: number;
  longest: number;
}

const median = (values: readonly number[]) => [...values].sort((one, other) => one - other)[values.length >> 1] ?? NaN;

async function open({ url, storageState }: Subject, browser: Browser, prepare?: (page: Page) => void) {
  const context = await browser.newContext({ ...VIEW, storageState });
  // tsx inserts calls of `__name` into functions. The page runs some of these functions, so define `__name` there.
  await context.addInitScript('globalThis.__name = (value) => value');
  const page = await context.newPage();
  page.setDefaultTimeout(10_000);
  prepare?.(page);
  await page.goto(url);
  return { context, page };
}

async function inPage<Result>(subject: Subject, browser: Browser, work: (page: Page) => Promise<Result>) {
  const { context, page } = await open(subject, browser);
  const result = await work(page);
  await context.close();
  return result;
}

interface Start {
  /** Milliseconds from opening to the first view. */
  total: number;
  /** The part of `total` spent waiting for responses. */
  waited: number;
}

/**
 * Runs in a page before the app. Restores the local storage of an earlier visit. When the first view appears, sets the
 * page's title to the elapsed time.
 */
function watchStart(firstView: string, answersFrom: string, stored: Record<string, string>) {
  Object.entries(stored).forEach(([name, value]) => localStorage.setItem(name, value));
  const look = () => {
    if (!document.querySelector(firstView) || document.getElementById('splash')) return requestAnimationFrame(look);
    const total = performance.now();
    let [waited, until] = [0, 0];
    for (const { name, startTime, responseEnd } of performance.getEntriesByType(
      'resource',
    ) as PerformanceResourceTiming[]) {
      if (!name.startsWith(answersFrom) || startTime > total) continue;
      const end = Math.min(responseEnd || total, total);
      waited += Math.max(0, end - Math.max(startTime, until));
      until = Math.max(until, end);
    }
    const title = `start ${JSON.stringify({ total, waited })}`;
    return setInterval(() => (document.title = title), 20);
  };
  requestAnimationFrame(look);
}

/**
 * Measures a start with an empty cache. Reads the result from the page's title, since attaching Playwright to the page
 * would slow down large scripts.
 */
async function measureStart(url: string, client: CDPSession): Promise<Start> {
  const { browserContextId } = await client.send('Target.createBrowserContext');
  const { targetId } = await client.send('Target.createTarget', { url, browserContextId });
  for (;;) {
    await sleep(50);
    const { targetInfos } = await client.send('Target.getTargets');
    const title = targetInfos.find((target) => target.targetId === targetId)?.title ?? '';
    if (!title.startsWith('start ')) continue;
    await client.send('Target.disposeBrowserContext', { browserContextId });
    return JSON.parse(title.slice(6)) as Start;
  }
}

/** Returns the median of several starts for each app. */
async function measureStarts(subjects: readonly Subject[], browser: Browser, answersFrom: string, runs: number) {
  const client = await browser.newBrowserCDPSession();
  const servers = await Promise.all(
    subjects.map(({ serve, firstView, storageState }) => {
      const stored = storageState?.origins.flatMap(({ localStorage }) => localStorage) ?? [];
      const values = Object.fromEntries(stored.map(({ name, value }) => [name, value]));
      const watch = [firstView, answersFrom, values].map((value) => JSON.stringify(value)).join();
      return serveApp({ ...serve, script: `globalThis.__name = (value) => value; (${watchStart})(${watch})` });
    }),
  );
  const starts = subjects.map((): Start[] => []);
  // Alternate between the apps, so that other load on the machine affects all of them equally.
  for (let run = 0; run < runs; run++) {
    for (const [index, { url }] of servers.entries()) starts[index]!.push(await measureStart(url, client));
  }
  await Promise.all(servers.map((server) => server.close()));
  return starts.map((list) => ({
    total: median(list.map(({ total }) => total)),
    waited: median(list.map(({ waited }) => waited)),
  }));
}

/** Starts the app and counts the requests that it sends, by type. */
async function countRequests(subject: Subject, browser: Browser) {
  const counts = { files: 0, answers: 0, pictures: 0 };
  let last = Date.now();
  const { context, page } = await open(subject, browser, (fresh) =>
    fresh.on('request', (request) => {
      last = Date.now();
      if (request.url().startsWith(subject.url)) counts.files += 1;
      else if (request.resourceType() === 'image') counts.pictures += 1;
      else counts.answers += 1;
    }),
  );
  await page.locator(subject.firstView).first().waitFor();
  while (Date.now() - last < 700) await page.waitForTimeout(100);
  await context.close();
  return counts;
}

/** Scrolls a view with the mouse wheel until `goOn` returns "stop", and measures the frames meanwhile. */
async function scroll(page: Page, goOn: () => Promise<'down' | 'up' | 'stop'>): Promise<Frames> {
  await page.waitForTimeout(1000);
  await page.mouse.move(195, 500);
  await page.evaluate(() => {
    const frames: number[] = [];
    const watch = (now: number) => {
      frames.push(now);
      if (frames.length) requestAnimationFrame(watch);
    };
    Object.assign(window, { frames });
    requestAnimationFrame(watch);
  });
  const client = await page.context().newCDPSession(page);
  let gestures = 0;
  for (let way = await goOn(); way !== 'stop'; way = await goOn()) {
    gestures += 1;
    await client.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 500,
      yDistance: way === 'down' ? -3000 : 3000,
      speed: 6000,
      gestureSourceType: 'mouse',
    });
  }
  const times = await page.evaluate(() => (window as unknown as { frames: number[] }).frames);
  const lengths = times.slice(1).map((time, index) => time - times[index]!);
  return {
    gestures,
    dropped: lengths.reduce((sum, length) => sum + Math.max(0, Math.round(length / FRAME_MS) - 1), 0),
    longest: Math.max(...lengths),
  };
}

const LIST = '[data-testid=product-list]';
const TILE = '[data-testid^=list-item-product-pdp-]';
const tileOf = (index: number) => `[data-testid="list-item-product-pdp-${index}"]`;

async function openLargestList(page: Page) {
  await page.locator('[data-testid=home-carousel]').waitFor();
  await page.evaluate(() => (window as unknown as ShopWindow).shopTest.openLink('kestrine://category/kst_clothing'));
  await page.locator(TILE).first().waitFor();
}
interface ShopWindow {
  shopTest: { openLink(url: string): void };
}

/** Scrolls down the largest list and back up until `PRODUCTS_TO_SCROLL` products have passed. */
async function scrollThroughProducts(page: Page): Promise<Frames & { products: number }> {
  let [way, place, products]: ['down' | 'up', number, number] = ['down', 0, 0];
  const frames = await scroll(page, async () => {
    const now = await page.evaluate(
      ([list, tile]) => {
        const view = document.querySelector(list)!;
        const { bottom } = view.getBoundingClientRect();
        const shown = [...view.querySelectorAll(tile)].filter((one) => one.getBoundingClientRect().top < bottom);
        return {
          place: Math.max(...shown.map((one) => Number(one.getAttribute('data-testid')!.split('-').pop()))),
          isAtTop: view.scrollTop <= 0,
          isAtEnd: view.scrollTop + view.clientHeight >= view.scrollHeight - 1,
        };
      },
      [LIST, TILE] as const,
    );
    products += Math.abs(now.place - place);
    if (now.isAtEnd && now.place === place) way = 'up';
    else if (now.isAtTop) way = 'down';
    place = now.place;
    return products < PRODUCTS_TO_SCROLL ? way : 'stop';
  });
  return { ...frames, products };
}

/** Heap size in bytes after garbage collection. */
async function memoryInUse(page: Page): Promise<number> {
  const client = await page.context().newCDPSession(page);
  await page.waitForTimeout(500);
  for (let round = 0; round < 3; round++) await client.send('HeapProfiler.collectGarbage');
  const { usedSize } = await client.send('Runtime.getHeapUsage');
  await client.detach();
  return usedSize;
}

/**
 * Opens and closes one product after the other, and measures the memory after the first few and at the end. Starts with
 * the last of these products, so that the list has loaded all of them before the first measurement.
 */
async function visitProducts(page: Page, visit: (index: number) => Promise<void>) {
  const visits = async (from: number, to: number) => {
    for (let index = from - 1; index >= to; index--) await visit(index);
    return memoryInUse(page);
  };
  const warm = PRODUCTS_TO_OPEN - WARM_UP;
  return { before: await visits(PRODUCTS_TO_OPEN, warm), after: await visits(warm, 0) };
}

/** Checks the page in every frame. Playwright's locators check less often, which would slow down the benchmark. */
const waitForProductPage = (page: Page, isOpen: boolean) =>
  page.waitForFunction((wanted) => !!document.querySelector('[data-testid=header-button-bag-pdp]') === wanted, isOpen);

async function visitProduct(page: Page, index: number) {
  await page.locator(tileOf(index)).click({ position: { x: 90, y: 150 } });
  await waitForProductPage(page, true);
  await page.waitForTimeout(250);
  await page.goBack();
  await waitForProductPage(page, false);
}

const ADD_BUTTON = '[data-testid=button-add-to-bag-or-notify-me-pdp]';

/**
 * Measures the time from the tap on "add to bag" until the button confirms it, and the part spent waiting for the
 * shop's response. Each run adds a different product, since adding the same product again would need two requests.
 */
async function measureAdding(page: Page, products: readonly string[]): Promise<Start> {
  await closeInvitation(page);
  await page.getByLabel('Header bag button').locator('visible=true').click();
  await page.getByTestId('input-email-sign-in-form').fill('tier1@example.com');
  await page.getByTestId('input-password-sign-in-form').fill('Sandbox1!');
  await page.keyboard.press('Enter');
  await page.waitForURL(/HomeScreen/);
  const runs: Start[] = [];
  for (const product of products) {
    await page.evaluate(
      (id) => (window as unknown as ShopWindow).shopTest.openLink(`kestrine://product/${id}`),
      product,
    );
    await page.getByTestId('button-select-size-pdp').locator('visible=true').click();
    await page.locator('[data-testid^=list-item-size-pdp-][data-testid$="-available"]:visible').first().click();
    await page.locator(ADD_BUTTON).waitFor();
    const outcome = page.evaluate(
      (selector) =>
        new Promise<Start>((resolve) => {
          const caption = () => document.querySelector(selector)?.getAttribute('aria-label');
          const before = caption();
          // The browser records only 250 requests. Make room for the one that is measured here.
          performance.clearResourceTimings();
          const look = (tap: number) => {
            if (caption() === before) return requestAnimationFrame(() => look(tap));
            const answer = performance.getEntriesByType('resource').find(({ name }) => /\/items(\?|$)/.test(name));
            return resolve({ total: performance.now() - tap, waited: answer?.duration ?? NaN });
          };
          document.querySelector(selector)!.addEventListener('click', ({ timeStamp }) => look(timeStamp), {
            capture: true,
            once: true,
          });
        }),
      ADD_BUTTON,
    );
    await page.locator(ADD_BUTTON).click();
    runs.push(await outcome);
    await page.goBack();
    await waitForProductPage(page, false);
  }
  return { total: median(runs.map(({ total }) => total)), waited: median(runs.map(({ waited }) => waited)) };
}

async function visitEmptyScreen(page: Page) {
  await page.getByText('Nothing to see').last().click();
  await page.waitForTimeout(250);
  await page.getByText('Return').last().click();
  await page.waitForTimeout(250);
}

/** Returns the size in bytes of the scripts that load with the page, and of those that load later. */
function sizeOfScript(dir: string) {
  const folder = join(dir, '_expo/static/js/web');
  const page = readFileSync(join(dir, 'index.html'), 'utf8');
  const size = { raw: 0, packed: 0, later: 0 };
  for (const name of readdirSync(folder).filter((file) => file.endsWith('.js'))) {
    const file = readFileSync(join(folder, name));
    if (page.includes(name)) {
      size.raw += file.length;
      size.packed += gzipSync(file).length;
    } else {
      size.later += file.length;
    }
  }
  return size;
}

/**
 * Opens the app for the first time, so that the sign-in screen and the notice in product lists don't appear in later
 * visits. Returns the stored data.
 */
async function becomeRegular(app: Subject, browser: Browser): Promise<StorageState> {
  const storageState = await inPage(app, browser, async (page) => {
    await page.waitForURL(/AuthScreen/);
    return page.context().storageState();
  });
  return inPage({ ...app, storageState }, browser, async (page) => {
    await openLargestList(page);
    await page.waitForTimeout(500);
    return page.context().storageState();
  });
}

const EMPTY_APP = join(__dirname, 'emptyApp');

function onPhone(dir: string, content: string, projectDir: string): AppOnPhone {
  const { exp: appConfig } = getConfig(projectDir, { isPublicConfig: true, skipSDKVersionRequirement: true });
  return { bundle: bundleIn(dir), content, appConfig };
}

/** Measures the first start of the phones' bundles in Node.js, with simulated native modules. */
async function measurePhoneStarts(apps: readonly AppOnPhone[]): Promise<number[]> {
  const starts = apps.map((): number[] => []);
  for (let run = 0; run < PHONE_STARTS; run++) {
    for (const [index, app] of apps.entries()) starts[index]!.push((await startOnPhone(app)).content);
  }
  return starts.map(median);
}

const ms = (value: number) => `${Math.round(value)} ms`;
const kB = (value: number) => `${Math.round(value / 1000)} kB`;

function print(rows: readonly (readonly string[])[]) {
  const widths = [0, 1, 2].map((column) => Math.max(...rows.map((row) => row[column]!.length)));
  for (const [name, ...values] of rows) {
    console.log(
      [name!.padEnd(widths[0]!), ...values.map((value, index) => value.padStart(widths[index + 1]!))].join('  '),
    );
  }
}

/** Shown after a timeout. */
let currentMeasurement = '';

/** Adds results to `rows` during the measurements, so that some are printed even after a timeout. */
async function measure(rows: string[][], browser: Browser, sandbox: Sandbox, app: Subject, empty: Subject) {
  currentMeasurement = 'first visit';
  app.storageState = await becomeRegular(app, browser);
  const both = [app, empty];

  currentMeasurement = 'start';
  const [start, emptyStart] = await measureStarts(both, browser, sandbox.url, STARTS);
  rows.push(['Opening to first panel', ms(start!.total), ms(emptyStart!.total)]);
  rows.push(['  of that, waiting for responses', ms(start!.waited), ms(emptyStart!.waited)]);
  currentMeasurement = 'start with slow responses';
  sandbox.settings.delayMs = SLOW_ANSWER_MS;
  const [slow, emptySlow] = await measureStarts(both, browser, sandbox.url, SLOW_STARTS);
  sandbox.settings.delayMs = 0;
  rows.push([`  when each response takes ${SLOW_ANSWER_MS} ms`, ms(slow!.total), ms(emptySlow!.total)]);

  currentMeasurement = 'number of requests';
  const [requests, emptyRequests] = [await countRequests(app, browser), await countRequests(empty, browser)];
  const total = ({ files, answers, pictures }: typeof requests) => String(files + answers + pictures);
  rows.push(['Requests from start to full home', total(requests), total(emptyRequests)]);
  for (const kind of ['files', 'answers', 'pictures'] as const) {
    rows.push([`  ${kind}`, String(requests[kind]), String(emptyRequests[kind])]);
  }

  const [size, emptySize] = [sizeOfScript(app.serve.dir), sizeOfScript(empty.serve.dir)];
  rows.push(
    ['Script at the start', kB(size.raw), kB(emptySize.raw)],
    ['  compressed', kB(size.packed), kB(emptySize.packed)],
    ['  loaded later', kB(size.later), kB(emptySize.later)],
  );

  currentMeasurement = 'memory';
  // Turn off JIT compilation. The compiled code grows over time, which would look like a memory leak.
  const plainBrowser = await launch('--js-flags=--no-opt --no-maglev --no-sparkplug');
  const [visits, emptyVisits] = await Promise.all([
    inPage(app, plainBrowser, async (page) => {
      await openLargestList(page);
      await page.mouse.move(195, 500);
      while (!(await page.locator(tileOf(PRODUCTS_TO_OPEN - 1)).isVisible())) await page.mouse.wheel(0, 400);
      return visitProducts(page, (index) => visitProduct(page, index));
    }),
    inPage(empty, plainBrowser, (page) => visitProducts(page, () => visitEmptyScreen(page))),
  ]);
  await plainBrowser.close();
  currentMeasurement = 'scrolling';
  const frames = await inPage(app, browser, async (page) => {
    await openLargestList(page);
    return scrollThroughProducts(page);
  });
  const emptyFrames = await inPage(empty, browser, async (page) => {
    await page.locator(empty.firstView).waitFor();
    let gestures = frames.gestures;
    return scroll(page, async () => (gestures-- > 0 ? 'down' : 'stop'));
  });
  currentMeasurement = 'adding to the bag';
  const inStock = sandbox.world.catalogue.products
    .filter(({ id, variants }) => id.startsWith('10') && variants[0]!.stock > 0)
    .map(({ id }) => id);
  const adding = await inPage(app, browser, (page) => measureAdding(page, inStock.slice(0, PRODUCTS_TO_ADD)));
  rows.push(['Tap on "add to bag" until confirmation', ms(adding.total), '']);
  rows.push(['  of that, waiting for the response', ms(adding.waited), '']);
  rows.push(
    [`Dropped frames while ${frames.products} products scroll by`, String(frames.dropped), String(emptyFrames.dropped)],
    ['  longest frame', ms(frames.longest), ms(emptyFrames.longest)],
  );
  rows.push(
    [`Memory after ${WARM_UP} products opened and left`, kB(visits.before), kB(emptyVisits.before)],
    [`  after ${PRODUCTS_TO_OPEN}`, kB(visits.after), kB(emptyVisits.after)],
  );
}

const launch = (...args: string[]) =>
  chromium.launch({
    executablePath: findChromium(),
    // Use the narrowest window that the browser allows, and a screen of the same size. On a wide screen, the app would
    // run in an iframe, where the benchmark can't find it.
    args: [
      '--window-size=500,931',
      '--screen-info={500x931}',
      '--disable-gpu',
      '--disable-background-networking',
      '--disable-sync',
      ...args,
    ],
  });

async function main() {
  const dir = buildWeb('dist/bench/app');
  const emptyDir = buildWeb('dist/bench/empty', { projectDir: EMPTY_APP });
  const phoneDirs = [buildPlainAndroid('dist/bench/phone'), buildPlainAndroid('dist/bench/emptyPhone', EMPTY_APP)];
  const rows = [['', 'app', 'empty app']];
  setTimeout(() => {
    print(rows);
    console.error(`The benchmark was stopped at its time limit. Current measurement: ${currentMeasurement}.`);
    process.exit(1);
  }, TIME_LIMIT_MS).unref();

  const sandbox = await startSandbox({ quiet: true });
  const settings = { SANDBOX_PORT: String(sandbox.port) };
  Object.assign(process.env, settings);
  const serve = { dir, port: 0, brand: 'kestrine', country: 'ca', settings };
  const serveEmpty = { dir: emptyDir, port: 0 };
  const app = await serveApp(serve);
  const empty = await serveApp(serveEmpty);
  const browser = await launch();
  try {
    await measure(
      rows,
      browser,
      sandbox,
      { url: app.url, serve, firstView: '[data-testid=home-carousel]' },
      { url: empty.url, serve: serveEmpty, firstView: '[data-testid=empty-screen]' },
    );
    currentMeasurement = "start of the phones' script";
    const [phone, emptyPhone] = await measurePhoneStarts([
      onPhone(phoneDirs[0]!, 'home-carousel', process.cwd()),
      onPhone(phoneDirs[1]!, 'empty-screen', EMPTY_APP),
    ]);
    rows.push(["First start of the phones' script to first panel", ms(phone!), ms(emptyPhone!)]);
    print(rows);
  } finally {
    await browser.close();
    await Promise.all([app.close(), empty.close(), sandbox.close()]);
  }
}

main().catch((error: unknown) => {
  console.error(error);
  process.exit(1);
});
