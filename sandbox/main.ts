import { startSandbox } from './server';

function numberSetting(name: string, usual: number): number {
  const text = process.env[name];
  if (!text) return usual;
  const value = Number(text);
  if (!Number.isFinite(value) || value < 0) {
    console.error(`${name} must be a number from 0 up, not "${text}".`);
    process.exit(1);
  }
  return value;
}

async function main() {
  const port = numberSetting('PORT', 8090);
  try {
    const sandbox = await startSandbox({
      port,
      tokenLifeSeconds: process.env.TOKEN_LIFE_SECONDS
        ? numberSetting('TOKEN_LIFE_SECONDS', 0)
        : undefined,
      delayMs: numberSetting('DELAY_MS', 0),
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
