export interface FailureDescription {
  message: string;
  code?: string;
  method?: string;
  path?: string;
  status?: number;
}

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const text = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/**
 * The request's URL without personal data: the query is removed, because it can contain codes and tokens, and
 * "{email}" replaces e-mail addresses in the path.
 */
function addressOf(config: Fields): string | undefined {
  const url = text(config.url)
    ?.split(/[?#]/)[0]
    ?.split('/')
    .map((part) => (/@|%40/.test(part) ? '{email}' : part))
    .join('/');
  const base = text(config.baseURL)?.split(/[?#]/)[0];
  if (!base || !url || /^[a-z][a-z\d+.-]*:/i.test(url)) return url ?? base;
  return `${base.replace(/\/+$/, '')}/${url.replace(/^\/+/, '')}`;
}

/**
 * The loggable part of a failure, for logs, console and crash reports. Deliberately omits the request
 * options: they contain tokens, basic-auth credentials and form bodies.
 */
export function describeFailure(error: unknown): FailureDescription {
  if (!isRecord(error)) return { message: String(error) };
  const config = isRecord(error.config) ? error.config : {};
  const response = isRecord(error.response) ? error.response : {};
  const code = error.code ?? undefined;
  const status = [response.status, error.status, error.statusCode].find((value) => typeof value === 'number');

  const description: FailureDescription = { message: text(error.message) ?? 'Unknown failure' };
  if (typeof code === 'string' || typeof code === 'number') description.code = String(code);
  const method = text(config.method)?.toUpperCase();
  if (method) description.method = method;
  const path = addressOf(config);
  if (path) description.path = path;
  if (typeof status === 'number') description.status = status;
  return description;
}

const carriesRequest = (value: Fields) =>
  isRecord(value.config) && ('headers' in value.config || 'url' in value.config);

/** A JSON-safe copy of any value: errors and responses are reduced to their description, cycles removed. */
export function loggable(value: unknown, parents: readonly unknown[] = []): unknown {
  if (typeof value === 'function') return `[function ${value.name}]`;
  if (typeof value === 'bigint' || typeof value === 'symbol') return String(value);
  if (!isRecord(value)) return value;
  if (value instanceof Error || carriesRequest(value)) return describeFailure(value);
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? 'Invalid Date' : value.toISOString();
  if (parents.includes(value)) return '[cycle]';

  const path = [...parents, value];
  if (Array.isArray(value)) return value.map((entry) => loggable(entry, path));
  return Object.fromEntries(Object.entries(value).map(([name, entry]) => [name, loggable(entry, path)]));
}
