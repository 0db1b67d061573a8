import { createServer } from 'node:net';

/** Ends the program with a sentence that a person can act on when a port is taken. */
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
