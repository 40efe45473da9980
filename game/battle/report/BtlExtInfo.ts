import type { BattleTrainInfo, ElementInfo } from '#game';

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

    GetTrainInfo(trainType: number): BattleTrainInfo | undefined {
        return this.trainInfo[trainType];
    }
}
