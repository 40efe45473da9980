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
 * SHA-256 of a script's text in the form that script elements take too. Written out, because the host's own digest
 * answers later and is missing on plain pages of other hosts.
 */
export function digestOf(text: string): string {
    const bytes = new TextEncoder().encode(text), length = bytes.length;
    const padded = new Uint8Array(((length + 8 >> 6) + 1) << 6);
    padded.set(bytes);
    padded[length] = 0x80;
    const view = new DataView(padded.buffer);
    view.setUint32(padded.length - 8, Math.floor(length / 0x20000000));
    view.setUint32(padded.length - 4, length << 3);
    const h = START.slice(), w = new Int32Array(64);
    for (let at = 0; at < padded.length; at += 64) {
        for (let i = 0; i < 16; i++) w[i] = view.getInt32(at + i * 4);
        for (let i = 16; i < 64; i++) {
            const a = w[i - 15], b = w[i - 2];
            w[i] = w[i - 16] + w[i - 7] + (turn(a, 7) ^ turn(a, 18) ^ a >>> 3) + (turn(b, 17) ^ turn(b, 19) ^ b >>> 10);
        }
        let [a, b, c, d, e, f, g, x] = h;
        for (let i = 0; i < 64; i++) {
            const t1 = x + (turn(e, 6) ^ turn(e, 11) ^ turn(e, 25)) + (e & f ^ ~e & g) + K[i] + w[i] | 0;
            const t2 = (turn(a, 2) ^ turn(a, 13) ^ turn(a, 22)) + (a & b ^ a & c ^ b & c) | 0;
            x = g; g = f; f = e; e = d + t1 | 0;
            d = c; c = b; b = a; a = t1 + t2 | 0;
        }
        [a, b, c, d, e, f, g, x].forEach((v, i) => h[i] = h[i] + v | 0);
    }
    let binary = '';
    for (const v of h) binary += String.fromCharCode(v >>> 24, v >>> 16 & 255, v >>> 8 & 255, v & 255);
    return `sha256-${btoa(binary)}`;
}

function turn(x: number, n: number): number {
    return x >>> n | x << 32 - n;
}
