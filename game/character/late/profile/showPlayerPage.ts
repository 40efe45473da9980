import { GetSexDesc, JOB_STAGE, jobTitle, LEV_GET_RING, MainCommon, s_rank_pos, ui, VQServerIpMgr } from '#game';
import type { UserInfoSkin } from '#types';
import { TEXT } from '#texts';

/** The player whom a page shows. */
interface PagePlayer {
    id: number;
    name: string;
    look: number;
    level: number;
    power: number;
    /** A chat robot's stage lies below the first. */
    jobStage: number;
    /** His server. */
    server: number;
    guild?: string;
    /** Rank of his head title; 0 for none. */
    headRank: number;
    vip: number;
    freeVip: number;
    hasMonthCard: boolean;
    hasWeekCard: boolean;
}

/** Fills what the player's own page and the pages of others have in common. */
export function showPlayerPage(skin: UserInfoSkin, player: PagePlayer): void {
    const { look, jobStage, headRank, vip, freeVip } = player,
        server = VQServerIpMgr.Ins.Get_s_serverip(player.server),
        title = headRank ? s_rank_pos.Ins.QueryEx(LEV_GET_RING, headRank, look) : undefined;
    MainCommon.showCommonRoleAvatar(skin.avatar, look, jobStage, player.id);
    ui.SetText(skin.uname, player.name);
    ui.SetStr(skin.lev, TEXT.rankLevel, player.level);
    ui.SetText(skin.battle_power, MainCommon.MoneyFormate(player.power));
    ui.SetStr(skin.sex, TEXT.heroSex, GetSexDesc(look));
    ui.SetStr(skin.job_desc, TEXT.heroJob, jobTitle(look, Math.max(JOB_STAGE.first, jobStage)));
    ui.SetText(skin.sevice, server ? ui.text(TEXT.heroServer, server.region_P, server.name) : '');
    ui.SetStr(skin.family, TEXT.heroGuild, player.guild || ui.text(TEXT.noneYet));
    ui.showInLayout(skin.touxianG, !!title);
    ui.SetText(skin.touxian_name, title?.name ?? '');
    ui.SetImg(skin.touxian, title?.img ?? '');
    ui.showInLayout(skin.month_card, player.hasMonthCard);
    ui.showInLayout(skin.week_card, player.hasWeekCard);
    ui.showInLayout(skin.craftsman_card, vip > 0);
    ui.SetText(skin.svip, vip);
    ui.showInLayout(skin.lifelong_card, freeVip > 0);
    ui.SetText(skin.vip, freeVip);
}
