// The phone's HTTP client under the app's `fetch`, with a jar of cookies.
import type { ClientRequest, IncomingMessage } from 'node:http';
import http from 'node:http';

interface RequestInit {
  method: string;
  headers: [string, string][];
  credentials: string;
}

export class Network {
  readonly cookies = new Map<string, string>();
  running = 0;
  /** When the last answer came. */
  lastAnswer = 0;
  readonly failed: string[] = [];

  cookieHeader = () => [...this.cookies].map(([name, value]) => `${name}=${value}`).join('; ');

  private keepCookies(answer: IncomingMessage) {
    for (const cookie of answer.headers['set-cookie'] ?? []) {
      const [pair = ''] = cookie.split(';');
      const [name = '', value = ''] = [pair.slice(0, pair.indexOf('=')), pair.slice(pair.indexOf('=') + 1)];
      if (value === '' || /max-age=0/i.test(cookie)) this.cookies.delete(name);
      else this.cookies.set(name, value);
    }
  }

  /** The app waits for the hub until the answer is called, once or more often. */
  begin() {
    let waits = true;
    this.running++;
    return () => {
      if (waits) this.running--;
      waits = false;
      this.lastAnswer = performance.now();
    };
  }

  /** Sends a request. The answer's body follows by itself. */
  send(url: string, init: RequestInit, body: Uint8Array | null, begun: (request: ClientRequest) => void) {
    const headers: Record<string, string> = Object.fromEntries(init.headers.map(([name, value]) => [name, value]));
    const odd = init.headers.find(([, value]) => /[^\t\x20-\x7e]/.test(value));
    if (odd) return Promise.reject(new Error(`Unexpected char in the header ${odd[0]}`));
    if (init.credentials === 'include' && this.cookies.size > 0) headers.cookie = this.cookieHeader();
    const done = this.begin();
    return new Promise<IncomingMessage>((resolve, reject) => {
      const request = http.request(url, { method: init.method, headers }, (answer) => {
        if (init.credentials === 'include') this.keepCookies(answer);
        if (answer.statusCode! >= 400) this.failed.push(`${init.method} ${new URL(url).pathname} ${answer.statusCode}`);
        answer.once('close', done);
        resolve(answer);
      });
      request.on('error', (error) => {
        done();
        reject(error);
      });
      if (body) request.write(Buffer.from(body.buffer, body.byteOffset, body.byteLength));
      request.end();
      begun(request);
    });
  }
}

export async function wholeBody(answer: IncomingMessage) {
  const pieces: Buffer[] = [];
  for await (const piece of answer) pieces.push(piece as Buffer);
  return Buffer.concat(pieces);
}

/** The classes behind `expo/fetch`. */
export function fetchModule(expo: any, network: Network) {
  class NativeResponse extends expo.SharedObject {
    answer: IncomingMessage | undefined;
    address = '';
    private body: Promise<Buffer> | undefined;

    start(answer: IncomingMessage, address: string) {
      this.answer = answer;
      this.address = address;
      this.body = wholeBody(answer);
      // The reader of the body hears of the failure.
      this.body.catch(() => {}).finally(() => this.emit('readyForJSFinalization'));
    }

    get _rawHeaders() {
      const raw = this.answer?.rawHeaders ?? [];
      return raw.flatMap((name, index) => (index % 2 === 0 ? [[name, raw[index + 1]]] : []));
    }
    get status() {
      return this.answer?.statusCode ?? -1;
    }
    get statusText() {
      return this.answer?.statusMessage ?? '';
    }
    get url() {
      return this.address;
    }
    get redirected() {
      return false;
    }
    get bodyUsed() {
      return false;
    }
    async text() {
      return (await this.body)!.toString('utf8');
    }
    async arrayBuffer() {
      const body = (await this.body)!;
      return body.buffer.slice(body.byteOffset, body.byteOffset + body.byteLength);
    }
    async startStreaming() {
      return new Uint8Array(await this.arrayBuffer());
    }
    async cancelStreaming() {}
  }

  class NativeRequest extends expo.SharedObject {
    private request: ClientRequest | undefined;

    constructor(private readonly response: NativeResponse) {
      super();
    }

    async start(url: string, init: RequestInit, body: Uint8Array | null) {
      const answer = await network.send(url, init, body, (request) => (this.request = request));
      this.response.start(answer, url);
    }

    cancel() {
      this.request?.destroy();
    }
  }

  return { NativeRequest, NativeResponse };
}
