import { ACT_TYPE, ComPKMgr, SendaiMgr, SHOP, ui, VQActivityMapMgr, VQGuildMgr, RANK_TYPE } from '#game';

/** How far the player has come in what unlocks a shop's goods; 0 for a shop without a lock. */
export function shopLockValue(type: number, activity: number): number {
    const fights = (activityType: number) => VQActivityMapMgr.Ins.CalcActDataBattleTimes(activityType);
    switch (type) {
        case SHOP.arena:
            return ComPKMgr.Ins.GetHisTopRank();
        case SHOP.rankPlace:
            return ui.callInsFn('RankDataMgr', 'getUserTop', RANK_TYPE.glory) ?? 0;
        case SHOP.materialCopy:
            return fights(ACT_TYPE.materialCopy);
        case SHOP.personalBoss:
            return fights(ACT_TYPE.personalBoss);
        case SHOP.areaBoss:
            return fights(ACT_TYPE.areaBoss);
        case SHOP.equipmentCopyPoints:
            return fights(ACT_TYPE.equipmentCopy);
        case SHOP.supply:
            return fights(ACT_TYPE.supplyCopy);
        case SHOP.guild:
        case SHOP.guildGoods:
            return (VQGuildMgr.Ins.GetMyGuildId() && VQGuildMgr.Ins.GetMyGuildInfo()?.lev) || 0;
        case SHOP.serverWarStars:
            return ui.callInsFn('ServerWarDataMgr', 'GetStarTotal') ?? 0;
        case SHOP.serverWarFights:
            return ui.callInsFn('ServerWarDataMgr', 'GetBtlTimesTotal') ?? 0;
        case SHOP.godTrial:
        case SHOP.godTrialElements:
        case SHOP.kingGodWay:
            return SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial);
        case SHOP.godKingPalace: {
            const record = VQActivityMapMgr.Ins.GetActivityItem(activity);
            return record ? record.i64PhaseMax + Number(record.IsPhaseMax) : 0;
        }
        default:
            return 0;
    }
}
