import { Ins } from '#core';
import { cellsFrom, keyTable, RowOf } from '#game';

/** Stages of a group lottery. */
export const GROUP_LOTTERY_MAX_ATTR_NUM = 3;

/** A round of the group lottery: the more take part, the better the gift. */
export class s_group_lottery_item extends RowOf({
    ID: 0,
    Act_type: 0,
    Round_id: 0,
    Package_id: 0,
    Need_num1: 0,
    Package_id1: 0,
    Need_num2: 0,
    Package_id2: 0,
    Need_num3: 0,
    Package_id3: 0,
}) {
    /** The gift of a stage. */
    getAttrType(stage: number): number {
        return cellsFrom(this, 'Package_id1', GROUP_LOTTERY_MAX_ATTR_NUM, 2)[stage - 1] ?? 0;
    }
}

export class s_group_lottery extends keyTable(s_group_lottery_item) {
    static get Ins(): s_group_lottery {
        return Ins(s_group_lottery);
    }

    /** The last round of each activity. */
    private readonly roundDic = this.rowBy('Act_type');

    getMaxRound(actType: number): number {
        return Math.max(0, this.look(this.roundDic[this.getIndex(actType)])?.Round_id ?? 0);
    }

    getIndex(actType: number): number {
        return actType;
    }
}
