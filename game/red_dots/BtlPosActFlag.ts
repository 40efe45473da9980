import { Ins } from '#core';

/** The red dot of the offer to open a position early. @stub red_dots */
export class BtlPosActFlag {
    static get Ins(): BtlPosActFlag {
        return Ins(BtlPosActFlag);
    }

    get GodMer_Act_Flag(): number {
        return 0;
    }

    set OnClick(_key: number) {}
}
