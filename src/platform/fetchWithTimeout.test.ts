import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { fetchWithTimeout } from './fetchWithTimeout';

test('stops reading a response whose body never ends', async () => {
  const server = createServer((_, response) => response.writeHead(200).write('{')).listen(0);
  try {
    const response = await fetchWithTimeout(`http://localhost:${(server.address() as AddressInfo).port}`, {}, 200);
    await expect(response.json()).rejects.toThrow();
  } finally {
    server.closeAllConnections();
    server.close();
  }
}, 5000);
