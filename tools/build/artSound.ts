import { Mp3Encoder } from '@breezystack/lamejs';
import { RATE } from '../../resource/art/sounds';

/** Packed sounds begin 50 ms late, which is heard in answers to a tap: sounds below this length stay as they are. */
const SHORT = 0.7;

/** Levels a wave and makes a file of it. */
export function encodeSound(wave: Float32Array): { ending: string; bytes: Uint8Array } {
    const peak = wave.reduce((most, v) => Math.max(most, Math.abs(v)), 0);
    const samples = Int16Array.from(wave, v => Math.round((v / Math.max(peak, 0.25)) * 26000));
    if (wave.length < SHORT * RATE) return { ending: 'wav', bytes: plain(samples) };
    const encoder = new Mp3Encoder(1, RATE, 56),
        parts: Uint8Array[] = [];
    for (let i = 0; i < samples.length; i += 1152) parts.push(Uint8Array.from(encoder.encodeBuffer(samples.subarray(i, i + 1152))));
    parts.push(Uint8Array.from(encoder.flush()));
    return { ending: 'mp3', bytes: Buffer.concat(parts) };
}

function plain(samples: Int16Array): Uint8Array {
    const head = Buffer.alloc(44),
        size = samples.length * 2;
    head.write('RIFF', 0);
    head.writeUInt32LE(36 + size, 4);
    head.write('WAVEfmt ', 8);
    head.writeUInt32LE(16, 16);
    head.writeUInt16LE(1, 20);
    head.writeUInt16LE(1, 22);
    head.writeUInt32LE(RATE, 24);
    head.writeUInt32LE(RATE * 2, 28);
    head.writeUInt16LE(2, 32);
    head.writeUInt16LE(16, 34);
    head.write('data', 36);
    head.writeUInt32LE(size, 40);
    return Buffer.concat([head, Buffer.from(samples.buffer, samples.byteOffset, size)]);
}
