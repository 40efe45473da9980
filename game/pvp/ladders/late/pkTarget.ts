import { Event } from '#engine';
import { TapMeaning } from '#core';
import { MainCommon, PKRankToStr, ui, type TargetInfo } from '#game';
import type { PkTargetSkin } from '#types';
import { TEXT } from '#texts';

const UNKNOWN = '?',
    NO_LEVEL = '--';

export interface TargetMarks {
    /** The player is stronger and may fight. */
    isWeaker?: boolean;
    /** The player is beaten without a show. */
    isSwept?: boolean;
    withTitle?: boolean;
    /** What stands in place of his rank, and of his guild. */
    place?: string;
    from?: string;
}

/** The player whose figure a slot shows: it is built anew only when he has changed. */
const figures = new WeakMap<object, string>();
/** A figure that leaves the stage loses its look, so it must be built anew. */
const forget = (e: Event) => figures.delete(e.currentTarget as object);

/** A player whom one may fight: figure, name, level, power and marks. Without one the slot shows question marks. */
export function showPkTarget(slot: PkTargetSkin | null | undefined, target: TargetInfo | null | undefined, marks: TargetMarks = {}): void {
    if (!slot) return;
    TapMeaning.Ins.setSubject(slot.PKBtn, target?.idRole);
    ui.SetText(slot.TargetName, target?.szName || UNKNOWN);
    ui.SetText(slot.TargetRank, marks.place ?? (target ? PKRankToStr(target.n32Position) : UNKNOWN));
    ui.SetStr(slot.TargetLev, TEXT.rankLevel, target ? target.u8UserLev || NO_LEVEL : UNKNOWN);
    ui.SetStr(slot.TargetPower, TEXT.memberPower, target ? MainCommon.MoneyFormate(target.nBattlePower) : UNKNOWN);
    const guild = target ? target.guildName.trim() || ui.text(TEXT.noneYet) : UNKNOWN;
    ui.SetText(slot.family, marks.from || guild);
    ui.ShowCtrl(slot.flag, !!target && !!marks.isWeaker);
    ui.ShowCtrl(slot.sweep_icon, !!target && !!marks.isSwept);
    ui.ShowCtrl(slot.body, !!target);
    if (!target) return;
    const { idRole, u32LookFace, trainCard } = target,
        figure = JSON.stringify([idRole, u32LookFace, trainCard, marks.withTitle]);
    if (figures.get(slot.body) === figure) return;
    figures.set(slot.body, figure);
    slot.body.addEventListener(Event.REMOVED_FROM_STAGE, forget, null);
    MainCommon.ShowUserInfo(slot.body, target, 0, false, !!marks.withTitle);
}
