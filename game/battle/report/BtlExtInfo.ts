import { ATTR, BattleTrainInfo, CARD_KIND, ownAttr, ownName, VQCardInfoMgr, VQUserCardInfoMgr, type ElementInfo } from '#game';

/** The battle positions of the two mercenaries beside the hero. */
const MERCENARY_POSITIONS = [7, 9];

/** Name, looks and rank of one fighter. */
export class BtlExtInfo {
    userName = '';
    petflag = 0;
    nMerTypeId1 = 0;
    nMerTypeId2 = 0;
    vipLev = 0;
    jobQuality = 0;
    gloryTypeId = 0;
    gloryLimiTime = 0;
    pointPos = 0;
    idCard = 0;
    rankLev = 0;
    decorationCard = 0;
    /** By `CARD_KIND`. */
    trainInfo: Record<number, BattleTrainInfo | undefined> = {};
    petEles: ElementInfo[] = [];

    _onNew(): void {
        this.Clear();
    }

    Clear(): void {
        this.userName = '';
        this.petflag = this.nMerTypeId1 = this.nMerTypeId2 = this.vipLev = this.jobQuality = 0;
        this.gloryTypeId = this.gloryLimiTime = this.pointPos = this.idCard = this.rankLev = this.decorationCard = 0;
        this.trainInfo = {};
        this.petEles = [];
    }

    /** Fills it from what the client knows of the player, for a battle without a report. */
    describeOwnHero(): void {
        const looks = VQUserCardInfoMgr.Ins;
        [this.nMerTypeId1, this.nMerTypeId2] = MERCENARY_POSITIONS.map(pos => VQCardInfoMgr.Ins.GetMerSkinCardInfo(pos)?.TypeID ?? 0);
        this.vipLev = ownAttr(ATTR.vipLevel);
        this.userName = ownName();
        this.gloryTypeId = looks.GetCardId(CARD_KIND.headRing);
        for (let trainType: number = CARD_KIND.wing; trainType <= CARD_KIND.specialArmour; trainType++) {
            const nRankLev = looks.Query(trainType)?.rankLev;
            if (nRankLev !== undefined)
                this.trainInfo[trainType] = BattleTrainInfo.of({ trainType, nRankLev, nCardType: looks.GetCardId(trainType) });
        }
    }

    GetTrainInfo(trainType: number): BattleTrainInfo | undefined {
        return this.trainInfo[trainType];
    }
}
