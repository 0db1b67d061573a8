import { createServer } from 'node:net';

/** Prints the reason without a stack trace and ends the process. */
export function refuse(reason: string): never {
  console.error(reason);
  process.exit(1);
}

/** Returns the port set by an environment variable, or the default one. Ends the process if the port can't be used. */
export async function claimPort(
  setting: string,
  given: string | undefined,
  use: string,
  usual: number,
): Promise<number> {
  const port = Number(given || usual);
  if (!Number.isInteger(port) || port < 1 || port > 65535) {
    refuse(`${setting} must be a number from 1 to 65535, not "${given}".`);
  }
  const failure = await new Promise<string | undefined>((resolve) => {
    const probe = createServer()
      .once('error', ({ code, message }: NodeJS.ErrnoException) => resolve(code ?? message))
      .once('listening', () => probe.close(() => resolve(undefined)))
      .listen(port);
  });
  if (failure === 'EACCES') {
    refuse(`Port ${port} (${use}) requires administrator rights. Choose a port from 1024 up: ${setting}=${usual}`);
  }
  if (failure === 'EADDRINUSE') {
    refuse(
      `Port ${port} (${use}) is in use. Stop the program that uses it, or choose another port: ${setting}=${port + 10}`,
    );
  }
  if (failure) refuse(`Port ${port} (${use}) can't be used: ${failure}`);
  return port;
}
