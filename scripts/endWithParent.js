// Loaded first, ends this process soon after the one that started it, however that one ended: some signals reach npm
// alone, and what is killed can't end its helpers itself.
const { readFileSync } = require('node:fs');

/** npm runs scripts in a shell, which Linux keeps when npm is gone: then it is npm that counts. */
function whoStartedThis() {
  try {
    const [, npm] = /^\d+ \(sh\) \S (\d+)/.exec(readFileSync(`/proc/${process.ppid}/stat`, 'utf8')) ?? [];
    return npm ?? String(process.ppid);
  } catch {
    return String(process.ppid);
  }
}

const parent = whoStartedThis();
setInterval(() => {
  if (whoStartedThis() !== parent) process.exit(1);
}, 500).unref();
