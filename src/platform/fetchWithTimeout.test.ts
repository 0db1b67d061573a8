import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { fetchWithTimeout } from './fetchWithTimeout';

test('stops reading a response whose body never ends', async () => {
  const server = createServer((_, response) => response.writeHead(200).write('{')).listen(0);
  try {
    const { port } = server.address() as AddressInfo;
    const body = fetchWithTimeout(`http://localhost:${port}`, {}, 200).then((response) => response.json());
    await expect(body).rejects.toThrow();
  } finally {
    server.closeAllConnections();
    server.close();
  }
}, 5000);
