import { Ins } from '#core';

/** Opponents on the climbing map. @stub lotteries */
export class DxtMapMonsMgr {
    static get Ins(): DxtMapMonsMgr {
        return Ins(DxtMapMonsMgr);
    }

    SetkAuto(_kind: number, _on: boolean): void {}
}
