import { CheckBox, player, type DisplayObject } from '#engine';
import { UIMgr, WND_EVT } from '#core';
import type { Play } from './Play';
import { isShown, pointOn, textsIn } from './screen';
import { appearance, signature } from './signature';
import { Sweep } from './sweep';

/** How long a finger stays down, and from one tap of a double tap to the next. */
const PRESS_MS = 66,
    PACE_MS = 165;
/** After this time answers have come, and a run has begun. */
const SHOW_MS = 700;

interface Look {
    screen: string;
    /** What the control says; prices and counts go on. */
    text: string;
}

/** Taps controls twice in quick succession: that must not undo what a single tap does. */
export class Double {
    private readonly sweep: Sweep;
    private hasOpened = false;

    constructor(private readonly p: Play) {
        this.sweep = new Sweep(p);
        UIMgr.Ins.AddListener(WND_EVT.opening, () => (this.hasOpened = true));
    }

    async tapAll(id: number): Promise<void> {
        await this.sweep.eachControl(id, async ({ name, object }) => {
            // A box is ticked by one tap and cleared by the next, however soon; of two pages the second one leads back.
            if (object instanceof CheckBox || /left|right/.test(name)) return;
            const before = this.look(id, object),
                twice = await this.tap(id, object, 2);
            // The second tap may close what the first has opened.
            if (!twice || this.hasOpened || (twice.screen !== before.screen && twice.text !== before.text)) return;
            const once = await this.tap(id, object, 1),
                isUndone = twice.screen === before.screen && once?.screen !== before.screen,
                // A run may have made a step before it was stopped.
                isStopped = twice.text === before.text && !!once?.text && once.text !== before.text;
            if (once && (isUndone || isStopped)) this.sweep.note(id, `a double tap on ${name} undoes what a single one does`);
        });
    }

    private async tap(id: number, object: DisplayObject, taps: number): Promise<Look | undefined> {
        const { p } = this,
            at = p.isShown(id) && pointOn(object);
        if (!at) return undefined;
        this.hasOpened = false;
        for (let n = 0; n < taps; n++) {
            player.touch.begin(at.x, at.y, 0);
            await p.wait(PRESS_MS);
            player.touch.end(at.x, at.y, 0);
            await p.wait(PACE_MS - PRESS_MS);
        }
        await p.wait(SHOW_MS, 100);
        return this.look(id, object);
    }

    private look(id: number, object: DisplayObject): Look {
        const { p } = this;
        return {
            screen: `${p.openWindows()} ${p.isShown(id) && JSON.stringify(signature(p.part(id), appearance))}`,
            text: isShown(object) ? textsIn(object).join(' ').replace(/\d+/g, '') : '',
        };
    }
}
