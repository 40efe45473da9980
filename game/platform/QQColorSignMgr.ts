import { Ins } from '#core';

/** The colour signs of one platform. The game shows none, so start-up has nothing to prepare. */
export class QQColorSignMgr {
    static get Ins(): QQColorSignMgr {
        return Ins(QQColorSignMgr);
    }

    init(): void {}
}
