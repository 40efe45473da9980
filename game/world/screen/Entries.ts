import { Pressable, TouchEvent, type Button, type DisplayObject, type Group, type Image, type Label } from '#engine';
import { Observer, UIEffect } from '#core';
import {
    ActivityObserver,
    anyDotLit,
    ATTR,
    DAY_SECONDS,
    EVT_FIRST_STAGE_RECORD,
    EVT_MAP,
    EVT_PAY_STATE,
    EVT_SERVER_DAY,
    EVT_SERVER_TICK,
    EVT_WINDOWS_ADDED,
    Flag,
    flagOfDot,
    goTimerSAuto,
    IOSComponentMgr,
    MainCommon,
    TaskObserver,
    ui,
    VQAchObserver,
    VQAttrObserver,
    VQConstVal,
    VQTimerMgr,
    type Entry,
    type EntryRows,
    type Listenable,
    type News,
} from '#game';
import { TEXT } from '#texts';

/** What the skin of an entry may have. */
interface EntryParts {
    icon: Button['icon'];
    iconDisplay: Image;
    flag: DisplayObject;
    ani: Group;
    left_time: Label;
    time_g: DisplayObject;
    lock: DisplayObject;
    lock_txt: Label;
}

interface Bound {
    rules: Entry<any>;
    part: DisplayObject & Partial<EntryParts>;
    /** The skin's icon, until the entry first shows: a hidden one would load its picture too. */
    icon?: Button['icon'];
    /** Seconds that its countdown showed last. */
    left?: number;
}

const PULSE = 'cw';
const GUIDE_TASKS = 3;
const LONG = 2 * DAY_SECONDS;

const isBuilt = ({ wnd }: Entry<any>) => wnd === undefined || ui.isBuilt(wnd);

/**
 * Keeps the entries of one skin as their rows say. A window makes it in `OnCreateWindow`, starts it in `OnInit` and
 * refreshes it in `OnUpdateUI`.
 */
export class Entries<S> {
    private readonly byName = new Map<keyof S, Bound>();
    /** Those with a countdown that show. */
    private readonly ticking = new Set<Bound>();
    private readonly ends: (() => void)[] = [];

    /** @param onRenewed runs after one or more entries were renewed */
    constructor(
        skin: S,
        rows: EntryRows<S>,
        private readonly onRenewed?: () => void,
    ) {
        for (const name of Object.keys(rows) as (keyof S)[]) {
            const entry = { rules: rows[name], part: skin[name] } as Bound;
            this.byName.set(name, entry);
            if (entry.part.icon) [entry.icon, entry.part.icon] = [entry.part.icon, ''];
            // The window may differ by the day, and be none now.
            if ('tap' in entry.rules || 'wnd' in entry.rules) entry.part.addEventListener(TouchEvent.TAP, () => this.tap(name));
        }
    }

    /** Listens to the entries' events, until the returned function is called. */
    start(): () => void {
        const all = [...this.byName.values()];
        const hear = (bus: Listenable, kind: keyof News, common: number[] = []) => {
            for (const [id, entries] of this.listeners(({ on }) => on?.[kind] ?? [], common)) {
                const renew = () => this.renewAll(entries);
                bus.addEventListener(id, renew, this);
                this.ends.push(() => bus.removeEventListener(id, renew, this));
            }
        };
        // Many open and close by the clock.
        hear(Observer, 'events', [EVT_SERVER_DAY, EVT_SERVER_TICK, EVT_MAP, EVT_PAY_STATE, EVT_FIRST_STAGE_RECORD, EVT_WINDOWS_ADDED]);
        hear(VQAttrObserver, 'attrs', [ATTR.level]);
        hear(TaskObserver, 'tasks', [GUIDE_TASKS]);
        hear(VQAchObserver, 'achievements');
        hear(ActivityObserver, 'activities');
        for (const [id, entries] of this.listeners(({ dots, on }) => [...(dots ?? []).map(flagOfDot), ...(on?.flags ?? [])]))
            Flag.RegToListnen(id, () => this.renewAll(entries), this);
        if (all.some(({ rules }) => rules.left)) VQTimerMgr.Ins.Register(this.tick, this, 1000);
        return () => this.stop();
    }

    private stop(): void {
        for (const end of this.ends.splice(0)) end();
        Flag.UnRegAllListeners(this);
        VQTimerMgr.Ins.UnRegister(this.tick, this);
    }

    /** Renews these entries, or all of them. */
    refresh(...names: (keyof S)[]): void {
        this.renewAll(names.length ? names.flatMap(name => this.byName.get(name) ?? []) : [...this.byName.values()]);
    }

    tap(name: keyof S): void {
        const rules = this.byName.get(name)?.rules;
        if (rules) enterBy(rules);
    }

    /** The entries that listen to each id. */
    private listeners(idsOf: (rules: Entry<any>) => readonly number[], common: number[] = []): Map<number, Bound[]> {
        const found = new Map<number, Bound[]>();
        for (const entry of this.byName.values()) {
            for (const id of new Set([...common, ...idsOf(entry.rules)])) {
                if (!found.has(id)) found.set(id, []);
                found.get(id)!.push(entry);
            }
        }
        return found;
    }

    /** A countdown that only goes on changes nothing else. */
    private tick(): void {
        const changed = [...this.ticking].filter(entry => {
            const left = entry.rules.left!();
            if (typeof left !== 'number' || left <= 0 || !(left <= entry.left!)) return true;
            entry.left = left;
            ui.SetText(entry.part.left_time, timeText(left));
            return false;
        });
        if (changed.length) this.renewAll(changed);
    }

    private renewAll(entries: Bound[]): void {
        for (const entry of entries) this.renew(entry);
        this.onRenewed?.();
    }

    private renew(entry: Bound): void {
        const { rules, part } = entry,
            built = isBuilt(rules);
        const pay = IOSComponentMgr.Ins,
            allowed = !pay.isIOSComponent(part) || pay.isPayVisible(),
            shown = allowed && (built || !!rules.building || !!rules.tells) && (rules.shows?.() ?? true),
            usable = shown && built && (rules.opens?.check(false) ?? true);
        ui.showInLayout(part, shown);
        if (!(usable && (typeof rules.pulse === 'function' ? rules.pulse() : rules.pulse))) UIEffect.DelSeqAni(part.ani, PULSE);
        else if (!UIEffect.GetEffect(part.ani, PULSE)) UIEffect.AddEffectFront(part.ani, PULSE);
        if (shown && built && rules.left) this.ticking.add(entry);
        else this.ticking.delete(entry);
        if (!shown) return;

        if (entry.icon) part.icon ||= entry.icon;
        entry.icon = '';
        if (rules.opens || rules.building) {
            const hint = usable ? '' : built ? rules.opens!.hint() : ui.text(TEXT.notOpenYet);
            // A building keeps its colours: the city is one picture.
            MainCommon.SetLockButton(rules.building ? { lock: part.lock, lock_txt: part.lock_txt } : part, !usable, hint);
            const button: DisplayObject = part;
            if (button instanceof Pressable) button.refusal = !usable;
        }
        if (rules.dots || rules.lit) ui.ShowCtrl(part.flag, usable && (anyDotLit(rules.dots ?? []) || !!rules.lit?.()));
        if (!built && !rules.tells) return;
        if (rules.left) {
            const left = rules.left(),
                text = typeof left === 'string' ? left : timeText(left);
            entry.left = Number(left);
            ui.ShowCtrl(part.time_g, !!text);
            ui.SetText(part.left_time, text);
        }
        rules.draw?.(part);
    }
}

/** A clock has no room for more than some days; what has no end shows none. */
function timeText(left: number): string {
    if (left === Infinity) return '';
    if (left >= LONG) return Math.floor(left / DAY_SECONDS) + VQConstVal.TIAN;
    return left > 0 ? goTimerSAuto(left) : '';
}

/** Does what a tap on an entry does. False when it is locked; the player has been told why. */
export function enterBy(rules: Entry<any>): boolean {
    if (!isBuilt(rules)) return ui.refuse(TEXT.notOpenYet);
    if (rules.opens && !rules.opens.check(true)) return false;
    if (rules.tap) rules.tap();
    else if (rules.wnd) ui.openFor(rules.wnd);
    return true;
}
