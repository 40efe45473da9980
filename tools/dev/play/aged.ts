import { RadioButton } from '#engine';
import { WND_INFO } from '#core';
import { nameOfWindow, SETTLE_MS, type Play } from './Play';
import { mayDiffer } from './plays';
import { pointOn, scrollTo } from './screen';
import { beginWindowsAnew, scrollUp, signature, throwAwaySkins } from './signature';
import { controlsOf, outermost, type Sweep } from './sweep';

const MOST_TABS = 12;
/** How many other windows with the same skin are opened before it. */
const MOST_LIKE_IT = 2;
const MOST_LINES = 6;

/** What a window shows at first and after a tap on each of its tabs, by the tab and the place. */
type Looks = Map<string, string>;

/** Lets half an hour pass after windows were closed: their skins are thrown away, their controllers stay. */
export class Aged {
    readonly found = new Set<string>();

    constructor(
        private readonly p: Play,
        private readonly sweep: Sweep,
    ) {}

    async ask(id: number): Promise<void> {
        beginWindowsAnew();
        if (!(await this.sweep.open(id))) return;
        await this.look(id);
        const usual = [await this.reopen(id), await this.reopen(id)];
        await this.openOthersLikeIt(id);
        await this.compare(id, 'after others like it were closed', usual, await this.reopen(id));
        await this.openOthersLikeIt(id);
        if (await this.sweep.open(id).catch(() => false)) {
            throwAwaySkins();
            await this.compare(id, 'half an hour after others were closed', usual, await this.look(id));
        }
        await this.sweep.closeOthers();
        throwAwaySkins();
        await this.compare(id, 'half an hour after it was closed', usual, await this.reopen(id));
    }

    /** Nothing for a window that closes again by itself, as rooms do. */
    private async reopen(id: number): Promise<Looks> {
        const isOpen = await this.sweep.open(id).catch(() => undefined);
        if (isOpen === undefined) return new Map([['opened: window', 'never came']]);
        return isOpen ? this.look(id) : new Map();
    }

    private async openOthersLikeIt(id: number): Promise<void> {
        const { skin, cls } = WND_INFO[id]!,
            isLike = (it: (typeof WND_INFO)[number]) => it && (it.skin === skin || it.cls.Ins === cls.Ins),
            others = Object.keys(WND_INFO)
                .map(Number)
                .filter(other => other && other !== id && isLike(WND_INFO[other]));
        for (const other of others.slice(0, MOST_LIKE_IT)) await this.sweep.open(other).catch(() => {});
    }

    private async look(id: number): Promise<Looks> {
        const { p } = this,
            looks: Looks = new Map(),
            tapped = new Set<string>();
        const note = (when: string) => {
            if (!p.isShown(id)) return looks.set(`${when} window`, 'closed');
            const skin = outermost(p.part(id));
            scrollUp(skin);
            for (const [place, text] of Object.entries(signature(skin))) looks.set(`${when} ${place}`, text);
        };
        note('opened:');
        while (p.isShown(id) && tapped.size < MOST_TABS) {
            const tab = controlsOf(p.part(id)).find(it => it.object instanceof RadioButton && !tapped.has(it.key));
            if (!tab) break;
            tapped.add(tab.key);
            scrollTo(tab.object);
            const at = pointOn(tab.object);
            if (!at) continue;
            await p.tapAt(at.x, at.y);
            await p.wait(SETTLE_MS);
            note(`${tab.name} tapped:`);
        }
        return looks;
    }

    /** Differences that also show between usual openings, or stay with new controllers, have other reasons. */
    private async compare(id: number, when: string, [first, second]: Looks[], now: Looks): Promise<void> {
        if (!now.size) return;
        let found = [...new Set([...second.keys(), ...now.keys()])].filter(
            key => first.get(key) === second.get(key) && now.get(key) !== second.get(key) && !mayDiffer(id, key.replace(/^.*?: /, '')),
        );
        if (!found.length) return;
        beginWindowsAnew();
        const anew = await this.reopen(id);
        found = found.filter(key => now.get(key) !== anew.get(key));
        if (!found.length) return;
        const lines = found.slice(0, MOST_LINES).map(key => `${key}: "${now.get(key) ?? ''}", before "${second.get(key) ?? ''}"`),
            fault = `Window ${nameOfWindow(id)}, ${when}\n${lines.join('\n')}`;
        this.found.add(fault);
        this.p.faults.add(fault);
    }
}
