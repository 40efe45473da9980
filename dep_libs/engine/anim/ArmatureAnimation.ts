import type { ArmatureData } from './Skeleton';

/** Which animation a figure shows and how far it is. Frames count from 0. */
export class ArmatureAnimation {
    timeScale = 1;
    /** Name of the animation shown. */
    current = '';
    /** Called when playing begins, stops or jumps. */
    onChange: () => void = () => {};

    private time = 0;
    private plays = 0;
    private on = false;

    constructor(
        private data: ArmatureData,
        private rate: number,
    ) {
        this.current = this.names[0] ?? '';
    }

    get names(): string[] {
        return Object.keys(this.data.anims);
    }

    get isPlaying(): boolean {
        return this.on;
    }

    get frame(): number {
        return this.time * this.rate;
    }

    /** @param count plays until it rests on its last frame; 0 is without end */
    play(name: string, fromFrame = 0, count = 0): boolean {
        return this.go(name, fromFrame, count, true);
    }

    gotoAndStop(name: string, frame: number): boolean {
        return this.go(name, frame, 0, false);
    }

    stop(): void {
        this.on = false;
        this.onChange();
    }

    /** How far the animation is, in seconds; null when it is not the one shown. */
    state(name: string): { time: number; frameCount: number; duration: number } | null {
        return name === this.current && this.data.anims[name]
            ? { time: this.time, frameCount: this.data.anims[name].f, duration: this.duration }
            : null;
    }

    /** Length of the animation shown, in seconds. */
    private get duration(): number {
        return Math.max(1, this.data.anims[this.current]?.f ?? 1) / this.rate;
    }

    private go(name: string, frame: number, count: number, on: boolean): boolean {
        if (!this.data.anims[name]) return false;
        this.current = name;
        this.time = Math.min(this.duration, Math.max(0, frame / this.rate));
        this.plays = count;
        this.on = on;
        this.onChange();
        return true;
    }

    /** Moves on by a time in ms; true when the last play has ended. */
    advance(dt: number): boolean {
        const length = this.duration;
        this.time += (dt / 1000) * this.timeScale;
        // A little less than a whole turn counts as one, or sums of fractions would end a frame later.
        const turns = Math.floor(this.time / length + 1e-6);
        if (!turns) return false;
        if (this.plays > 0 && (this.plays -= turns) <= 0) {
            this.time = length;
            this.on = false;
            return true;
        }
        this.time = Math.max(0, this.time - turns * length);
        return false;
    }
}
