// Ends this process when the parent process has ended, even if the parent was killed. Otherwise servers and test
// runners would keep running. Load this file first: it must find the parent while the parent is still running.
const { readFileSync } = require('node:fs');

/**
 * Returns the process id of the parent. npm starts scripts in a shell, which keeps running on Linux after npm has
 * ended. Therefore the result is npm's id if the parent is a shell.
 */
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
