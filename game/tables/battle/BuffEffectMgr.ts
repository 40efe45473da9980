import { Ins } from '#core';
import { VQDataMgrBase, type s_buff_info_item } from '#game';

/** An animation on the bearer of a buff. */
export interface BuffEffect {
    tag: string;
    /** Offset, in widths and heights of the role. */
    oX?: number;
    oY?: number;
    /** Further offset, in points. */
    offY?: number;
    sX?: number;
    sY?: number;
    /** How often it plays; -1 is as long as the buff lasts. */
    PTimes?: number;
    IsBack?: boolean;
    /** What the role shouts. */
    ss?: string;
    /** Shows that the role plays when the buff comes and goes. */
    showskill_in?: number;
    showskill_out?: number;
}

export interface BuffEffects {
    /** While the buff is on. */
    effect?: BuffEffect;
    /** Shown each time the buff does its work. */
    effectTrg?: BuffEffect;
}

/** What buffs look like. A row is an id and its `BuffEffects`. */
export class BuffEffectMgr extends VQDataMgrBase {
    static get Ins(): BuffEffectMgr {
        return Ins(BuffEffectMgr);
    }

    Query(buff: s_buff_info_item | undefined): BuffEffects | undefined {
        return buff && this.dicData[buff.effect]?.[1];
    }
}
