/** A digest as `digestOf` writes it. Browsers pass over any other text, and run the script unchecked. */
export const DIGEST = /^sha256-[A-Za-z\d+/]{43}=$/;

const K = /* @__PURE__ */ (() => {
    const k: number[] = [];
    for (let n = 2; k.length < 64; n++) {
        let prime = true;
        for (let d = 2; d * d <= n; d++) if (n % d === 0) prime = false;
        if (prime) k.push(fraction(Math.cbrt(n)));
    }
    return k;
})();

function fraction(x: number): number {
    return ((x - Math.floor(x)) * 0x100000000) | 0;
}

const START = [0x6a09e667, 0xbb67ae85, 0x3c6ef372, 0xa54ff53a, 0x510e527f, 0x9b05688c, 0x1f83d9ab, 0x5be0cd19];

/**
 * SHA-256 of a script's text in the form that script elements take too. The host's own digest answers later and is missing on plain
 * pages, and that of a library would make the page's script a fifth larger.
 */
export function digestOf(text: string): string {
    const bytes = new TextEncoder().encode(text),
        length = bytes.length;
    const padded = new Uint8Array((((length + 8) >> 6) + 1) << 6);
    padded.set(bytes);
    padded[length] = 0x80;
    const view = new DataView(padded.buffer);
    view.setUint32(padded.length - 8, Math.floor(length / 0x20000000));
    view.setUint32(padded.length - 4, length << 3);
    const h = new Int32Array(START),
        w = new Int32Array(64),
        k = new Int32Array(K);
    for (let at = 0; at < padded.length; at += 64) {
        for (let i = 0; i < 16; i++) w[i] = view.getInt32(at + i * 4);
        for (let i = 16; i < 64; i++) {
            const a = w[i - 15],
                b = w[i - 2];
            w[i] =
                w[i - 16] +
                w[i - 7] +
                (((a >>> 7) | (a << 25)) ^ ((a >>> 18) | (a << 14)) ^ (a >>> 3)) +
                (((b >>> 17) | (b << 15)) ^ ((b >>> 19) | (b << 13)) ^ (b >>> 10));
        }
        let a = h[0],
            b = h[1],
            c = h[2],
            d = h[3],
            e = h[4],
            f = h[5],
            g = h[6],
            x = h[7];
        for (let i = 0; i < 64; i++) {
            const t1 =
                (x + (((e >>> 6) | (e << 26)) ^ ((e >>> 11) | (e << 21)) ^ ((e >>> 25) | (e << 7))) + ((e & f) ^ (~e & g)) + k[i] + w[i]) |
                0;
            const t2 =
                ((((a >>> 2) | (a << 30)) ^ ((a >>> 13) | (a << 19)) ^ ((a >>> 22) | (a << 10))) + ((a & b) ^ (a & c) ^ (b & c))) | 0;
            x = g;
            g = f;
            f = e;
            e = (d + t1) | 0;
            d = c;
            c = b;
            b = a;
            a = (t1 + t2) | 0;
        }
        h[0] += a;
        h[1] += b;
        h[2] += c;
        h[3] += d;
        h[4] += e;
        h[5] += f;
        h[6] += g;
        h[7] += x;
    }
    let binary = '';
    for (const v of h) binary += String.fromCharCode(v >>> 24, (v >>> 16) & 255, (v >>> 8) & 255, v & 255);
    return `sha256-${btoa(binary)}`;
}
