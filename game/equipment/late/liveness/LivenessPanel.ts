import { TouchEvent } from '#engine';
import { EFFECT_POS, UIEffect } from '#core';
import {
    ActiveSysMgr,
    LIVENESS,
    MainCommon,
    PROMOTION,
    s_active_equip,
    s_gift,
    showAttrRows,
    ui,
    WND,
    type s_active_equip_item,
} from '#game';
import { missedTasks, MsgML, WndActiveSysBack, WndFamilyMain, WndNewModel } from '#late';
import type { LivenessTrackSkin } from '#types';
import { TEXT } from '#texts';

/** A liveness track in a window: its looks, level, attributes and next reward, with the buttons that belong to it. */
export class LivenessPanel {
    private type: number = LIVENESS.daily;
    /** The look in the gallery. */
    private showItem?: s_active_equip_item;
    /** The track and its level for which the gallery began. */
    private begunFor = '';

    constructor(private readonly parts: LivenessTrackSkin) {
        ui.AddEvt(parts.pre, TouchEvent.TAP, () => this.showLook(this.lookBeside(-1)));
        ui.AddEvt(parts.next, TouchEvent.TAP, () => this.showLook(this.lookBeside(1)));
        ui.AddEvt(parts.lev_up, TouchEvent.TAP, () => MsgML.createActEqpLevUp(this.type).send());
        ui.AddEvt(parts.preview, TouchEvent.TAP, () => ui.openFor(WND.livenessGifts, this.type));
        ui.AddEvt(parts.get_back, TouchEvent.TAP, () => WndActiveSysBack.Ins.CheckOpen(this.type));
    }

    private get row(): s_active_equip_item | undefined {
        return s_active_equip.Ins.GetCurItem(this.type);
    }

    private get points(): number {
        return ActiveSysMgr.Ins.GetEquip(this.type)?.activeValue ?? 0;
    }

    /** With the next `show` the gallery begins anew, at the player's own look. */
    reset(): void {
        this.begunFor = '';
    }

    show(type: number): void {
        this.type = type;
        const { parts, row } = this,
            next = s_active_equip.Ins.GetSide(row),
            subject = `${type} ${row?.lev}`;
        this.showLook(subject === this.begunFor ? this.showItem : row && s_active_equip.Ins.GetLook(type, row.lev));
        this.begunFor = subject;
        ui.toggleAbleShow(parts.lev_up, !this.obstacle, this.obstacle);
        ui.ShowCtrl(parts.get_back, type === LIVENESS.daily || type === LIVENESS.god);
        this.showRetrieval();
        ui.SetText(parts.power, row ? ui.text(TEXT.livenessPower, row.battlePower) : '');
        ui.SetText(parts.lev, row ? ui.text(TEXT.level, row.lev) : '');
        showAttrRows(parts, { name: 'att_name', value: 'att' }, row?.attrObj ?? {});
        if (row) ui.SetPrgCustomText(parts.pro, Math.min(this.points, row.expReq), row.expReq, `${this.points}/${row.expReq}`);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(next?.giftId ?? 0), parts, 'item');
        ui.ShowCtrl(parts.equip_title, !!next);
        ui.ShowCtrl(parts.at_top, !!row && !next);
        ui.ShowCtrl(parts.outlook_name, !!next && !next.giftId);
        if (next) ui.SetAllTextAttr(parts.outlook_name, ui.text(TEXT.livenessUnlocksLook, next.outLookName), next.quaColor);
    }

    showRetrieval(): void {
        ui.toggleAbleShow(this.parts.get_back, missedTasks(this.type).length > 0);
    }

    /** After a track's level-up, if it is the one shown here: a level that brings a look presents it. */
    celebrate(raised: number, effect: string): void {
        if (raised !== this.type) return;
        if (s_active_equip.Ins.GetLookLev(this.row)) {
            WndNewModel.Ins.SetOtherType(this.type);
            ui.openFor(WND.promotionShow, PROMOTION.activeEquip);
            WndFamilyMain.Ins.showActLook();
        }
        UIEffect.AddEffectFront(this.parts.pro_ani, effect, EFFECT_POS.center, 1);
        this.show(this.type);
    }

    private lookBeside(offset: number): s_active_equip_item | undefined {
        return s_active_equip.Ins.GetSide(this.showItem, offset, false, true);
    }

    private showLook(look: s_active_equip_item | undefined): void {
        this.showItem = look;
        const { parts, type } = this,
            isReached = !!look && look.lev <= (this.row?.lev ?? 1);
        ui.SetText(parts.ename, look?.outLookName ?? '');
        MainCommon.SetActiveEquip(parts.linghuan, type, s_active_equip.Ins.GetLookLev(look));
        ui.ShowCtrl(parts.pre, !!this.lookBeside(-1));
        ui.ShowCtrl(parts.next, !!this.lookBeside(1));
        // The gallery goes one look ahead of the player's.
        ui.SetEnable(parts.next, isReached, true);
        ui.ShowCtrl(parts.active, isReached);
        for (const part of [parts.activate_lev, parts.day]) ui.ShowCtrl(part, !!look && !isReached);
        if (!look || isReached) return;
        const days = s_active_equip.Ins.CalGetLookDay(type, look.lev);
        ui.SetStr(parts.activate_lev, TEXT.livenessLookUnlocksAtLevel, look.lev);
        ui.SetText(
            parts.day,
            days ? ui.text(TEXT.livenessDaysToNextLevel, Math.floor(days) + 1) : ui.text(TEXT.livenessLevelReachableToday),
        );
    }

    /** Why the level can't rise now, 0 if it can. */
    private get obstacle(): number {
        const { row, type } = this;
        if (row && s_active_equip.Ins.CheckMaxLev(type, row.lev)) return TEXT.livenessLevelHighest;
        return !row || this.points < row.expReq ? TEXT.expShort : 0;
    }
}
