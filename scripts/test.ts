import { spawnSync } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';

interface Count {
  passed: number;
  failed: number;
}

const count: Count = { passed: 0, failed: 0 };

function run(title: string, command: string, args: string[]): boolean {
  console.log(`\n== ${title}`);
  const { status } = spawnSync(command, args, {
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' },
  });
  return status === 0;
}

function check(title: string, command: string, args: string[]) {
  if (run(title, command, args)) count.passed += 1;
  else count.failed += 1;
}

/** Adds a test runner's report to the totals. A runner that crashed before writing one counts as a failure. */
function tests(title: string, command: string, args: string[], report: string, read: (json: any) => Count) {
  rmSync(report, { force: true });
  const ok = run(title, command, args);
  let result: Count = { passed: 0, failed: 0 };
  try {
    result = read(JSON.parse(readFileSync(report, 'utf8')));
  } catch {
    // Counted below.
  }
  count.passed += result.passed;
  count.failed += !ok && result.failed === 0 ? 1 : result.failed;
}

mkdirSync('test-results', { recursive: true });
check('Types', 'npm', ['run', '--silent', 'types']);
check('Lint', 'npm', ['run', '--silent', 'lint']);
tests(
  'Unit tests',
  'npx',
  ['jest', '--json', '--outputFile=test-results/unit.json'],
  'test-results/unit.json',
  (json) => ({ passed: json.numPassedTests, failed: json.numFailedTests + json.numRuntimeErrorTestSuites }),
);
tests('Journeys in the browser', 'npx', ['playwright', 'test'], 'test-results/journeys.json', (json) => ({
  passed: json.stats.expected + json.stats.flaky,
  failed: json.stats.unexpected,
}));

console.log(`\n${count.passed} passed, ${count.failed} failed`);
process.exit(count.failed > 0 ? 1 : 0);
