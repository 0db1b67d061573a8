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
  /** 0 selects any free port. */
  port: number;
  brand?: string;
  country?: string;
  /** Overrides of the build's settings. */
  settings?: Record<string, string>;
  /** Script that runs in the page before the app. */
  script?: string;
}

/** Serves the web bundle with the settings of one of the four builds. */
export async function serveApp({ dir, port, brand, country, settings, script = '' }: ServeOptions) {
  const build = { ...buildSettings({ ...process.env, BRAND: brand, COUNTRY: country }), ...settings };
  const before = `window.__BUILD_SETTINGS__=${JSON.stringify(build)};${script}`.replaceAll('</', '<\\/');
  // Read the file for every request, since a new build changes the names of the scripts in it.
  const page = () =>
    readFileSync(join(dir, 'index.html'), 'utf8').replace('<head>', () => `<head><script>${before}</script>`);

  // Compress each file only once, as real hosts do. Otherwise the compression would slow down every request.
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
      // Addresses without a file extension belong to screens of the app, which handles the routing.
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
