import { createServer } from 'node:net';

/** Exits with a helpful message when a port is in use. */
export async function claimPort(port: number, use: string, setting: string): Promise<void> {
  const free = await new Promise<boolean>((resolve) => {
    const probe = createServer()
      .once('error', () => resolve(false))
      .once('listening', () => probe.close(() => resolve(true)))
      .listen(port);
  });
  if (!free) {
    console.error(`Port ${port} (${use}) is taken. Stop what uses it, or choose another: ${setting}=… npm start`);
    process.exit(1);
  }
}
