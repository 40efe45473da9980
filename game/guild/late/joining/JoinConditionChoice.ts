import { Event, type CheckBox } from '#engine';
import { partN, ui } from '#game';
import { JOIN_CONDITION } from '#late';
import type { JoinConditionSkin } from '#types';
import { TEXT } from '#texts';

const TYPES = Object.values(JOIN_CONDITION);
const LEVELS = [50, 60, 70] as const;

/** The boxes for what a guild asks of those who join. One of them is chosen, and for a level one of three. */
export class JoinConditionChoice {
    /** The level chosen last; 0 for none. */
    private lev = 0;
    /** The player has tapped a box: what comes from the server leaves his choice alone. */
    isChanged = false;

    /** @param firstLevel is chosen with the condition, unless a level was chosen before */
    constructor(
        private readonly skin: JoinConditionSkin,
        private readonly firstLevel = 0,
    ) {
        for (const type of TYPES) this.listen(this.box(type), () => this.choose(type));
        for (const lev of LEVELS) this.listen(skin[`lev_${lev}`], () => this.chooseLevel(lev));
    }

    private listen(box: CheckBox | undefined, choose: () => void): void {
        box?.addEventListener(Event.CHANGE, () => {
            this.isChanged = true;
            choose();
        });
    }

    private box(type: number) {
        return partN(this.skin, 'check', type);
    }

    /** @param type one of `JOIN_CONDITION`, or -1 for none */
    choose(type: number, lev = this.lev || this.firstLevel): void {
        for (const it of TYPES) ui.SetSelected(this.box(it), it === type);
        ui.ShowCtrl(this.skin.lev_g, type === JOIN_CONDITION.level);
        this.chooseLevel(type === JOIN_CONDITION.level ? lev : 0);
    }

    private chooseLevel(lev: number): void {
        if (lev) this.lev = lev;
        for (const it of LEVELS) ui.SetSelected(this.skin[`lev_${it}`], it === lev);
    }

    /** Type and value; nothing when none is chosen, or the level is missing, which is told. */
    get chosen(): [type: number, value: number] | undefined {
        const type = TYPES.find(it => ui.IsSelected(this.box(it)));
        if (type === undefined) return undefined;
        const value = type === JOIN_CONDITION.level ? this.lev : 0;
        if (type !== JOIN_CONDITION.level || value) return [type, value];
        ui.refuse(TEXT.chooseJoinLevel);
        return undefined;
    }
}
