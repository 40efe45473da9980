/*
 * Plays one sound buffer from a given second, with the engine's timer, not the audio node,
 * deciding when it ends. The constructor starts that timer at once and the audio nodes as soon as
 * the context runs; both paths to the end go through `stop`, which lets go of everything.
 */
import { Event } from '../events/Event';
import { EventDispatcher } from '../events/EventDispatcher';
import { clearTimeout, setTimeout } from '../time/Timer';
import { getTimer } from '../time/FrameLoop';
import { audioContext } from './audio';

/**
 * One play of a sound. It keeps its place in time while the page is still silent: when the player's first touch brings
 * the sound on, it comes in where it would be. "complete" follows the end, not a `stop`.
 */
export class Channel extends EventDispatcher {
    private gain: GainNode | null = null;
    private source: AudioBufferSourceNode | null = null;
    private began = getTimer();
    private level = 1;
    private timer = 0;
    /**
     * Negative while the play goes on; afterwards the second at which it ended.
     */
    private stoppedAt = -1;

    constructor(
        private buffer: AudioBuffer | null,
        private length: number,
        private from: number,
    ) {
        super();
        const context = audioContext();
        // Runs without a context or buffer too, so "complete" also comes on a silent host.
        this.timer = setTimeout(this.finish, this, Math.max(0, length - from) * 1000);
        if (!context || !buffer) return;
        if (context.state === 'running') this.sound(context);
        else context.addEventListener('statechange', this.onUnlock);
    }

    get volume(): number {
        return this.level;
    }
    set volume(v: number) {
        this.level = v;
        if (this.gain) this.gain.gain.value = v;
    }

    /** Seconds from the beginning of the sound. */
    get position(): number {
        // The engine's clock gives the place, so it moves on even while nothing is heard.
        return this.stoppedAt >= 0 ? this.stoppedAt : Math.min(this.length, this.from + (getTimer() - this.began) / 1000);
    }

    stop(): void {
        if (this.stoppedAt >= 0) return;
        this.stoppedAt = this.position;
        clearTimeout(this.timer);
        // Otherwise a later touch would start a sound that was already stopped.
        audioContext()?.removeEventListener('statechange', this.onUnlock);
        this.source?.stop();
        this.source?.disconnect();
        this.gain?.disconnect();
        this.source = this.gain = this.buffer = null;
    }

    /**
     * An arrow function in a field, so that adding and removing the listener use the same
     * function.
     */
    private onUnlock = () => {
        const context = audioContext()!;
        if (context.state !== 'running') return;
        context.removeEventListener('statechange', this.onUnlock);
        this.sound(context);
    };

    private sound(context: AudioContext): void {
        this.gain = context.createGain();
        this.gain.gain.value = this.level;
        this.gain.connect(context.destination);
        this.source = context.createBufferSource();
        this.source.buffer = this.buffer;
        this.source.connect(this.gain);
        // Begun at second 2 and unlocked 3 s later, the sound comes in at second 5.
        this.source.start(0, this.position);
    }

    private finish(): void {
        // Stops first, so listeners find the channel already ended.
        this.stop();
        this.dispatchEventWith(Event.COMPLETE);
    }
}
