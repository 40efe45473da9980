import { Ins, Observer } from '#core';
import { EVT_ACHIEVE_GOT, EVT_ACHIEVE_PROGRESS, GUILD_REWARDS_CATEGORY, s_achieve, ui, WND, WndBase } from '#game';
import { GoalTbl } from '#late';
import type { FamilyRewardsSkin } from '#types';

/** What the guild's activity of the day pays each member. */
export class WndFamilyRewards extends WndBase<FamilyRewardsSkin> {
    static get Ins(): WndFamilyRewards {
        return Ins(WndFamilyRewards);
    }
    static wnd = { id: WND.guildLivenessRewards, skin: 'FamilyRewardsSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GoalTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_ACHIEVE_GOT]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, s_achieve.Ins.QuerySubList(GUILD_REWARDS_CATEGORY));
    }
}
