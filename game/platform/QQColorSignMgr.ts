import { Ins } from '#core';

/** The colour signs of one platform. @stub platform */
export class QQColorSignMgr {
    static get Ins(): QQColorSignMgr {
        return Ins(QQColorSignMgr);
    }

    init(): void {}
}
