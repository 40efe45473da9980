import type { DisplayObject } from '#engine';
import { WND_INFO } from '#core';
import { ATTR, ITEM, s_item_type, TASK_GOAL, VQComAttrMgr } from '#game';
import { held } from './forPlays';
import { nameOfWindow, type Play } from './Play';
import { mayDiffer } from './plays';
import { appearance, signature } from './signature';
import { Sweep } from './sweep';

/** Something that the player can come into, with the console commands that take it from him and give it. */
interface Gain {
    name: string;
    lose: string[];
    gain: string;
}

const RISING: Record<number, Gain> = {
    [ATTR.level]: { name: 'levels', lose: [`attr ${ATTR.level} 100`, `achieve ${TASK_GOAL.level} 0`], gain: `attr ${ATTR.level} 120` },
    // The VIP level is raised by a payment, as in play.
    [ATTR.vipLevel]: { name: 'VIP levels', lose: [`attr ${ATTR.vipLevel} 0`], gain: 'pay 10 10' },
};
/** At least so much comes of an item. */
const MUCH = 10_000;
/** How many types of items come of a package that the window lists. */
const MOST_LISTED = 5;
/** Time for the gains, and for what the server tells after them. */
const GAIN_MS = 2000;
const MOST_LINES = 4;
const MOST_NAMES = 5;
const MOST_LETTERS = 80;

/** What shows at each place of a window. */
type Looks = Map<string, string>;

/** Takes from the player what a window reads, and gives it back while the window is open: it must then look as if opened anew. */
export class Follow {
    private readonly sweep: Sweep;
    /** Items and attributes that were read since this was cleared. */
    private readonly read = new Set<number>();

    constructor(private readonly p: Play) {
        this.sweep = new Sweep(p);
        const store = VQComAttrMgr.Ins,
            { Query, QueryPkgData } = store;
        store.Query = (id, ...rest) => {
            this.read.add(id);
            return Query.call(store, id, ...rest) as never;
        };
        store.QueryPkgData = pkg => {
            const items = QueryPkgData.call(store, pkg);
            for (const type of Object.keys(items).slice(0, MOST_LISTED)) this.read.add(Number(type));
            return items;
        };
    }

    async watch(id: number): Promise<void> {
        const { p } = this,
            gains = await this.gainsFor(id);
        if (!gains.length) return;
        await p.command(...gains.flatMap(it => it.lose));
        // Some windows open only for players who have something.
        const opened = await this.look(id);
        await p.command(...gains.map(it => it.gain));
        await p.wait(GAIN_MS, 100);
        if (!opened || !p.isShown(id)) return;
        const live = looksOf(p.part(id)),
            anew = await this.look(id);
        if (!anew) return;
        const differing = [...new Set([...live.keys(), ...anew.keys()])].filter(
            place => live.get(place) !== anew.get(place) && !mayDiffer(id, place),
        );
        if (!differing.length) return;
        // By now clocks have gone as far, and what each opening brings has come once more.
        const again = await this.look(id, GAIN_MS);
        const tell = (looks: Looks, place: string) => `"${(looks.get(place) ?? '').slice(0, MOST_LETTERS)}"`;
        const lines = differing
            .filter(place => anew.get(place) === again?.get(place))
            .map(place => `${place}: ${tell(live, place)}, opened anew ${tell(anew, place)}`);
        const names = gains.slice(0, MOST_NAMES).map(it => it.name);
        if (lines.length)
            p.faults.add(
                `Window ${nameOfWindow(id)} doesn't follow a gain of ${names.join(', ')}\n${lines.slice(0, MOST_LINES).join('\n')}`,
            );
    }

    /** What the window's texts and buttons depend on. */
    private async gainsFor(id: number): Promise<Gain[]> {
        if (!(await this.look(id))) return [];
        this.read.clear();
        WND_INFO[id]!.cls.Ins.OnUpdateUI();
        await this.p.wait(100);
        const read = [...this.read];
        await this.sweep.closeOthers();
        return read.flatMap(type => {
            if (RISING[type]) return RISING[type];
            const row = s_item_type.Ins.Query(type),
                count = held(type);
            // Cards and experience are no items.
            if (type <= ITEM.exp || !row || row.is_unstackable) return [];
            return {
                name: s_item_type.Ins.QueryName(type),
                lose: [`item ${type} ${-count}`],
                gain: `item ${type} ${Math.max(count, MUCH)}`,
            };
        });
    }

    private async look(id: number, waitMs = 0): Promise<Looks | undefined> {
        if (!(await this.sweep.open(id).catch(() => false))) return undefined;
        await this.p.wait(waitMs, 100);
        return this.p.isShown(id) ? looksOf(this.p.part(id)) : undefined;
    }
}

/** All rows of a list are one place, since they may keep their order while the window is open. */
function looksOf(skin: DisplayObject): Looks {
    const looks: Looks = new Map();
    for (const [key, look] of Object.entries(signature(skin, appearance)).sort(([, a], [, b]) => (a < b ? -1 : 1))) {
        const place = key.replace(/#\d+$/, '').replace(/\/\d+(?=\/)/g, '/*');
        looks.set(place, looks.has(place) ? `${looks.get(place)} | ${look}` : look);
    }
    return looks;
}
