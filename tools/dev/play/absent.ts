import { player, registerSkin, resources, skinPaths } from '#engine';
import { ResMgr, UIMgr, WND_EVT } from '#core';
import { WND } from '#game';
import { SETTLE_MS, type Play } from './Play';
import { mayDiffer, samples } from './plays';
import { beginWindowsAnew, signature } from './signature';
import { isEmpty, Sweep } from './sweep';
import { rig } from './time';

/** After the outage the longest pause between two tries must pass, and what the skin asks for must come. */
const RECOVERY_MS = 12_000;
/** A request without an answer is given up after so long. */
const SILENCE_MS = 20_000;
const LONG_FRAME_MS = 100;
/** Seconds that a sample's step waits, without the outage. */
const PATIENCE = 10;
const MOST_LINES = 4;

/** What becomes of the requests for a window's files. */
export interface Outage {
    seconds: number;
    /** The requests stay without an answer, also later; otherwise they fail. */
    hangs?: boolean;
    /** The outage lasts until the player gives up. */
    isEndless?: boolean;
}

/** Returns a function that forgets all files but those that are there now: they must be loaded again. */
export function filesSoFar(): () => void {
    const files = new Set(resources['values'].keys()),
        skins = new Set(Object.keys(skinPaths));
    return () => {
        ResMgr.Ins.forceClear();
        for (const key of [...resources['values'].keys()]) if (!files.has(key)) resources['values'].delete(key);
        for (const path of Object.keys(skinPaths)) {
            if (skins.has(path)) continue;
            delete skinPaths[path];
            registerSkin(path.replace(/^.*\/|\.skml$/g, ''), undefined!);
        }
    };
}

/** Opens each window as the first one after the login, while none of the files that it needs can be had. */
export class Absent {
    private readonly sweep: Sweep;
    /** Files that the main screen has loaded stay. */
    private readonly forgetFiles = filesSoFar();
    /** Of the present outage: its end, whether the window has come, and whether there was nothing but the mask. */
    private end = 0;
    private hasCome = false;
    private isLocked = false;
    /** Since when there is nothing but the mask, 0 while there is more. */
    private lockedSince = 0;
    private readonly recoveryMs: number;

    constructor(
        private readonly p: Play,
        private readonly outage: Outage,
    ) {
        this.recoveryMs = RECOVERY_MS + (outage.hangs ? SILENCE_MS : 0);
        this.sweep = new Sweep(p);
    }

    async look(id: number): Promise<void> {
        const { p, sweep } = this,
            isBare = !!samples.get(id)?.mayBeEmpty;
        await sweep.closeOthers();
        beginWindowsAnew();
        this.forgetFiles();
        await this.openWithout(id);
        if (!rig.refused.length) return;
        const files = [...new Set(rig.refused.map(it => it.replace(/^.*\//, '')))].slice(0, MOST_LINES).join(' '),
            note = (fault: string) => sweep.note(id, `without ${files} it ${fault}`);
        if (this.isLocked) note('locks the screen without a word');
        if (this.outage.isEndless && !(await this.leave())) note('keeps the player locked in');
        rig.outage.until = 0;
        // What a window that came by itself still lacks.
        if (this.outage.isEndless && p.isShown(id)) await p.wait(this.recoveryMs, LONG_FRAME_MS);
        const isShown = p.isShown(id),
            late = isShown ? signature(p.part(id)) : {};
        if (isShown) {
            if (!isBare && isEmpty(p.part(id))) note('stays empty');
            p.inspect(id, ' after an outage');
        } else if (!this.hasCome && !this.outage.isEndless) note('never comes');
        if (!(await this.openAgain(id))) {
            if (!this.hasCome) note('does not come at a second try either');
            return;
        }
        const lacking = () => {
            const whole = p.isShown(id) ? signature(p.part(id)) : {};
            return Object.keys(whole)
                .filter(place => !(place in late) && !mayDiffer(id, place))
                .map(place => `${place}: "${whole[place]}"`);
        };
        if (!isShown || !lacking().length) return;
        // A window that completes itself has done so by now.
        await p.wait(this.recoveryMs, LONG_FRAME_MS);
        const missed = lacking();
        if (missed.length) note(`lacks until it is opened again:\n${missed.slice(0, MOST_LINES).join('\n')}`);
    }

    /** All files are there again, but a load that has failed often may still pause. */
    private async openAgain(id: number): Promise<boolean> {
        if (await this.sweep.open(id).catch(() => false)) return true;
        await this.p.wait(this.recoveryMs, LONG_FRAME_MS);
        return this.p.isShown(id);
    }

    /** The outage begins with the window. */
    private async openWithout(id: number): Promise<void> {
        const { p, sweep, outage } = this,
            { until } = p,
            outageMs = outage.seconds * 1000;
        this.end = 0;
        this.hasCome = this.isLocked = false;
        this.lockedSince = 0;
        // The last window may have needed no file.
        rig.outage.until = rig.refused.length = 0;
        const begin = ({ data }: { data?: unknown }) => {
            if (data !== id || this.end) return;
            this.end = rig.date + outageMs;
            rig.outage = { until: outage.isEndless ? Infinity : this.end, hangs: !!outage.hangs };
        };
        p.until = async (condition, seconds = PATIENCE) => {
            for (let left = seconds * 1000; left > 0 || rig.date < this.end + this.recoveryMs; left -= LONG_FRAME_MS) {
                const value = condition();
                if (value) return value as never;
                await this.pass(id);
            }
            throw new Error('Never came');
        };
        UIMgr.Ins.AddListener(WND_EVT.opening, begin);
        await sweep.open(id).catch(() => {});
        UIMgr.Ins.RemoveListener(WND_EVT.opening, begin);
        p.until = until;
        while (rig.refused.length && rig.date < this.end + this.recoveryMs) await this.pass(id);
        await p.wait(SETTLE_MS);
    }

    private async pass(id: number): Promise<void> {
        const { p } = this;
        await p.wait(LONG_FRAME_MS, LONG_FRAME_MS);
        this.hasCome ||= p.isShown(id);
        if (!isMaskAlone(p)) this.lockedSince = 0;
        else this.lockedSince ||= rig.date;
        // Half of the outage is what a player puts up with.
        const isLong = this.lockedSince && rig.date - this.lockedSince > this.outage.seconds * 500;
        if (isLong && rig.date < this.end) this.isLocked = true;
    }

    /** A tap beside the window must bring the player back to the main screen. */
    private async leave(): Promise<boolean> {
        await this.p.tapAt(player.stage.stageWidth / 2, 1);
        await this.p.wait(SETTLE_MS);
        return !isMaskAlone(this.p);
    }
}

const isMaskAlone = (p: Play) => p.isShown(WND.blackMask) && !p.isShown(UIMgr.Ins.frontPopUp) && !p.isShown(WND.networkWait);
