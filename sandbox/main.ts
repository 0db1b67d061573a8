/*
 * Starts the sandbox server as a program, with its port, token life and delay taken from
 * environment variables, and prints its address once it is ready.
 */
import '../scripts/endWithParent';

import { claimPort, refuse } from '../scripts/ports';
import { startSandbox } from './server';

function readNumber(name: string, text: string | undefined): number | undefined {
  // An empty variable counts as unset, whereas the text "0" passes and gives 0.
  if (!text) return undefined;
  const value = Number(text);
  if (!Number.isFinite(value) || value < 0) refuse(`${name} must be a number from 0 up, not "${text}".`);
  return value;
}

async function main() {
  const sandbox = await startSandbox({
    port: await claimPort('PORT', process.env.PORT, 'local shop', 8090),
    tokenLifeSeconds: readNumber('TOKEN_LIFE_SECONDS', process.env.TOKEN_LIFE_SECONDS),
    delayMs: readNumber('DELAY_MS', process.env.DELAY_MS),
  });
  console.log(`[sandbox] ready: ${sandbox.url}`);
}

void main();
