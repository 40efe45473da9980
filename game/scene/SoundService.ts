import { clearTimeout, Event, getTimer, LOAD_AHEAD, resources, setTimeout, Tween, type Channel, type Sound } from '#engine';
import { CacheDelete } from '#core';
import { NORMAL_SOUND_TAG, SoundMgr } from '#game';

const RISE_MS = 1000;
const FALL_MS = 300;
/** What loading may take before music skips its beginning. */
const GRACE = 500;
/** Nobody hears a smaller difference. */
const SAME_VOLUME = 0.05;

/** One voice: plays a sound as often as asked, with fades, and knows where it stopped. */
export class SoundService {
    /** Key of the sound last asked for. */
    soundTag = '';
    private curSound: Sound | null = null;
    private soundChannel: Channel | null = null;
    /** What was stopped and still fades out. */
    private fading: Channel | null = null;
    /** In seconds. */
    private lastStopPos = 0;
    /** Plays left; -1 is without end. */
    private loopC = 1;
    /** When playing was asked for; 0 while idle. */
    private logTimer = 0;
    private begVolume = 1;
    private dstVolume = 1;
    private loopTimer = 0;
    /** The music is lower while this plays. */
    enableBGDodge = false;
    /** Goes back to the pool when it ends. */
    autoRelease = false;

    _onNew(): void {
        this.soundTag = '';
        this.curSound = null;
        this.lastStopPos = 0;
        this.enableBGDodge = this.autoRelease = false;
    }

    get curVolume(): number {
        return this.soundChannel?.volume ?? 0;
    }
    get IsPlaying(): boolean {
        return this.logTimer !== 0;
    }

    /** Gets ready for a new start; false when the sound plays already. @param from in seconds, -1 where it stopped */
    prePlaySound(key: string, volume = 1, from = -1, loops = 1, fade = true): boolean {
        if (!key) return false;
        if (this.IsPlaying) {
            if (key === this.soundTag) {
                this.loopC = loops;
                return false;
            }
            this.stopSound(fade);
        }
        if (key !== this.soundTag) {
            this.curSound = null;
            this.lastStopPos = 0;
        } else if (from >= 0) this.lastStopPos = from;
        this.soundTag = key;
        this.loopC = loops;
        this.begVolume = fade ? 0 : volume;
        this.dstVolume = volume;
        return true;
    }

    playSound(key: string, volume = 1, from = 0, loops = 1, fade = true): boolean {
        return this.prePlaySound(key, volume, from, loops, fade) && this.start();
    }

    /** Plays what `prePlaySound` made ready, as soon as it is loaded. */
    start(): boolean {
        const key = this.soundTag;
        this.logTimer = getTimer();
        this.curSound = resources.get(key);
        if (this.curSound) this.playFrom(this.lastStopPos, true);
        else void this.load(key);
        return this.IsPlaying;
    }

    private async load(key: string): Promise<void> {
        // Music is larger than all that a screen shows, and the map's can wait longest.
        if (key === NORMAL_SOUND_TAG) await resources.whenQuiet();
        this.onLoaded(await resources.load(key, this.loopC < 0 ? LOAD_AHEAD : 0), key);
    }

    /** Starts the remembered sound again. */
    resumeSound(fade = true): void {
        if (!this.IsPlaying && this.soundTag) this.playSound(this.soundTag, this.dstVolume, -1, this.loopC, fade);
    }

    stopSound(fade = false): void {
        if (this.enableBGDodge) SoundMgr.Ins.setDodgeBgVolume(false);
        clearTimeout(this.loopTimer);
        this.logTimer = 0;
        // A fade stands still while the page is hidden.
        if (!fade && this.fading) halt(this.fading);
        const channel = this.soundChannel;
        if (!channel) return;
        this.soundChannel = null;
        this.lastStopPos = channel.position;
        if (!fade) return halt(channel);
        this.fading = channel;
        Tween.get(channel, { override: true }).to({ volume: 0 }, FALL_MS, 'sineOut').call(channel.stop, channel);
    }

    /** Returns the fade when one begins. */
    setVolume(volume: number, fade: boolean): Tween<Channel> | null {
        this.dstVolume = volume;
        const channel = this.soundChannel;
        if (!channel) return null;
        if (fade && Math.abs(channel.volume - volume) > SAME_VOLUME) {
            const rises = volume > channel.volume;
            return Tween.get(channel, { override: true }).to({ volume }, rises ? RISE_MS : FALL_MS, rises ? 'sineIn' : 'sineOut');
        }
        Tween.removeAll(channel);
        channel.volume = volume;
        return null;
    }

    private onLoaded(sound: Sound | null, key: string): void {
        if (!this.IsPlaying || this.soundTag !== key || this.soundChannel) return;
        if (!sound) {
            // The sound can be asked for again.
            this.end();
            return;
        }
        this.curSound = sound;
        this.playFrom(this.lastStopPos || Math.max(0, (getTimer() - this.logTimer - GRACE) / 1000), true);
    }

    private playFrom(from: number, isFirst: boolean): void {
        const sound = this.curSound!;
        if (from > 0 && from > sound.length) return this.onLoopEnd();
        if (this.soundChannel) halt(this.soundChannel);
        const channel = (this.soundChannel = sound.play(Math.max(0, from)));
        channel.volume = isFirst ? this.begVolume : this.dstVolume;
        channel.addEventListener(Event.COMPLETE, () => {
            // A sound that was stopped may still end while it fades.
            if (channel === this.soundChannel) this.loopTimer = setTimeout(this.onLoopEnd, this, 1);
        });
        if (isFirst) this.setVolume(this.dstVolume, true);
        if (this.enableBGDodge) SoundMgr.Ins.setDodgeBgVolume(true);
    }

    private onLoopEnd(): void {
        if (this.loopC === -1 || --this.loopC > 0) this.playFrom(0, false);
        else this.end();
    }

    private end(): void {
        this.stopSound(false);
        if (this.autoRelease) CacheDelete(this);
    }
}

function halt(channel: Channel): void {
    Tween.removeAll(channel);
    channel.stop();
}
