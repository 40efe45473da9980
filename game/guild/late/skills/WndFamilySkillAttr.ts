/*
 * Lists the summed attributes of the player's guild skills with their battle power and level
 * limit. The window keeps no state of its own: it asks for the skills when it opens and redraws
 * from the managers at each skills, guild or contribution event.
 */
import { Ins, Observer } from '#core';
import { EVT_GUILD_INFO, EVT_GUILD_SKILLS, ITEM, MainCommon, partN, s_effect, ui, VQAttrObserver, VQGuildMgr, WND, WndBase } from '#game';
import { MsgGuild, s_guild_skill, VQGuildSkill } from '#late';
import type { FamilySkillAttrSkin } from '#types';
import { TEXT } from '#texts';

const LINES = 8;

/** What all guild skills of the player give together. */
export class WndFamilySkillAttr extends WndBase<FamilySkillAttrSkin> {
    static get Ins(): WndFamilySkillAttr {
        return Ins(WndFamilySkillAttr);
    }
    static wnd = { id: WND.guildSkillAttributes, skin: 'FamilySkillAttrSkin', need_black: true };

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_SKILLS, EVT_GUILD_INFO]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.guildContribution, this.OnUpdateUI);
        MainCommon.UpdateHeroRolePart(this.curSkin);
        MsgGuild.CreateQueryMyGuildSkill().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        // The level limit depends on the guild's level, so nothing is drawn before the guild is
        // known; the guild event then draws it.
        if (!skin || !guild) return;
        const { tbp, attr, mlev } = VQGuildSkill.Ins.GetSkillInfo(),
            lines = Object.entries(attr);
        ui.SetText(skin.battle_power, tbp);
        ui.SetStr(skin.skillLev, TEXT.guildSkillLowestAndLimit, mlev, s_guild_skill.Ins.getMaxSkillLevByGuildLev(guild.lev));
        // With three attributes, labels 1 to 3 are filled and 4 to 8 hidden. A ninth attribute
        // would not be shown.
        for (let i = 0; i < LINES; i++) {
            const label = partN(skin, 'att', i + 1);
            ui.showInLayout(label, !!lines[i]);
            if (lines[i]) ui.SetText(label, `${s_effect.Ins.QueryDesc(Number(lines[i][0]))} +${lines[i][1]}`);
        }
    }
}
