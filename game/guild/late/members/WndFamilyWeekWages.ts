import { Ins, Observer } from '#core';
import {
    DEPTH,
    EVT_GUILD_INFO,
    GUILD_ACTIVE_WEEK_WAGE,
    GUILD_ACTIVE_WEEK_WAGE_COEFFICIENT,
    GUILD_ACTIVE_WEEK_WAGE_ITEM,
    GUILD_ACTIVE_WEEK_WAGE_MY_COEFFICIENTEK_WAGE,
    MainCommon,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    type MyGuildInfo,
} from '#game';
import { s_guild_job, s_guild_up } from '#late';
import type { FamilyWeekWagesSkin } from '#types';
import { TEXT } from '#texts';

const share = (value: number, tenThousandths: number) => Math.floor((value * tenThousandths) / 10000);

/** A member's pay of the week: a base, his part of the guild's pool by his job, and his own points. */
export function wageAlgorithm({
    nTotalWeekWage,
    nMyWeekWage,
    lev,
    job,
}: Pick<MyGuildInfo, 'nTotalWeekWage' | 'nMyWeekWage' | 'lev' | 'job'>): number {
    const perMember = Math.floor(nTotalWeekWage / s_guild_up.Ins.GetMaxMember(lev)),
        byJob = share(share(perMember, GUILD_ACTIVE_WEEK_WAGE_COEFFICIENT), s_guild_job.Ins.GetPositionBonus(job));
    return GUILD_ACTIVE_WEEK_WAGE + byJob + share(nMyWeekWage, GUILD_ACTIVE_WEEK_WAGE_MY_COEFFICIENTEK_WAGE);
}

/** What the player will be paid for this week. */
export class WndFamilyWeekWages extends WndBase<FamilyWeekWagesSkin> {
    static get Ins(): WndFamilyWeekWages {
        return Ins(WndFamilyWeekWages);
    }
    static wnd = { id: WND.guildWages, skin: 'FamilyWeekWagesSkin', zVal: DEPTH.guildPay, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildWagesRulesTitle, TEXT.guildWagesRules));
        this.AddEvt('Btn_Yes', this.SimpleClose);
        this.AddEvt('item', e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_INFO, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        ui.SetText(skin?.Txt_info1, guild.nTotalWeekWage);
        ui.SetText(skin?.Txt_info2, guild.nMyWeekWage);
        ui.SetText(skin?.Txt_info3, s_guild_job.Ins.GetJobName(guild.job));
        MainCommon.SetItemById(skin?.item, GUILD_ACTIVE_WEEK_WAGE_ITEM, wageAlgorithm(guild));
    }
}
