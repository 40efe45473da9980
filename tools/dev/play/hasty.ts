import { Button, ItemRenderer, player, TouchEvent, type DisplayObject } from '#engine';
import { ITEM } from '#game';
import { SETTLE_MS, type Play } from './Play';
import { held } from './forPlays';
import { textsIn } from './screen';
import { Sweep } from './sweep';
import { frame, FRAME_MS } from './time';

/** Between the taps of a double tap. */
const SOONEST_MS = 100;
const LATEST_MS = 400;

const premium = () => held(ITEM.premiumMoney) + held(ITEM.giftMoney);

/** What a finger means there: the control with its texts, and those of its row. Counts may go on. */
function meaningAt(x: number, y: number): string {
    let it: DisplayObject | null = player.stage.hitTest(x, y);
    const isControl = (object: DisplayObject) =>
        object instanceof Button || object instanceof ItemRenderer || object.hasEventListener(TouchEvent.TAP);
    while (it && !isControl(it)) it = it.parent;
    let row = it;
    while (row && !(row instanceof ItemRenderer)) row = row.parent;
    return [...(it ? textsIn(it) : []), '|', ...(row ? textsIn(row) : [])].join(' ').replace(/\d+/g, '#');
}

/**
 * Taps controls twice at one place, the second time as soon as something else is there: premium money may pay only for what the first
 * tap has paid for.
 */
export class Hasty {
    private readonly sweep: Sweep;

    constructor(private readonly p: Play) {
        this.sweep = new Sweep(p);
    }

    async tapAll(id: number): Promise<void> {
        const { p } = this;
        await this.sweep.eachControl(id, async ({ name }, { x, y }) => {
            await p.until(() => player.touch.hears(x, y), 1).catch(() => {});
            const meant = meaningAt(x, y),
                first = premium();
            tap(x, y);
            let ms = 0;
            do {
                await frame();
                ms += FRAME_MS;
            } while (ms < SOONEST_MS || (ms < LATEST_MS && (meaningAt(x, y) === meant || !player.touch.hears(x, y))));
            const means = meaningAt(x, y),
                second = premium();
            if (player.touch.hears(x, y)) tap(x, y);
            await p.wait(SETTLE_MS);
            const cost = second - premium();
            if (cost > 0 && (means !== meant || first === second))
                this.sweep.note(
                    id,
                    `of two taps on ${name} "${meant}" the first pays ${first - second}, the second, ${ms} ms later, ${cost} for "${means}"`,
                );
        });
    }
}

function tap(x: number, y: number): void {
    player.touch.begin(x, y, 0);
    player.touch.end(x, y, 0);
}
