import { getTimer } from '#engine';
import { CacheDelete, CacheNew, Ins, Observer } from '#core';
import {
    BitSet,
    BitTest,
    DynFlag,
    EVT_LOGIN,
    EVT_RELOGIN,
    EVT_SOUND_SWITCHES,
    GetStoreData,
    NORMAL_SOUND_TAG,
    SetStoreData,
    setLocTimeOut,
    SoundService,
    USER_DATA,
    UserDataMgr,
} from '#game';

/** Kinds of sound that the player can switch off; each is a bit of the stored number. */
export enum SOUND_KIND {
    music,
    effects,
}

/** Channels 0 to 3 hold one piece of music each; of those that want to play, the last started is heard. */
const MUSIC_TYPES = 4;
const CHANNELS = 10;
const SPEECH = 6;
const HEARTBEAT = 12;
const DODGE_VOLUME = 0.3;
const STORE_KEY = 'is_stop_sound';
/** When the switches can't be read: music off, effects on. */
const UNREADABLE = 1;

/** All that is heard: music, effects, speech, and the player's switches for them. */
export class SoundMgr {
    static get Ins(): SoundMgr {
        return Ins(SoundMgr);
    }

    /** Voices by their channel. */
    private readonly bgSounds = new Map<number, SoundService>();
    private readonly currentBGStack: number[] = [];
    private pauseFlag = 0;
    private locPaseFlag = 0;
    private isDodge = false;
    private dodgeVolume = DODGE_VOLUME;
    private normalVolume = 1;
    private readonly playingEffectTime = new Map<string, number>();

    constructor() {
        this.pauseFlag = this.readSwitches();
        Observer.addEventListener(EVT_LOGIN, this.onLogin, this);
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
    }

    /** Makes a piece the music of its type, 0 to 3, and the one that is heard. Types 2 and 3 begin anew each time. */
    playBGSound(key: string, type: number): void {
        if (!(type >= 0 && type < MUSIC_TYPES)) return;
        this.leaveStack(type);
        this.currentBGStack.push(type);
        const volume = this.isDodge ? this.dodgeVolume : this.normalVolume,
            from = type > 1 ? 0 : -1,
            channel = this.getSound(type);
        if (this.chkPauseFlag(SOUND_KIND.music)) {
            channel.prePlaySound(key, volume, from, -1);
            return;
        }
        channel.playSound(key, volume, from, -1);
        this.updateBG();
    }

    /** The music started before is heard again, from where it stopped. */
    stopBGSound(type: number): void {
        this.leaveStack(type);
        if (!this.chkPauseFlag(SOUND_KIND.music)) this.updateBG();
    }

    /** Plays on a channel of its own, which is none of the music's. */
    playSound(key: string, channel = -1, loops = 1): void {
        if ((channel >= 0 && channel < MUSIC_TYPES) || this.chkPauseFlag(SOUND_KIND.music)) return;
        this.getSound(channel).playSound(key, 1, 0, loops, false);
    }

    /** @param delay in ms */
    playEffect(key: string, volume = 1, loops = 1, delay = 0): void {
        if (this.chkPauseFlag(SOUND_KIND.effects)) return;
        const channel = CacheNew(SoundService);
        channel.autoRelease = true;
        if (channel.prePlaySound(key, volume, 0, loops, false)) this.startEffect(channel, delay);
        else CacheDelete(channel);
    }

    /** An effect that is not heard twice within a time in ms. */
    playEffectLimited(key: string, gap = 500): void {
        const now = getTimer(),
            last = this.playingEffectTime.get(key);
        if (last !== undefined && now - last <= gap) return;
        this.playingEffectTime.set(key, now);
        this.playEffect(key);
    }

    /** The music is lower while somebody speaks. */
    playSpeakEffect(key: string, volume = 1, loops = 1, delay = 0): void {
        this.playOver(SPEECH, key, volume, loops, delay);
    }

    playRage(): void {
        this.playOver(HEARTBEAT, 'xintiao_mp3', 1, -1, 0);
    }

    stopRage(): void {
        this.bgSounds.get(HEARTBEAT)?.stopSound(true);
    }

    setDodgeBgVolume(on: boolean, lowered = DODGE_VOLUME, normal = 1): void {
        this.isDodge = on;
        this.dodgeVolume = lowered;
        this.normalVolume = normal;
        // Music that waits gets the new volume, too.
        for (let type = 0; type < MUSIC_TYPES; type++) this.bgSounds.get(type)?.setVolume(on ? lowered : normal, true);
    }

    /** Silence, until `resumeSound`. */
    pauseSound(): void {
        this.pauseFlag = 3;
        this.stopSound(false);
    }

    resumeSound(): void {
        const before = this.pauseFlag;
        this.pauseFlag = this.readSwitches();
        if (!this.chkPauseFlag(SOUND_KIND.music)) this.updateBG();
        // Windows that were drawn during the silence show the switches as off.
        if (this.pauseFlag !== before) Observer.dispatchEvent(EVT_SOUND_SWITCHES);
    }

    /** The player's switch for music or effects. */
    handleSoundSwitch(kind: SOUND_KIND, on: boolean): void {
        this.locPaseFlag = BitSet(this.locPaseFlag, kind, !on);
        this.pauseFlag = BitSet(this.pauseFlag, kind, !on);
        this.saveSwitches();
        if (kind === SOUND_KIND.music) {
            if (!on) this.stopSound(false);
            else if (DynFlag.CanPlaySound) this.resumeSound();
        }
        Observer.dispatchEvent(EVT_SOUND_SWITCHES);
    }

    /** Whether a kind is silent. */
    chkPauseFlag(kind: SOUND_KIND): boolean {
        return BitTest(this.pauseFlag, kind);
    }

    stopSoundByType(channel: number): void {
        this.bgSounds.get(channel)?.stopSound(false);
    }

    stopSound(fade: boolean): void {
        for (let i = 0; i <= CHANNELS; i++) this.bgSounds.get(i)?.stopSound(fade);
    }

    getSound(channel: number): SoundService {
        let voice = this.bgSounds.get(channel);
        if (!voice) this.bgSounds.set(channel, (voice = new SoundService()));
        return voice;
    }

    /** The type of music that is heard. */
    getLastBGType(): number {
        return this.currentBGStack.at(-1) ?? 0;
    }

    private onLogin(): void {
        this.pauseFlag = this.readSwitches();
        this.playBGSound(NORMAL_SOUND_TAG, 0);
        Observer.dispatchEvent(EVT_SOUND_SWITCHES);
    }

    /** Forgets the game's music: a battle that ends with it, or a page that wakes up, would bring it to the login. */
    private onRelogin(): void {
        for (const voice of this.bgSounds.values()) voice.stopSound(false);
        this.bgSounds.clear();
        this.currentBGStack.length = 0;
    }

    private leaveStack(type: number): void {
        const at = this.currentBGStack.indexOf(type);
        if (at >= 0) this.currentBGStack.splice(at, 1);
    }

    private updateBG(): void {
        const heard = this.getLastBGType();
        for (let type = 0; type <= MUSIC_TYPES; type++) {
            if (type === heard) this.bgSounds.get(type)?.resumeSound(true);
            else this.bgSounds.get(type)?.stopSound(true);
        }
    }

    private playOver(number: number, key: string, volume: number, loops: number, delay: number): void {
        if (this.chkPauseFlag(SOUND_KIND.effects)) return;
        const channel = this.getSound(number);
        if (!channel.prePlaySound(key, volume, 0, loops, false)) return;
        channel.enableBGDodge = true;
        this.startEffect(channel, delay);
    }

    private startEffect(channel: SoundService, delay: number): void {
        if (!delay) {
            channel.start();
            return;
        }
        setLocTimeOut(
            () => {
                if (!this.chkPauseFlag(SOUND_KIND.effects)) channel.start();
                else if (channel.autoRelease) CacheDelete(channel);
            },
            channel,
            delay,
        );
    }

    /** What a blocked or full storage has refused counts first. */
    private readSwitches(): number {
        try {
            this.locPaseFlag =
                typeof localStorage === 'undefined'
                    ? UserDataMgr.Ins.GetData(USER_DATA.sounds)
                    : parseInt(GetStoreData(STORE_KEY) || localStorage.getItem(STORE_KEY)!, 10) || 0;
        } catch {
            // A blocked storage throws as soon as it is named.
            this.locPaseFlag = Number(GetStoreData(STORE_KEY) || UNREADABLE);
        }
        return this.locPaseFlag;
    }

    private saveSwitches(): void {
        SetStoreData(STORE_KEY, this.locPaseFlag);
        UserDataMgr.Ins.SetData(USER_DATA.sounds, this.locPaseFlag);
    }
}
