/** Size of a PNG, JPEG, GIF or WebP picture, read from its first bytes; null for anything else. */
export function pictureSize(bytes: Uint8Array): { width: number; height: number } | null {
    const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
    const word = (at: number) => (at + 4 <= bytes.length ? view.getUint32(at) : 0);
    if (word(0) === 0x89504e47) return { width: word(16), height: word(20) };
    if (word(0) === 0x52494646 && word(8) === 0x57454250 && bytes.length >= 30) {
        const u16 = (at: number) => view.getUint16(at, true),
            u24 = (at: number) => u16(at) + (bytes[at + 2]! << 16);
        if (word(12) === 0x56503858) return { width: 1 + u24(24), height: 1 + u24(27) };
        if (word(12) === 0x56503820) return { width: u16(26) & 0x3fff, height: u16(28) & 0x3fff };
        const bits = view.getUint32(21, true);
        return { width: 1 + (bits & 0x3fff), height: 1 + ((bits >> 14) & 0x3fff) };
    }
    if (word(0) === 0x47494638 && bytes.length >= 10) return { width: view.getUint16(6, true), height: view.getUint16(8, true) };
    if (word(0) >>> 16 !== 0xffd8) return null;
    for (let at = 2; at + 9 <= bytes.length && bytes[at] === 0xff; at += 2 + view.getUint16(at + 2)) {
        const mark = bytes[at + 1]!;
        // Frame headers hold the size; C4, C8 and CC lie in their range but are none.
        if ((mark >= 0xc0 && mark <= 0xcf && mark % 4 !== 0) || mark === 0xc0)
            return { width: view.getUint16(at + 7), height: view.getUint16(at + 5) };
    }
    return null;
}
