import type { Button, Image, Label } from '#engine';
import { ACT_TYPE, ATTR, clockText, ownAttr, SerTimeMgr, ui, VQGuildMgr } from '#game';
import { getBossLeftAmount, INSPIRED, s_guild_job, s_vie_battle_inspire, VIE_PERIODS, VQSSJSMgr } from '#late';
import { TEXT } from '#texts';

/** What the two windows of the vie battle have in common. */
export interface ViePanel {
    inspire: Button;
    inspire_cost: Image;
    inspire_cost_num: Label;
    inspire_buff: Label;
    bp_inspire: Button;
    bp_inspire_cost: Image;
    bp_inspire_cost_num: Label;
    bp_inspire_buff: Label;
    cooldown: Label;
    add: Button;
    recovery_time: Label;
    recovery_time1: Label;
}

export const fightsLeft = (): number => getBossLeftAmount(ACT_TYPE.vieGuard);

/** Seconds until a moment in ms. */
const secondsUntil = (ms: number): number => Math.max(0, Math.floor((ms - SerTimeMgr.Ins.NowRel) / 1000));

/** How long the altars can still be fought for. */
export function altarTimeLeft(): string {
    const period = VQSSJSMgr.Ins.CheckTime(),
        [isOpen] = period,
        closesAt = period[6];
    return isOpen ? ui.text(TEXT.altarBattleEndsIn, clockText(secondsUntil(closesAt))) : ui.text(TEXT.altarBattleNotOpen);
}

/** The present bonus, and the price of the next level. */
function showInspiration(kind: number, level: number, button: Button, icon: Image, cost: Label, bonus: Label): void {
    const next = s_vie_battle_inspire.Ins.QueryByTypeAndLv(kind, level + 1),
        { cost_type = 0, cost_num = 0 } = next ?? {};
    ui.ShowCtrl(icon, !!next);
    ui.ShowCtrl(cost, !!next);
    if (next) {
        ui.SetImgEx(icon, cost_type);
        ui.SetStr(cost, TEXT.ticketPrice, cost_num);
    }
    ui.SetStr(bonus, TEXT.percent, s_vie_battle_inspire.Ins.QueryByTypeAndLv(kind, level)?.percent ?? 0);
    ui.toggleAbleShow(button, !!next && VQSSJSMgr.Ins.CheckTime()[0], next ? TEXT.inspireClosed : TEXT.inspirationFull);
}

function showOwnInspiration(panel: ViePanel): void {
    const { inspire, inspire_cost, inspire_cost_num, inspire_buff } = panel;
    showInspiration(INSPIRED.player, ownAttr(ATTR.vieInspireLevel), inspire, inspire_cost, inspire_cost_num, inspire_buff);
}

/** All see the bonus of their guild; price and button are for those who may inspire it. */
function showGuildInspiration(panel: ViePanel): void {
    const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
        { bp_inspire, bp_inspire_cost, bp_inspire_cost_num, bp_inspire_buff } = panel;
    showInspiration(INSPIRED.guild, guild?.u8VieInspireTimes ?? 0, bp_inspire, bp_inspire_cost, bp_inspire_cost_num, bp_inspire_buff);
    const mayInspire = !!guild && s_guild_job.Ins.canInspireSSJS(guild.job);
    ui.ShowCtrl(bp_inspire, mayInspire);
    if (!mayInspire) for (const part of [bp_inspire_cost, bp_inspire_cost_num]) ui.ShowCtrl(part, false);
}

export function showFights(panel: ViePanel): void {
    const { MaxFightNum } = VQSSJSMgr.Ins,
        left = fightsLeft();
    ui.SetStr(panel.cooldown, TEXT.altarFightsOfMost, left, MaxFightNum);
    ui.ShowCtrl(panel.add, left < MaxFightNum);
}

/** What the time changes: when a fight comes back, when the player may attack again, and whether he may inspire. */
export function showWaits(panel: ViePanel, schedule: number = VIE_PERIODS.altars): void {
    showOwnInspiration(panel);
    showGuildInspiration(panel);
    const mgr = VQSSJSMgr.Ins,
        [isOpen] = mgr.CheckTime(schedule),
        recovery = isOpen && fightsLeft() < mgr.MaxFightNum ? mgr.getRecoveryTime() : 0,
        wait = isOpen ? mgr.GetXZTime(ACT_TYPE.vieGuard) : 0;
    ui.ShowCtrl(panel.recovery_time, recovery > 0);
    ui.SetStr(panel.recovery_time, TEXT.nextAltarFightIn, clockText(recovery));
    ui.ShowCtrl(panel.recovery_time1, wait > 0);
    ui.SetStr(panel.recovery_time1, TEXT.nextAltarStrikeIn, clockText(wait));
}
