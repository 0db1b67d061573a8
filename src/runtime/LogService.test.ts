import { AxiosError, AxiosHeaders } from 'axios';

import * as crashReports from '@/platform/crashReports';

import { describeFailure } from './failures';
import { LogLevel, LogService } from './LogService';

let lines: string[];
let recorded: unknown[];
let written: unknown[][];

beforeEach(() => {
  lines = [];
  recorded = [];
  written = [];
  jest.spyOn(crashReports, 'addLogLine').mockImplementation((line) => void lines.push(line));
  jest.spyOn(crashReports, 'recordError').mockImplementation((error) => void recorded.push(error));
  jest.spyOn(console, 'log').mockImplementation((...values) => void written.push(values));
});
afterEach(() => jest.restoreAllMocks());

function refusedSignIn(): AxiosError {
  const config = {
    baseURL: 'https://login.example/v1/',
    url: '/oauth2/token?code=one-time-code',
    method: 'post',
    headers: new AxiosHeaders({ Authorization: 'Bearer access-token' }),
    auth: { username: 'someone@example.com', password: 'Passw0rd' },
    data: 'refresh_token=refresh-token',
  };
  const response = { status: 401, statusText: '', headers: {}, config, data: { detail: 'answer-body' } };
  return new AxiosError('Request failed with status code 401', 'ERR_BAD_REQUEST', config, {}, response);
}

it.each(['log', 'info', 'warn'] as const)('%s() writes one line to the log and reports no error', (level) => {
  LogService[level]('Area', 'It happened.', null);
  LogService[level]('Area', 'It happened', 'a text');
  expect(lines).toEqual(['LogService: Area: It happened.', 'LogService: Area: It happened => "a text"']);
  expect([...recorded, ...written]).toEqual([]);
});

it.each([
  [LogLevel.Error, 'Error: ', 'Expected error severity requires data parameter'],
  [LogLevel.Fatal, 'FATAL: ', 'Unexpected error severity requires data parameter'],
])('%s() reports its data as an error, and throws if the data is missing', (level, prefix, complaint) => {
  for (const nothing of [undefined, null, 0, false, '']) {
    expect(() => LogService[level]('Area', 'It failed', nothing)).toThrow(complaint);
  }
  expect(lines).toEqual([]);

  LogService[level]('Area', 'It failed', { a: 1 });
  expect(lines).toEqual([`${prefix}Area: It failed => {\n  "a": 1\n}`]);
  expect(written).toEqual([['Error => ', { a: 1 }]]);
  expect(recorded).toEqual([{ a: 1 }]);
});

it('describes a failed request without its secrets, also when the error is nested in the data', () => {
  const failure = refusedSignIn();
  const description = {
    message: 'Request failed with status code 401',
    code: 'ERR_BAD_REQUEST',
    method: 'POST',
    path: 'https://login.example/v1/oauth2/token',
    status: 401,
  };
  expect(describeFailure(failure)).toEqual(description);

  LogService.error('SignIn', 'Refused', failure);
  LogService.fatal('SignIn', 'Refused', { step: 2, causes: [failure] });
  LogService.warn('SignIn', 'The whole answer', failure.response);
  expect(written[1]).toEqual(['Error => ', { step: 2, causes: [description] }]);

  const errors = recorded.map((entry) => (entry instanceof Error ? { ...entry, stack: entry.stack } : entry));
  const everything = JSON.stringify([lines, written, errors]);
  expect(everything).toContain('401');
  expect(everything).not.toMatch(/access-token|refresh-token|one-time-code|Passw0rd|answer-body|someone/);
});

it('logs data that JSON.stringify would reject', () => {
  const round: Record<string, unknown> = { size: 10n, act: function act() {} };
  round.self = round;
  LogService.log('Area', 'Odd', round);
  expect(lines[0]).toContain('"self": "[cycle]"');
});
