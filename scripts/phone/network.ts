/**
 * Performs the app's requests with Node's `fetch` and returns the answers in two forms: as events
 * for XMLHttpRequest, and as request and response objects for fetch. Both use `send`, which reads
 * the whole body before it returns, so nothing arrives in pieces.
 */
type Emit = (event: string, details: unknown[]) => void;
type Headers = Record<string, string>;

async function send(url: string, method: string, headers: Headers, body?: BodyInit | null) {
  const answer = await fetch(url, { method, headers, body });
  const data = Buffer.from(await answer.arrayBuffer());
  return { url, status: answer.status, headers: [...answer.headers], data };
}

/** Simulates the native module for XMLHttpRequest. */
export const createNetworking = (emit: Emit) => ({
  clearCookies: (answer: (hadAny: boolean) => void) => answer(true),
  // Emits response, data and completion in this order, each with the request's id. If `send`
  // fails, only the completion follows, with the error as text. A status such as 404 is not a
  // failure.
  sendRequest(method: string, url: string, id: number, headers: Headers, body: { string?: string; base64?: string }) {
    const bytes = body.base64 ? Buffer.from(body.base64, 'base64') : body.string;
    send(url, method, headers, bytes).then(
      (answer) => {
        emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url]);
        emit('didReceiveNetworkData', [id, answer.data.toString()]);
        emit('didCompleteNetworkResponse', [id, null, false]);
      },
      (error) => emit('didCompleteNetworkResponse', [id, String(error), false]),
    );
  },
});

/** Simulates the native module for fetch. */
export function createFetching(SharedObject: new () => object) {
  class NativeResponse extends SharedObject {
    /**
     * Set by `NativeRequest.start`. The members below throw before that.
     */
    answer!: Awaited<ReturnType<typeof send>>;
    get _rawHeaders() {
      return this.answer.headers;
    }
    get status() {
      return this.answer.status;
    }
    get url() {
      return this.answer.url;
    }
    /**
     * Copies the bytes, so that changes by the caller don't reach the stored answer.
     */
    async arrayBuffer() {
      return new Uint8Array(this.answer.data).buffer;
    }
    async text() {
      return this.answer.data.toString();
    }
  }
  class NativeRequest extends SharedObject {
    constructor(private response: NativeResponse) {
      super();
    }
    async start(url: string, { method, headers }: { method: string; headers: [string, string][] }, body?: Uint8Array) {
      this.response.answer = await send(url, method, Object.fromEntries(headers), body && Buffer.from(body));
      return this.response;
    }
  }
  return { NativeRequest, NativeResponse };
}
