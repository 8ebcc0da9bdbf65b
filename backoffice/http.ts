/*
 * Connects Node's HTTP server to the back office: reply reads the JSON body, passes path, params
 * and identity to office.answer, and writes back what it returns. It also prints the sign-in
 * links.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { COMMUNITY_CODE } from './community';
import type { Office } from './office';

const SESSION_SECONDS = 90 * 24 * 3600;

async function read(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  // Decoding waits until the pieces are joined, as a character of several bytes may be split
  // between two of them.
  for await (const part of request) parts.push(part as Buffer);
  return Buffer.concat(parts).toString('utf8');
}

/** Lets the practice back office answer an HTTP request. */
export async function reply(office: Office, request: IncomingMessage, response: ServerResponse) {
  let params = {};
  try {
    // A body without params counts as an empty set, while an empty body fails to parse and gets
    // the 400.
    params = JSON.parse(await read(request)).params ?? {};
  } catch {
    response.writeHead(400).end('The request is not JSON');
    return;
  }
  const { status, body, sessionId } = office.answer({
    path: (request.url ?? '/').replace(/\?.*/, ''),
    params,
    tenant: request.headers['x-pelivox-db'] as string | undefined,
    token: /^Bearer (.+)/.exec(request.headers.authorization ?? '')?.[1],
    sessionId: /session_id=([^;]+)/.exec(request.headers.cookie ?? '')?.[1],
  });
  // Only an answer that brings a session sets the cookie. This must precede writeHead, after which
  // headers can not be added.
  if (sessionId)
    response.setHeader(
      'Set-Cookie',
      `session_id=${sessionId}; Path=/; Max-Age=${SESSION_SECONDS}; HttpOnly; SameSite=Lax`,
    );
  const isText = typeof body === 'string';
  response.writeHead(status, { 'Content-Type': isText ? 'text/plain' : 'application/json' });
  response.end(isText ? body : JSON.stringify(body));
}

/** One line a business: its name and a link that signs its owner in. The community has its code. */
export const signInLinks = ({ businesses, login }: Office, url: string) =>
  [
    ...businesses.map(
      ({ slug, name, hint = '' }) =>
        `  ${name.padEnd(22)} ${url}/?business=${slug}&login=${login.login}&password=${login.password}&auto=1  ${hint}`,
    ),
    `  ${'Community'.padEnd(22)} ${url}/?v1=1  signed out, then code ${COMMUNITY_CODE}`,
  ].join('\n');
