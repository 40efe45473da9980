import { Ins } from '#core';
import { BaseItemRenderer, MainCommon, ui, VQGuildMgr, WND } from '#game';
import { s_guild_up, WndGuildListBase, type GuildInfo } from '#late';
import type { FamilyRankSkin, FamilyRankTblSkin } from '#types';
import { TEXT } from '#texts';

/** The ranking of the guilds, with the player's own one on top. */
export class WndFamilyRank extends WndGuildListBase<FamilyRankSkin> {
    static get Ins(): WndFamilyRank {
        return Ins(WndFamilyRank);
    }
    static wnd = { id: WND.guildRank, skin: 'FamilyRankSkin', need_black: true };

    protected readonly rowClass = FamilyRankTbl;

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        ui.ShowCtrl(skin?.own, !!guild);
        if (!guild) return;
        ui.SetText(skin?.rank_txt0, guild.pos || ui.text(TEXT.unranked));
        ui.SetText(skin?.FamilyName0, guild.guildName);
        ui.SetText(skin?.FamilInfo0, guild.leaderName);
        ui.SetText(skin?.BattlePower, MainCommon.MoneyFormate(guild.battlePower));
    }
}

export class FamilyRankTbl extends BaseItemRenderer<FamilyRankTblSkin, GuildInfo> {
    static skin = 'FamilyRankTblSkin';

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetText(parts.BattlePower, MainCommon.MoneyFormate(data.battlePower));
        ui.SetText(parts.FamilyName, data.guildName);
        ui.SetStr(parts.FamilyLev, TEXT.fetterLevel, data.lev);
        ui.SetText(parts.FamilInfo, data.leaderName);
        ui.SetText(parts.rank_txt, data.pos);
        ui.SetText(parts.FamilyMember, `${data.memberNum}/${s_guild_up.Ins.GetMaxMember(data.lev)}`);
        MainCommon.showRankUITbl(parts, data.pos, 'rank_img', 'bg');
        ui.ShowCtrl(parts.rank_txt, !parts.rank_img.visible);
    }
}
