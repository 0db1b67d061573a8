import './endWithParent';

import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';

import type { JSONReport, JSONReportSpec, JSONReportSuite } from '@playwright/test/reporter';

import { findChromium } from './chromium';

interface Failure {
  name: string;
  reason?: string;
}

interface Result {
  passed: number;
  failures: Failure[];
}

interface UnitReport {
  numPassedTests: number;
  testResults: {
    name: string;
    status: 'passed' | 'failed';
    message: string;
    assertionResults: { fullName: string; status: string; failureMessages: string[] }[];
  }[];
}

const total: Result = { passed: 0, failures: [] };
const unreliable: Failure[] = [];

const JEST = 'node_modules/jest/bin/jest.js';
// Node.js options that end a test runner when this script is killed. Start the runners with Node.js and not with npx,
// which doesn't pass these options on.
const ENDED_WITH_THIS = ['--require', join(__dirname, 'endWithParent.js')];

function run(command: string, args: string[], output: 'inherit' | 'ignore' = 'inherit'): Promise<boolean> {
  const child = spawn(command, args, {
    stdio: ['ignore', output, output],
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' },
  });
  return new Promise((resolve) => {
    child.once('error', () => resolve(false)).once('exit', (code) => resolve(code === 0));
  });
}

/** Fills Jest's transform cache. Without it, every worker would compile the whole app in the first run. */
const compileForJest = () =>
  run(process.execPath, [...ENDED_WITH_THIS, JEST, 'src/app/phoneWalk.test.tsx', '--testNamePattern=^$'], 'ignore');

async function check(title: string, script: string) {
  console.log(`\n== ${title}`);
  // Start npm with Node.js: on Windows, `spawn` can't start `npm` itself.
  if (await run(process.execPath, [process.env.npm_execpath!, 'run', '--silent', script])) total.passed += 1;
  else total.failures.push({ name: title });
}

/** Adds a test runner's report to the totals. A runner that crashed before it wrote a report counts as a failure. */
async function tests<Report>(title: string, args: string[], file: string, read: (report: Report) => Result) {
  rmSync(file, { force: true });
  console.log(`\n== ${title}`);
  const ok = await run(process.execPath, [...ENDED_WITH_THIS, ...args]);
  let result: Result = { passed: 0, failures: [] };
  try {
    result = read(JSON.parse(readFileSync(file, 'utf8')));
  } catch {
    // There is no report. The failure is counted below.
  }
  total.passed += result.passed;
  total.failures.push(...(ok || result.failures.length > 0 ? result.failures : [{ name: title }]));
}

function readUnitTests({ numPassedTests, testResults }: UnitReport): Result {
  const failures = testResults.flatMap(({ name, status, message, assertionResults }) => {
    const failed = assertionResults
      .filter((test) => test.status === 'failed')
      .map((test) => ({ name: `${name}: ${test.fullName}`, reason: test.failureMessages.join('\n') }));
    // If a test file can't be loaded, it has no test results, so report the file itself.
    return status === 'failed' && failed.length === 0 ? [{ name, reason: message }] : failed;
  });
  return { passed: numPassedTests, failures };
}

const specsOf = ({ specs, suites = [] }: JSONReportSuite): JSONReportSpec[] => [...specs, ...suites.flatMap(specsOf)];

function readBrowserTests({ stats, suites, errors }: JSONReport): Result {
  const toFailure = ({ file, title, tests: [test] }: JSONReportSpec): Failure => ({
    name: `${file}: ${title}`,
    reason: test?.results[0]?.error?.message,
  });
  const specs = suites.flatMap(specsOf);
  unreliable.push(...specs.filter(({ tests: [test] }) => test?.status === 'flaky').map(toFailure));
  return {
    passed: stats.expected + stats.flaky,
    failures: [
      ...specs.filter(({ ok }) => !ok).map(toFailure),
      ...errors.map(({ message }) => ({ name: 'Browser tests', reason: message })),
    ],
  };
}

function tell(outcome: string, { name, reason = '' }: Failure) {
  console.log(`\n${outcome}: ${name}`);
  console.log(reason.split('\n').slice(0, 30).join('\n'));
}

async function main() {
  try {
    // Look for the browser now, so that a missing browser is reported immediately and not after the other tests.
    process.env.CHROMIUM_PATH = findChromium();
  } catch (error) {
    console.error((error as Error).message);
    process.exit(1);
  }
  mkdirSync('test-results', { recursive: true });
  const compiled = compileForJest();
  await check('Types', 'types');
  await check('Lint', 'lint');
  await compiled;
  const unit = 'test-results/unit.json';
  // Restart large workers. Their memory grows with each test file, to more than 16 GB on eight cores. In Jest's
  // configuration, this limit would start a worker even for a single test file.
  const jest = [JEST, '--workerIdleMemoryLimit=1GB', '--json', `--outputFile=${unit}`];
  await tests('Unit tests', jest, unit, readUnitTests);
  const browser = 'test-results/journeys.json';
  await tests('Browser tests', ['node_modules/@playwright/test/cli.js', 'test'], browser, readBrowserTests);

  // Repeat the failures at the end, since the log is long.
  unreliable.forEach((test) => tell('Passed only on the second attempt', test));
  total.failures.forEach((test) => tell('Failed', test));
  console.log(`\n${total.passed} passed, ${total.failures.length} failed`);
  process.exit(total.failures.length > 0 ? 1 : 0);
}

void main();
