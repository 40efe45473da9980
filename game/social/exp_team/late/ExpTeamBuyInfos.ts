import { Observer } from '#core';
import { EVT_EXP_TEAM_SPEED_UPS } from '#game';
import { s_exp_team, type ExpTeamBuyInfo, type s_exp_team_item } from '#late';

/** The speed-ups that the player has given and received today, by tier. */
export class ExpTeamBuyInfos {
    private readonly infos = new Map<number, ExpTeamBuyInfo>();

    reset(): void {
        this.infos.clear();
    }

    setAll(infos: readonly ExpTeamBuyInfo[]): void {
        this.infos.clear();
        for (const it of infos) this.infos.set(it.rank, it);
        Observer.dispatchEvent(EVT_EXP_TEAM_SPEED_UPS);
    }

    update(info: ExpTeamBuyInfo): void {
        this.infos.set(info.rank, info);
        Observer.dispatchEvent(EVT_EXP_TEAM_SPEED_UPS);
    }

    getBuyInfo(rank: number): ExpTeamBuyInfo | undefined {
        return this.infos.get(rank);
    }

    /** The tier of the next speed-up; the highest once all are used. */
    getCfgItem(): s_exp_team_item | undefined {
        const tiers = s_exp_team.Ins.getTiers();
        return tiers.find(it => it.left_times > 0) ?? tiers.at(-1);
    }
}
