/*
 * Shows the guild skills and lets the player raise the chosen one. Levels come from VQGuildSkill,
 * costs and attributes from s_guild_skill; the window itself keeps only the chosen slot and the
 * level noted for a raise in progress. OnInit subscribes before it asks the server for the skills,
 * and the events redraw everything. A raise is only a request: the window changes when a skills
 * event comes, and onSkills compares the new level with the noted one.
 */
import { Ins, Observer, UIEffect } from '#core';
import {
    EVT_GUILD_INFO,
    EVT_GUILD_SKILLS,
    FLAG,
    GetEffectVal,
    GUILD_SKILL_NUM,
    ITEM,
    MainCommon,
    NAV_PAGE,
    partN,
    s_effect,
    ui,
    VQAttrObserver,
    VQGuildMgr,
    WND,
    WndBase,
    WndNavMgr,
    type Dic,
} from '#game';
import { MsgGuild, s_guild_skill, VQGuildSkill } from '#late';
import type { FamilySkillSkin } from '#types';
import { TEXT } from '#texts';

const RAISED = 'burst';
const LINES = 2;

/**
 * Gives one line for each attribute, name first and then the signed value. A missing set of
 * attributes gives no lines, which is what a skill without a further level needs.
 */
const describe = (attrs: Dic<number> = {}, sign = '') =>
    Object.entries(attrs).map(([type, value = 0]) => `${s_effect.Ins.QueryDesc(Number(type))} ${sign}${GetEffectVal(Number(type), value)}`);

/** A skill has the name of the attribute that it raises most. */
const titleOf = (slot: number) => s_effect.Ins.QueryDesc(s_guild_skill.Ins.GetUpCostItem(slot, 0)?.attType1 ?? 0);

/** The player's guild skills. The lowest one is chosen first. */
export class WndFamilySkill extends WndBase<FamilySkillSkin> {
    static get Ins(): WndFamilySkill {
        return Ins(WndFamilySkill);
    }
    static wnd = { id: WND.guildSkills, skin: 'FamilySkillSkin' };

    /** The chosen slot, from 1. */
    private slot = 1;
    /** The level that the player asked to leave, so that the answer is celebrated. */
    private raising = -1;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // Each handler keeps its own slot, since `let` binds a new variable in each round.
        // Choosing a skill is local and asks the server for nothing.
        for (let slot = 1; slot <= GUILD_SKILL_NUM; slot++)
            this.AddEvtObj(partN(this.curSkin, 'skill', slot), () => {
                this.slot = slot;
                this.OnUpdateUI();
            });
        this.AddClickCTEvt('levup', this.onLevUp);
        this.AddEvt('sum', () => ui.openFor(WND.guildSkillAttributes));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_SKILLS, this.onSkills);
        this.listen(Observer, EVT_GUILD_INFO, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.guildContribution, this.OnUpdateUI);
        this.listenFlag(FLAG.guild, () => WndNavMgr.Ins.onFlag(NAV_PAGE.guild));
        // The first choice is made from the data at hand. The answer to the request below redraws
        // the window but does not move the choice.
        this.slot = VQGuildSkill.Ins.GetSkillInfo().pos;
        MsgGuild.CreateQueryMyGuildSkill().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, slot } = this,
            table = s_guild_skill.Ins,
            lev = VQGuildSkill.Ins.GetSkillLev(slot),
            next = table.GetUpCostItem(slot, lev),
            guildLev = VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0;
        if (!skin) return;
        for (let it = 1; it <= GUILD_SKILL_NUM; it++) {
            const cell = partN(skin, 'skill', it);
            ui.SetImg(cell?.icon, table.GetDefRes(it));
            ui.SetText(cell?.title, titleOf(it));
            ui.SetText(cell?.lev, `Lv.${VQGuildSkill.Ins.GetSkillLev(it)}`);
            ui.ShowCtrl(cell?.chosen, it === slot);
            // A status of 0 means that nothing stands in the way of raising the skill; the button
            // below uses the same test.
            ui.ShowCtrl(cell?.flag, table.checkUpStatus(it, VQGuildSkill.Ins.GetSkillLev(it)) === 0);
        }
        ui.SetImg(skin.icon, table.GetDefRes(slot));
        ui.SetText(skin.skill_lev, `${titleOf(slot)} Lv.${lev}`);
        // A skill without a current row borrows the attribute types of the next one with the value
        // 0. If the next row gives {3: 50}, the line shows attribute 3 at 0 and the gain beside
        // it.
        const now = describe(
                table.GetCurItem(slot, lev)?.attObj ?? Object.fromEntries(Object.keys(next?.attObj ?? {}).map(type => [type, 0])),
            ),
            gain = describe(table.GetUpObj(slot, lev), '+');
        for (let i = 0; i < LINES; i++) {
            // Lines without an attribute are emptied, or they would keep the text of the skill
            // chosen before.
            ui.SetText(partN(skin, 'att', i + 1), now[i] ?? '');
            // The name already stands in the line beside it, so only the part from the plus sign
            // on is kept: "Attack +50" becomes "+50".
            ui.SetText(partN(skin, 'gain', i + 1), gain[i]?.slice(gain[i].indexOf('+')) ?? '');
        }
        ui.ShowCtrl(skin.next_g, !!next);
        ui.ShowCtrl(skin.max, !next);
        // All that follows reads the next row, which a skill at its highest level does not have.
        if (!next) return;
        ui.SetTextByFlag(skin.guild_lev, ui.text(TEXT.unlocksAtGuildLevel, next.guildLev), guildLev >= next.guildLev);
        MainCommon.showCost(skin.cost_item, skin.cost, next.uplev_cost_item, next.uplev_cost_num1);
        ui.toggleAbleShow(skin.levup, table.checkUpStatus(slot, lev) === 0);
    }

    private onLevUp(): void {
        const lev = VQGuildSkill.Ins.GetSkillLev(this.slot);
        // Any status other than 0 ends the attempt before something is noted or sent.
        if (s_guild_skill.Ins.checkUpStatus(this.slot, lev, true)) return;
        this.raising = lev;
        MsgGuild.RaiseGuildSkillReq(this.slot).send();
    }

    private onSkills(): void {
        // With 4 noted, an event that brings level 5 shows the effect, and one that still has
        // level 4 does not. The note is cleared in both cases, so later events celebrate nothing
        // by mistake.
        if (this.raising >= 0 && VQGuildSkill.Ins.GetSkillLev(this.slot) > this.raising)
            UIEffect.AddEffectFront(this.curSkin?.ani, RAISED, undefined, 1);
        this.raising = -1;
        this.OnUpdateUI();
    }
}
