import { Ins, type InBuffer } from '#core';
import type { CardInfo } from '#game';

/** The cards that the player owns. */
export class VQCardInfoMgr {
    static get Ins(): VQCardInfoMgr { return Ins(VQCardInfoMgr); }

    GetCardInfoById(_uid: number): CardInfo | null { return null; }
    GetCardInfoByTypeId(_typeId: number): CardInfo | null { return null; }
    GetDicByCType(_mainType: number): CardInfo[] { return []; }
    /** Card types in the battle seats of a formation: 2 mercenaries, 24 god mercenaries. */
    GetBattleInfo(_mainType: number): number[] { return []; }
    GetWaitBattleInfo(_mainType: number): number[] { return []; }
    /** The uid of the owned card, or 0. */
    Active(_mainType: number, _typeId: number): number { return 0; }
    ParseCardInfo(_r: InBuffer): void {}
    GetBattlePosInfoFromSer(_r: InBuffer): void {}
    ParseCardTalentInfo(_r: InBuffer): void {}
    ParseCardTalentInfoList(_r: InBuffer): void {}
    ParseCardAmuletInfo(_r: InBuffer): void {}
    ParseCardAmuletInfoList(_r: InBuffer): void {}
    ParseCardExtSkillInfo(_r: InBuffer): void {}
    ParseCardExtSkillList(_r: InBuffer): void {}

    GetHeroInfo(): CardInfo | null { return this.GetDicByCType(1)[0] ?? null; }
    /** Skill slots that card windows show. */
    GetCardSkillNum(): number { return 12; }
    /** Type of the head ring that is worn. */
    readonly HeadRingTypeId: number = 0;
    /** The battle position of an owned card, 0 for none. */
    GetBattlePosIndex(_uid: number): number { return 0; }
    /** Talent slots of a mercenary. */
    GetCardTalentNum(): number { return 12; }
    /** Steps that one click makes in a rank. */
    getRankTimesChgVal(): number { return 1; }
    /** Changes of attributes are being counted, and will be shown. */
    willShowAttrFly = false;
}
