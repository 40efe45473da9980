import { Ins, type InBuffer } from '#core';

/** The player's tutor, pupils, and what they share. @stub social */
export class TutorMgr {
    static get Ins(): TutorMgr {
        return Ins(TutorMgr);
    }

    AddPupilApply(_r: InBuffer): void {}
    DelTutorId(_player: number): void {}
    ParseTutorRelation(_r: InBuffer): void {}
    ParseTutorInfo(_r: InBuffer): void {}
    ParsePupilsInfo(_r: InBuffer): void {}
    SetRecieveFlag(_on = true): void {}
    SetMCCount(_count: number): void {}
    ParseMCInfo(_r: InBuffer): void {}
    ParseMCInfos(_r: InBuffer): void {}
    ResetMCInfos(): void {}
    ParseMPGifts(_r: InBuffer): void {}
    ParseMPGift(_r: InBuffer): void {}
    DelGift(_gift: number): void {}

    InitMPInfos(): void {}
}
