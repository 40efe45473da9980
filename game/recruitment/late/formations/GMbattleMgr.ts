import { Ins } from '#core';
import {
    FORM_TYPE,
    GMPkFormationMgr,
    HUNT_BOSS_OPEN_LEV,
    s_sys_open_limit,
    SendaiMgr,
    SkinSkillMgr,
    SYSTEM,
    TROOP,
    VQGuildMgr,
    VQTrupFormationMgr,
} from '#game';
import { ChipPKMgr, FamilyContendMgr, MineMgr } from '#late';

/** Fetches what the windows of a formation need. */
export class GMbattleMgr {
    static get Ins(): GMbattleMgr {
        return Ins(GMbattleMgr);
    }

    /** Asks for the positions and skin skills that are missing, of the formation or of its whole troop. */
    reqBattlePositon(formType: number): void {
        if (!this.checkOpen(formType)) return;
        const types = VQTrupFormationMgr.Ins.getSharingTypes(formType);
        for (const type of types) GMPkFormationMgr.Ins.checkGloryData(type);
        if (types.some(type => !SkinSkillMgr.Ins.getSkinSkillInfo(type))) SkinSkillMgr.Ins.reqSkinSkillInfo(formType);
    }

    /** Whether the feature behind a formation type is open. */
    checkOpen(formType: number): boolean {
        const troops = VQTrupFormationMgr.Ins,
            troop = troops.getTrupType(formType);
        if (troop === TROOP.godTrial) return SendaiMgr.Ins.checkMultiBattle(troops.getDefaltOrderIndex(formType) + 1);
        if (troop === TROOP.mine) return MineMgr.Ins.isMineOpen();
        switch (formType) {
            case FORM_TYPE.glory:
                return s_sys_open_limit.Ins.checkOpen(SYSTEM.godPk);
            case FORM_TYPE.trialFire:
            case FORM_TYPE.trialWater:
            case FORM_TYPE.trialWood:
                return SendaiMgr.Ins.IsOpenElement();
            case FORM_TYPE.expedition:
            case FORM_TYPE.expeditionSquad:
                return SendaiMgr.Ins.IsOpenExpedition();
            case FORM_TYPE.huntBoss:
                return (VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0) >= HUNT_BOSS_OPEN_LEV;
            case FORM_TYPE.petChallenge:
                return s_sys_open_limit.Ins.checkOpen(SYSTEM.petChallenge);
            case FORM_TYPE.chipPk:
                return ChipPKMgr.Ins.isValid(false);
            case FORM_TYPE.guildContend:
                return FamilyContendMgr.Ins.canEnterMain(false);
            default:
                return true;
        }
    }
}
