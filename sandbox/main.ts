import { startSandbox } from './server';

function readNumber(name: string, text: string | undefined): number | undefined {
  if (!text) return undefined;
  const value = Number(text);
  if (!Number.isFinite(value) || value < 0) {
    console.error(`${name} must be a number from 0 up, not "${text}".`);
    process.exit(1);
  }
  return value;
}

async function main() {
  const port = readNumber('PORT', process.env.PORT) ?? 8090;
  try {
    const sandbox = await startSandbox({
      port,
      tokenLifeSeconds: readNumber('TOKEN_LIFE_SECONDS', process.env.TOKEN_LIFE_SECONDS),
      delayMs: readNumber('DELAY_MS', process.env.DELAY_MS),
    });
    console.log(`[sandbox] ready: ${sandbox.url}`);
    for (const signal of ['SIGINT', 'SIGTERM'] as const) {
      process.once(signal, () => void sandbox.close().then(() => process.exit(0)));
    }
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    console.error(`Port ${port} is taken. Stop the other program or choose another port: PORT=8091`);
    process.exit(1);
  }
}

void main();
