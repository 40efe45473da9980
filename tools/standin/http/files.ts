import type { IncomingMessage, ServerResponse } from 'node:http';
import { readFile, stat } from 'node:fs/promises';
import { extname, join, resolve, sep } from 'node:path';
import { gzipSync } from 'node:zlib';

const TYPES: Record<string, string> = {
    '.html': 'text/html; charset=utf-8',
    '.js': 'text/javascript; charset=utf-8',
    '.json': 'application/json',
    '.css': 'text/css',
    '.txt': 'text/plain; charset=utf-8',
    '.xml': 'text/xml',
    '.skml': 'text/xml',
    '.tmx': 'text/xml',
    '.fnt': 'text/plain; charset=utf-8',
    '.png': 'image/png',
    '.jpg': 'image/jpeg',
    '.webp': 'image/webp',
    '.svg': 'image/svg+xml',
    '.mp3': 'audio/mpeg',
    '.ogg': 'audio/ogg',
    '.woff2': 'font/woff2',
    '.jar': 'application/zip',
    '.zip': 'application/zip',
};
const PACKED = /^(text|application\/json)/;
/** A published name with digits of a hash never gets another content. */
const NAMED_BY_CONTENT = /[/.]([0-9a-f]{8}){1,2}\.\w+$/;

/** Scripts are run as text after their digest was checked, so evaluation must be allowed. */
const POLICY =
    "default-src 'self' 'unsafe-inline' 'unsafe-eval' data: blob:; connect-src 'self' ws: wss: data: blob:; worker-src 'self' blob:; frame-ancestors 'self'";

const packed = new Map<string, { time: number; content: Buffer }>();

/** Serves a page or script that the stand-in has made itself. */
export function serveText(path: string, text: string, response: ServerResponse): void {
    response.writeHead(200, { 'Content-Type': TYPES[extname(path)], 'Cache-Control': 'no-store', 'Content-Security-Policy': POLICY });
    response.end(text);
}

/** Serves the built page; false when there is no such file. Nothing outside its folder is reached. */
export async function serveFile(dir: string, path: string, request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const root = resolve(dir),
        file = resolve(join(root, path.endsWith('/') ? `${path}index.html` : path));
    if (!file.startsWith(root + sep)) return false;
    const info = await stat(file).catch(() => null);
    if (!info?.isFile()) return false;
    const type = TYPES[extname(file)] ?? 'application/octet-stream';
    const headers: Record<string, string> = {
        'Content-Type': type,
        'Cache-Control': NAMED_BY_CONTENT.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
        'X-Content-Type-Options': 'nosniff',
        // More exact than a date, which counts in seconds.
        ETag: `"${info.mtimeMs}"`,
    };
    if (type.startsWith('text/html')) headers['Content-Security-Policy'] = POLICY;
    if (headers['Cache-Control'] === 'no-cache' && request.headers['if-none-match'] === headers.ETag) {
        response.writeHead(304, headers).end();
        return true;
    }
    let content: Buffer = await readFile(file);
    if (PACKED.test(type) && /\bgzip\b/.test(String(request.headers['accept-encoding']))) {
        let it = packed.get(file);
        if (it?.time !== info.mtimeMs) packed.set(file, (it = { time: info.mtimeMs, content: gzipSync(content) }));
        content = it.content;
        headers['Content-Encoding'] = 'gzip';
        headers.Vary = 'Accept-Encoding';
    }
    response.writeHead(200, { ...headers, 'Content-Length': content.length });
    response.end(request.method === 'HEAD' ? undefined : content);
    return true;
}
