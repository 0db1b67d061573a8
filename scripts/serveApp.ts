import { createReadStream, existsSync, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { parseArgs } from 'node:util';
import { gzipSync } from 'node:zlib';

import { buildSettings } from '../config/build.settings';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.css': 'text/css',
  '.png': 'image/png',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.ico': 'image/x-icon',
};

export interface ServeOptions {
  dir: string;
  /** 0 takes any free port. */
  port: number;
  brand?: string;
  country?: string;
  /** Settings that differ from those of the build. */
  settings?: Record<string, string>;
  /** Runs in the page before the app does. */
  script?: string;
}

/** Serves the bundled app as one of its four builds. */
export async function serveApp({ dir, port, brand, country, settings, script = '' }: ServeOptions) {
  const build = { ...buildSettings({ ...process.env, BRAND: brand, COUNTRY: country }), ...settings };
  const before = `window.__BUILD_SETTINGS__=${JSON.stringify(build)};${script}`.replaceAll('</', '<\\/');
  // Read each time: a new bundle in the same folder has a new name.
  const page = () =>
    readFileSync(join(dir, 'index.html'), 'utf8').replace('<head>', () => `<head><script>${before}</script>`);

  // Compressed once, as on a real host: compressing per request would take longer than the transfer.
  const packed = new Map<string, Buffer>();
  const zipped = (file: string) => {
    const body = packed.get(file) ?? gzipSync(readFileSync(file));
    packed.set(file, body);
    return body;
  };

  const server = createServer((request, response) => {
    const path = normalize(decodeURIComponent(new URL(request.url ?? '/', 'http://app').pathname));
    const file = join(dir, path);
    if (path === '/' || path === '/index.html' || !existsSync(file) || !statSync(file).isFile()) {
      // Any other address is one of the app's own: the app finds its screen.
      if (extname(path) && path !== '/index.html') return response.writeHead(404).end();
      return response.writeHead(200, { 'content-type': TYPES['.html'] }).end(page());
    }
    const type = TYPES[extname(file)] ?? 'application/octet-stream';
    const zip = /text|json/.test(type) && /gzip/.test(String(request.headers['accept-encoding']));
    response.writeHead(200, {
      'content-type': type,
      'cache-control': 'public, max-age=31536000, immutable',
      ...(zip && { 'content-encoding': 'gzip' }),
    });
    return zip ? response.end(zipped(file)) : createReadStream(file).pipe(response);
  });
  await new Promise<void>((done, fail) => server.once('error', fail).listen(port, done));
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: () => new Promise<void>((done) => server.close(() => done())),
  };
}

if (process.argv[1]?.endsWith('serveApp.ts')) {
  const { values } = parseArgs({
    options: {
      dir: { type: 'string', default: 'dist/web' },
      port: { type: 'string', default: '8091' },
      brand: { type: 'string' },
      country: { type: 'string' },
      sandbox: { type: 'string', default: '8090' },
    },
  });
  void serveApp({
    dir: values.dir,
    port: Number(values.port),
    brand: values.brand,
    country: values.country,
    settings: { SANDBOX_PORT: values.sandbox },
  }).then(({ url }) => console.log(url));
}
