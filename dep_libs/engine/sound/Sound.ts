import { decodeAudio } from './audio';
import { Channel } from './Channel';

/** A loaded sound. Each call of `play` is one play of its own. */
export class Sound {
    /** @param buffer nothing where the host is silent @param length in seconds */
    constructor(
        private buffer: AudioBuffer | null,
        readonly length: number,
    ) {}

    static async decode(bytes: Uint8Array<ArrayBuffer>): Promise<Sound> {
        const buffer = await decodeAudio(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.byteLength));
        return buffer ? new Sound(buffer, buffer.duration) : new Sound(null, 1);
    }

    /** @param from in seconds */
    play(from = 0): Channel {
        return new Channel(this.buffer, this.length, from);
    }

    /** Frees the samples; what plays goes on to its end. */
    dispose(): void {
        this.buffer = null;
    }
}
