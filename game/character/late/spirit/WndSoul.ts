import { type Event } from '#engine';
import { Ins, Observer, UIEffect, UIMgr, type Message } from '#core';
import {
    BaseItemRenderer,
    EVT_ITEMS,
    EVT_SPIRIT_FED,
    EVT_SPIRIT_LEVEL,
    EVT_SPIRIT_SLOTS,
    Flag,
    FLAG,
    MainCommon,
    MsgVX,
    partN,
    ReconnetMgr,
    rowLayout,
    s_spirit,
    showAttrRows,
    SOUL_POS_NUM,
    SoulMgr,
    SoundMgr,
    SPIRIT_DOT,
    spiritSlotCode,
    spiritSlotOf,
    TASK_TYPE,
    TaskMgr,
    ui,
    VQTimerMgr,
    WND,
    WndBase,
} from '#game';
import type { SpiritSkin, SpiritSlotSkin, YuanshenTblSkin } from '#types';
import { TEXT } from '#texts';

const STARS = 5;
/** How long a page whose slots are all open stays. */
const PAGE_TURN_MS = 800;

/** The spirit is fed here. The slots of one of its levels, the page, stand around it. */
export class WndSoul extends WndBase<SpiritSkin> {
    static get Ins(): WndSoul {
        return Ins(WndSoul);
    }
    static wnd = { id: WND.spirit, skin: 'SpiritSkin', need_black: true };

    protected override readonly followsVip = false;
    page = 1;
    private isAuto = false;
    private last?: Message;
    /** The server has taken the last meal. */
    private isFed = false;

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.spirit);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('one', this.feed);
        this.AddClickCTEvt('one_up', () => this.setAuto(!this.isAuto && this.feed()));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.soulRulesTitle), ui.text(TEXT.soulRules)));
        this.AddEvt('cost_item', MainCommon.ShowItemTip);
        this.AddEvt('source', () => {
            this.SimpleClose();
            ui.openFor(WND.biography);
        });
        for (let slot = 1; slot <= SOUL_POS_NUM; slot++)
            this.AddEvtObj(partN(this.curSkin, 'yh', slot), () => ui.openFor(WND.spiritSlot, spiritSlotCode(this.page, slot)));
        ui.InitList(this.curSkin?.list, [], ItemTbl, rowLayout(6));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SPIRIT_LEVEL, this.showSpirit);
        this.listen(Observer, EVT_ITEMS, this.showSpirit);
        this.listen(Observer, EVT_SPIRIT_SLOTS, this.onSlotOpened);
        this.listen(Observer, EVT_SPIRIT_FED, this.onFed);
        this.listenFlag(FLAG.soul, this.showSlots);
        for (const dot of [this.curSkin?.one_flag, this.curSkin?.one_up_flag])
            this.bindDot(dot, FLAG.soul, () => Flag.Get(FLAG.soul, SPIRIT_DOT.feed));
        this.untilHidden(() => VQTimerMgr.Ins.UnRegister(this.choosePage, this));
        this.untilHidden(() => this.setAuto(false));
        UIEffect.AddEffectFront(this.curSkin?.spirit, 'spirit_body');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.choosePage();
        this.setAuto(false);
    }

    setPage(level: number): void {
        this.page = level;
        UIEffect.DelSeqAni(this.curSkin?.middle_ray);
        this.showSlots();
        this.showSpirit();
    }

    /** The level of the next slot, as far as the spirit has come. */
    private choosePage(): void {
        VQTimerMgr.Ins.UnRegister(this.choosePage, this);
        const next = SoulMgr.Ins.GetNextOpen();
        this.page = Math.max(1, Math.min(SoulMgr.Ins.Lev, next ? spiritSlotOf(next).level : s_spirit.Ins.MaxLev));
        const levels = s_spirit.Ins.GetArr();
        ui.SetListData(this.curSkin?.list, levels, this.page, Math.max(0, levels.indexOf(this.page) - 1));
        this.setPage(this.page);
    }

    private showSpirit(): void {
        const skin = this.curSkin,
            { Lev, Exp, TotalBp } = SoulMgr.Ins,
            row = s_spirit.Ins.Query(Lev);
        if (!skin || !row) return;
        const isTop = !s_spirit.Ins.Query(Lev + 1),
            perStar = Math.ceil(row.total_exp / STARS);
        ui.ShowCtrl(skin.hasMax, isTop);
        ui.ShowCtrl(skin.maxlev, !isTop);
        ui.ShowCtrl(skin.source, !TaskMgr.Ins.reachLastChapter(TASK_TYPE.biography));
        ui.SetText(skin.battle_power, MainCommon.MoneyFormate(TotalBp));
        ui.SetText(skin.ys_name, row.desc);
        showAttrRows(skin, { row: 'total', name: 'property', value: 'property_value' }, row.bobj);
        MainCommon.SetStarG(skin, isTop ? STARS : Math.floor(Exp / (row.total_exp / STARS)), STARS);
        ui.fillBarWithCount(skin.prg, Exp % perStar, perStar);
        MainCommon.SetItemById(skin.cost_item, row.cost_item);
        MainCommon.SetItemNum(skin.cost_num, row.cost_item, row.cost_num);
        ui.RefreshVisibleListData(skin.list);
    }

    private showSlots(): void {
        const skin = this.curSkin,
            spirit = SoulMgr.Ins;
        if (!skin) return;
        for (let slot = 1; slot <= SOUL_POS_NUM; slot++) {
            const cell = partN(skin, 'yh', slot)!,
                code = spiritSlotCode(this.page, slot),
                isOpen = code <= spirit.UnLock,
                isNext = code === spirit.GetNextOpen();
            showSpiritSlot(cell, slot, isOpen, isNext);
            partN(skin, 'schedule', slot)!.alpha = isOpen ? 1 : 0.15;
        }
        ui.ShowCtrl(skin.activate_on, spirit.GetOpenNum(this.page) >= SOUL_POS_NUM);
        ui.SetText(skin.yh_name, s_spirit.Ins.QueryName(this.page));
    }

    private onSlotOpened(): void {
        SoundMgr.Ins.playEffectLimited('jiesuo_mp3');
        this.showSlots();
        this.showSpirit();
        if (spiritSlotOf(SoulMgr.Ins.UnLock).slot % SOUL_POS_NUM) return;
        if (SoulMgr.Ins.GetOpenNum(this.page) >= SOUL_POS_NUM) UIEffect.AddEffectFront(this.curSkin?.middle_ray, 'ui_shihai5');
        VQTimerMgr.Ins.UnRegister(this.choosePage, this);
        VQTimerMgr.Ins.Register(this.choosePage, this, PAGE_TURN_MS);
    }

    /** Returns whether a request went out. */
    private feed(): boolean {
        const { Lev } = SoulMgr.Ins,
            row = s_spirit.Ins.Query(Lev + 1) && s_spirit.Ins.Query(Lev),
            canFeed = !!row && MainCommon.requireItems(row.cost_item, row.cost_num);
        if (!canFeed) {
            this.setAuto(false);
            return false;
        }
        const request = MsgVX.AskSoulUp();
        request.send();
        this.last = request;
        this.isFed = false;
        ReconnetMgr.Ins.whenNextMayGo(isLost => {
            if (request === this.last && this.isAuto) this.setAuto((isLost || this.isFed) && this.feed());
        }, request);
        return true;
    }

    private onFed({ data: ok }: Event): void {
        if (!ok) {
            ui.refuse(TEXT.soulLevelFailed);
            return this.setAuto(false);
        }
        this.isFed = true;
        if (!SoulMgr.Ins.Exp) {
            SoundMgr.Ins.playEffectLimited('shengjie_mp3');
            // The new level may have the next slot.
            this.choosePage();
        }
    }

    private setAuto(isAuto: boolean): void {
        this.isAuto = isAuto;
        ui.SetBtnText(this.curSkin?.one_up, ui.text(isAuto ? TEXT.stopOneKey : TEXT.oneKeyRankUp));
    }
}

/** An open slot glows; the next one to open beckons. */
export function showSpiritSlot(cell: SpiritSlotSkin, slot: number, isOpen: boolean, isNext: boolean): void {
    ui.SetImg(cell.orb, `vxbg036_${slot}_png`);
    ui.ShowCtrl(cell.cover, !isOpen);
    ui.ShowCtrl(cell.flag, isNext && !!Flag.Get(FLAG.soul, SPIRIT_DOT.slot));
    UIEffect.DelSeqAni(cell.ray);
    if (isOpen || isNext) UIEffect.AddEffectFront(cell.ray, isOpen ? `ui_shihai${slot}` : 'ui_shihai6');
}

class ItemTbl extends BaseItemRenderer<YuanshenTblSkin, number> {
    static skin = 'Yuanshen_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => {
            if (SoulMgr.Ins.Lev < this.data) ui.refuse(TEXT.soulLevelNotReached);
            else WndSoul.Ins.setPage(this.data);
        });
    }

    override OnDataChg(): void {
        const { parts, data: level } = this;
        ui.SetText(parts.ys_name, s_spirit.Ins.QueryName(level));
        ui.ShowCtrl(parts.lock, SoulMgr.Ins.Lev < level);
        ui.ShowCtrl(parts.activation, SoulMgr.Ins.GetOpenNum(level) >= SOUL_POS_NUM);
        ui.ShowCtrl(parts.selecte, WndSoul.Ins.page === level);
    }
}
