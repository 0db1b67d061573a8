import { ERROR_CODES } from './errorCodes';
import { type ErrorRecord, QAV } from './QAV';

jest.mock('@/platform/crashReports');
let mockIsOnline = false;
jest.mock('@/platform/connectivity', () => ({ isOnline: () => mockIsOnline }));

beforeAll(() => jest.spyOn(console, 'log').mockImplementation());

it('tells listeners whether any request is running, each time a request begins or ends', () => {
  const heard: boolean[] = [];
  const listener = (isActive: boolean) => void heard.push(isActive);
  QAV.addNetworkActivityListener(listener);

  QAV.beginNetworkRequest('a');
  QAV.beginNetworkRequest('a', 'again');
  QAV.beginNetworkRequest('b');
  QAV.endNetworkRequest('a');
  QAV.endNetworkRequest('never begun');
  QAV.endNetworkRequest('b');
  QAV.removeNetworkActivityListener(listener);
  QAV.beginNetworkRequest('unheard');

  expect(heard).toEqual([true, true, true, true, true, false]);
  QAV.endNetworkRequest('unheard');
});

it('passes an error to the newest listener first and stops when one has handled it', () => {
  const offered: string[] = [];
  const older = ({ category }: ErrorRecord) => void offered.push(`older ${category}`);
  const newer = (error: ErrorRecord) => {
    offered.push(`newer ${error.category}`);
    error.handled = error.type === 'claimed';
  };
  QAV.addErrorListener(older);
  QAV.addErrorListener(newer);

  QAV.handleError(ERROR_CODES.NETWORK_ERROR, 'claimed', { a: 1 });
  QAV.handleError(ERROR_CODES.CMS_ERROR, 'open', { a: 1 });
  expect(offered.splice(0)).toEqual(['newer SERVICE_ERROR', 'newer CMS_ERROR', 'older CMS_ERROR']);

  QAV.handleError(ERROR_CODES.STORAGE_ERROR, 'claimed', { a: 1 });
  mockIsOnline = true;
  QAV.handleError(ERROR_CODES.STORAGE_ERROR, 'claimed', { a: 1 });
  expect(offered.splice(0)).toEqual(['newer STORAGE_ERROR']);

  expect(() => QAV.handleError(ERROR_CODES.CMS_ERROR, 'open', '')).toThrow('requires data');
  expect(offered).toEqual([]);
  QAV.removeErrorListener(older);
  QAV.removeErrorListener(newer);
});
