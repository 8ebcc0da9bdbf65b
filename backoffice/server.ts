import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import { reply } from './http';
import { openOffice } from './office';

const PACKERS = {
  br: (content: Buffer) => promisify(brotliCompress)(content),
  gzip: (content: Buffer) => promisify(gzip)(content),
};

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
};

/** The file that an address asks for; none when the address makes no sense. */
function fileOf(address = '/') {
  try {
    return normalize(decodeURIComponent(new URL(address, 'http://localhost').pathname));
  } catch {
    return undefined;
  }
}

/** Such a file never changes: its name says what is in it. */
const lasts = (file: string) => /-[0-9a-f]{32}\.js$/.test(file);

const packed = new Map<string, Promise<Buffer>>();

/** Packs a file that lasts only once: small takes time. */
function pack(file: string, encoding: keyof typeof PACKERS) {
  const name = `${file} ${encoding}`;
  const content = packed.get(name) ?? readFile(file).then(PACKERS[encoding]);
  if (lasts(file)) packed.set(name, content);
  return content;
}

/** Serves the built web app and the practice back office at one address. Port 0 takes any free one. */
export async function serve(port: number, folder: string, host = 'localhost') {
  const office = openOffice();
  const server = createServer(async (request, response) => {
    if (request.method === 'POST') return reply(office, request, response);
    const wanted = fileOf(request.url);
    if (wanted === undefined) return response.writeHead(400).end('The address can not be read');
    const file = join(folder, extname(wanted) ? wanted : 'index.html');
    if (!existsSync(file)) return response.writeHead(404).end('There is no such file');
    response.setHeader('Content-Type', TYPES[extname(file)] ?? 'application/octet-stream');
    // A browser takes the smaller one from a safe address.
    const encoding = /\bbr\b/.test(`${request.headers['accept-encoding']}`) ? 'br' : 'gzip';
    response.setHeader('Content-Encoding', encoding);
    response.setHeader(
      'Cache-Control',
      lasts(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
    );
    // Browsers keep an address with a password in their history, but none that was not found.
    if (/[?&]password=/.test(request.url ?? '')) response.statusCode = 404;
    response.end(await pack(file, encoding));
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  const address = server.address();
  return {
    office,
    url: `http://localhost:${typeof address === 'object' ? address?.port : port}`,
    stop: () => {
      server.closeAllConnections();
      server.close();
    },
  };
}
