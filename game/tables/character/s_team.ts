import { Ins } from '#core';
import { CARD_KIND, GM_BATTLE_MAX_NUM, KeyTable, RowOf, valuesOf, type Row } from '#game';

/** A team level: its experience and the battle seats it opens. */
export class s_team_item extends RowOf({
    lev: 0,
    exp: 0,
    /** Battle seats of god mercenaries, of pets, and the pets' waiting seats. */
    posNum: 0,
    petNum: 0,
    waitPetNum: 0,
    godMerNum: 0,
    chatNum: 0,
}) {}

export class s_team extends KeyTable(s_team_item) {
    static get Ins(): s_team {
        return Ins(s_team);
    }

    private readonly _arrs = this.allRows();
    private MAX_TEAM_LEV = 0;

    /** -1 before the table is read. */
    get maxLev(): number {
        if (this.MAX_TEAM_LEV <= 0) this.MAX_TEAM_LEV = this._arrs.reduce((max, row) => Math.max(max, this.look(row).lev), -1);
        return this.MAX_TEAM_LEV;
    }

    GetMinLevByWaitPetPosNum(n: number): number {
        return this.minLev('waitPetNum', n);
    }

    GetMinLevByPetPosNum(n: number): number {
        return this.minLev('petNum', n);
    }

    GetMinLevByGMerPosNum(n: number): number {
        return this.minLev('posNum', n);
    }

    GetMinLev(mainType: number, n: number): number | undefined {
        return mainType === CARD_KIND.mercenary
            ? this.GetMinLevByPetPosNum(n)
            : mainType === CARD_KIND.godMercenary
              ? this.GetMinLevByGMerPosNum(n)
              : undefined;
    }

    GetGodMerNumMax(_flag = false): number {
        return GM_BATTLE_MAX_NUM;
    }

    GetPetNumMax(lev = -1): number {
        return this.Query(lev === -1 ? this.maxLev : lev)?.petNum ?? 0;
    }

    GetWaitPetSupportNumMax(lev = -1): number {
        return this.Query(lev === -1 ? this.maxLev : lev)?.waitPetNum ?? 0;
    }

    /** The experience of a level, many times over. */
    GetExpRate(lev: number, rate = 1): number {
        return Math.floor((this.Query(lev)?.exp ?? 0) * rate);
    }

    /** The lowest level with exactly that many seats; above the highest when there is none. */
    private minLev(seats: 'posNum' | 'petNum' | 'waitPetNum', n: number): number {
        const row = valuesOf<Row>(this.dicData).find(it => this.look(it)[seats] === n);
        return row ? this.look(row).lev : this.maxLev + 1;
    }
}
