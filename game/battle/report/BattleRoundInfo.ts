import { InBuffer } from '#core';
import { BATTLE_TYPE, BattleHeader, BattleInfoMgr, FORM_BLOCK, type BattleCard } from '#game';

/** A kept block is read from its own start, as often as needed. */
const reread = (block: InBuffer) => new InBuffer(block.dataBuff, block.baseOffset + block.curOffset, block.left);

/** One battle of a series: its header, and its blocks as they came. */
export class BattleRoundInfo extends BattleHeader {
    override bSendReport = true;
    readonly formInfos: InBuffer[] = [];
    readonly trainInfos: InBuffer[] = [];
    readonly trainInfosExt: InBuffer[] = [];
    readonly trainNames: InBuffer[] = [];
    readonly batdatas: InBuffer[] = [];
    readonly batDescs: InBuffer[] = [];
    readonly petInfos: InBuffer[] = [];
    readonly gmInfos: InBuffer[] = [];
    private campInfos?: BattleCard[];

    get IdTarget(): number {
        return this.idTarget;
    }
    get NTopType(): number {
        return this.nTopType;
    }
    get NbattleId(): number {
        return this.nBattleId;
    }
    get U8Win(): number {
        return this.u8Win;
    }
    get NErr(): number {
        return this.nErr;
    }
    get NtotalRound(): number {
        return this.nTotalRound;
    }
    get SendReport(): boolean {
        return this.bSendReport;
    }

    /** Starts this battle. */
    PushIntoBattleInfo(): void {
        const store = BattleInfoMgr.Ins;
        store.OnOneUnitBeg(this.nErr, this.nBattleId, this.u8Win, this.nTotalRound, BATTLE_TYPE.player, this.nTopType, 0, this.bSendReport);
        for (const [blocks, parse] of [
            [this.formInfos, store.ParseForm],
            [this.trainInfos, store.ParseTrainInfo],
            [this.trainInfosExt, store.ParseTrainInfoExt],
            [this.trainNames, store.ParseTrainName],
            [this.batdatas, store.ParseData],
            [this.batDescs, store.ParseDesc],
            [this.petInfos, store.ParsePetInfos],
            [this.gmInfos, store.ParseGmInfos],
        ] as const)
            for (const block of blocks) parse.call(store, reread(block));
        store.OnOneUnitEnd();
        store.OnAllEvtRcv();
    }

    getCampInfos(): BattleCard[] {
        return (this.campInfos ??= this.formInfos.flatMap(block =>
            FORM_BLOCK.read(reread(block)).map((card, id) => Object.assign(card, { id })),
        ));
    }

    /** Card types by slot. */
    getPosArr(camp: number): Record<number, number> {
        const cards = this.getCampInfos().filter(card => card.camp === camp);
        return Object.fromEntries(cards.map(card => [card.real_pos, card.card_type]));
    }
}
