import { Ins } from '#core';
import { ChallengeDataMgr, RechargeFirstMgr, RowOf, TableOf, ui, VQActivityMapMgr } from '#game';
import { TEXT } from '#texts';

export class s_battle_skip_item extends RowOf({
    id: 0,
    actType: 0,
    /** What allows the earlier round: 0 nothing, 1 the map has been passed before, 2 so many fights. */
    condition_type: 0,
    condition_value: 0,
    /** Round with the condition, round without it. */
    skip_round: 0,
    max_skip_round: 0,
    /** The first recharge decides. */
    fst_recharge: 0,
    fst_recharge_skip_round: 0,
}) {
    /** Whether the battle may be skipped now; a refusal may say what is missing. */
    canSkip(actType: number, curRound: number, mapItem: { id: number } | null | undefined, showTip = false): boolean {
        const refuse = (text: number, ...args: number[]) => showTip && ui.refuse(text, ...args);
        const from = (round: number) => curRound >= round || refuse(TEXT.skipFromRound, round);
        if (this.onlyCheckFstRecharge()) return from(this.fst_recharge_skip_round);
        if (this.condition_type < 0 || this.condition_type > 2) return true;
        if (this.condition_type && this.isMet(actType, mapItem)) return from(this.skip_round);
        if (this.fst_recharge) return refuse(TEXT.skipNeedsFirstRecharge);
        if (!this.condition_type) return from(this.max_skip_round);
        if (curRound >= this.max_skip_round) return true;
        return this.condition_type === 1 ? refuse(TEXT.passStageBeforeSkip) : refuse(TEXT.fightMoreBeforeSkip, this.condition_value);
    }

    checkFstRecharge(round: number): boolean {
        return this.onlyCheckFstRecharge() && round >= this.fst_recharge_skip_round;
    }

    onlyCheckFstRecharge(): boolean {
        return this.fst_recharge !== 0 && RechargeFirstMgr.Ins.isGot();
    }

    private isMet(actType: number, mapItem: { id: number } | null | undefined): boolean {
        if (this.condition_type === 2) return ChallengeDataMgr.Ins.getChallengeTimes(actType) >= this.condition_value;
        return !!mapItem && VQActivityMapMgr.Ins.hasWonOn(actType, mapItem.id);
    }
}

/** From which round battles may be skipped, by activity type. */
export class s_battle_skip extends TableOf(s_battle_skip_item) {
    static get Ins(): s_battle_skip {
        return Ins(s_battle_skip);
    }

    private readonly acts = this.rowBy('actType');

    getByActType(actType: number): s_battle_skip_item | undefined {
        return this.view(this.acts[actType]);
    }

    isAvailable(actType: number): boolean {
        return actType in this.acts;
    }
}
