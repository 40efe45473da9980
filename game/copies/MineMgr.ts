import { Ins, type InBuffer } from '#core';
import type { MineChatLog } from '#game';

/** The mines, their owners and fights. @stub copies */
export class MineMgr {
    static get Ins(): MineMgr {
        return Ins(MineMgr);
    }

    sendBattle(_mine: number, _kind: number): void {}
    parseMineInfoList(_r: InBuffer): void {}
    parseMineInfo(_r: InBuffer): void {}
    parseMineUserData(_r: InBuffer): void {}
    parseMineLog(_r: InBuffer): void {}
    parseMineFamilyInfo(_r: InBuffer): void {}
    parseMineFamilyInfoBeg(): void {}
    parseMineFamilyInfoEnd(): void {}
    parseDailyScore(_r: InBuffer): void {}
    formateMineLog(_log: MineChatLog): string {
        return '';
    }

    isMineOpen(_showTip = false): boolean {
        return false;
    }

    isMinePriOpen(): boolean {
        return false;
    }
}
