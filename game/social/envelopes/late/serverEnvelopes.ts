import type { Component } from '#engine';
import { Ins, Observer, UIEffect, UIMgr, type WND_REG } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CfgOpFunc,
    CheckClickDT,
    clockText,
    DATA_SET,
    DEPTH,
    EVT_ENVELOPE_COUNTS,
    EVT_ENVELOPE_RAIN,
    EVT_ENVELOPE_RAIN_OPENED,
    EVT_SERVER_DAY,
    EVT_SERVER_ENVELOPE_GONE,
    EVT_SERVER_ENVELOPES,
    EVT_SERVER_ENVELOPES_STALE,
    IconInfoMgr,
    IOSComponentMgr,
    ITEM,
    JUMP,
    MainCommon,
    ownAttr,
    partN,
    s_item_type,
    s_vip_2,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
    type Gains,
} from '#game';
import {
    canGrab,
    checkGrab,
    envelopeText,
    freeGrabs,
    getRedType,
    grabEnvelope,
    grabsLeft,
    HBdropMgr,
    HbyDataMgr,
    leftTime,
    MsgVX2,
    MsgVX3,
    RAIN_ENVELOPES,
    type DropHbData,
} from '#late';
import type { EnvelopeGrabSkin, EnvelopeListSkin, EnvelopeRainSkin, EnvelopeResultSkin, ZjmHbtbl } from '#types';
import { TEXT } from '#texts';

const BATCH_MS = 2000,
    SHOWN_MS = 5000,
    RAIN_STARTS_MS = 2000;
/** The places of a rain's envelopes, in the order in which they are emptied where nothing tells which one was tapped. */
const RAIN_PLACES = [5, 4, 3, 2, 1];

const held = (item: number) => VQComAttrMgr.Ins.QueryAmount(item, 0, DATA_SET.items);
const dayLimit = (vip = ownAttr(ATTR.vipLevel)) => s_vip_2.Ins.Query(VIP_RIGHT.envelopes, vip);
const dayCount = () => HbyDataMgr.Ins.GetDayNum(HbyDataMgr.Ins.GetDropGiftType());
/** The content of an envelope is the last of the gains. */
const prizeOf = (gains: Gains) =>
    Object.entries(gains)
        .map(([type, count]) => ({ type: +type, count }))
        .at(-1);

/** Grabs one envelope that has fallen. */
export class WndHBK extends WndBase<EnvelopeGrabSkin> {
    static get Ins(): WndHBK {
        return Ins(WndHBK);
    }
    static wnd = { id: WND.envelopeGrab, skin: 'EnvelopeGrabSkin', need_black: true };

    private envelope: DropHbData | null = null;

    openFor(envelope: DropHbData): void {
        this.envelope = envelope;
        UIMgr.Ins.OpenWindow(WND.envelopeGrab);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnc', this.onGrab);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.vipLevel, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, envelope } = this,
            vip = ownAttr(ATTR.vipLevel),
            next = s_vip_2.Ins.QueryNextVip(VIP_RIGHT.envelopes, vip) ?? 0,
            canRaise = vip < s_vip_2.Ins.GetUnChangeMaxVip(VIP_RIGHT.envelopes);
        if (!skin || !envelope) return;
        ui.SetImg(skin.look, lookOf(envelope));
        ui.SetText(skin.wname, envelopeText(envelope));
        ui.ShowCtrl(skin.vipTip, grabsLeft() <= 0 && canRaise);
        ui.SetStr(skin.vipTip, TEXT.vipGrabsMoreEnvelopes, next, dayLimit(next) - dayLimit());
    }

    private onGrab(): void {
        if (this.envelope && checkGrab()) grabEnvelope(this.envelope);
    }
}

/** Picture of an envelope. */
const lookOf = ({ nType }: DropHbData, isOpen = false) => `envelope_${getRedType(nType) || 1}${isOpen ? '_open' : ''}_png`;

/** What a grab has brought, or that nothing was left. */
export class WndOpenHbdl extends WndBase<EnvelopeResultSkin> {
    static get Ins(): WndOpenHbdl {
        return Ins(WndOpenHbdl);
    }
    static wnd: WND_REG = { id: WND.envelopeGrabResult, skin: 'EnvelopeResultSkin', zVal: DEPTH.notice, need_black: true };

    protected award: Gains | null = null;
    private kind = 0;
    protected shownMs = 0;

    openFor(award: Gains | null, kind: number): void {
        this.award = award;
        this.kind = kind;
        UIMgr.Ins.CloseWindow(WND.envelopeGrab);
        UIMgr.Ins.OpenWindow(WND.envelopeGrabResult);
    }

    override OnInit(): void {
        super.OnInit();
        this.every(0, ms => {
            this.shownMs += ms;
            if (this.award && this.shownMs >= SHOWN_MS) this.SimpleClose();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // The next award may come while the last one still stands here.
        this.shownMs = 0;
        const skin = this.curSkin,
            prize = this.award && prizeOf(this.award);
        ui.SetImg(skin?.look, `envelope_${getRedType(this.kind) || 1}_open_png`);
        ui.ShowCtrl(skin?.state, !prize);
        ui.ShowCtrl(skin?.hbitem, !!prize);
        ui.ShowCtrl(skin?.wname, !!prize);
        if (!prize) return;
        MainCommon.SetItemByIdEff(skin?.hbitem, prize.type, prize.count);
        ui.SetText(skin?.wname, `${s_item_type.Ins.QueryName(prize.type)} ×${prize.count}`);
    }
}

/** What an envelope of the rain held. */
export class WndOpenHb extends WndOpenHbdl {
    static override get Ins(): WndOpenHb {
        return Ins(WndOpenHb);
    }
    static override wnd: WND_REG = { id: WND.envelopeRainResult, skin: 'EnvelopeResultSkin', zVal: DEPTH.notice, need_black: true };

    override openFor(award: Gains): void {
        this.award = award;
        UIMgr.Ins.OpenWindow(WND.envelopeRainResult);
    }
}

/** Every envelope of the server that can be grabbed. */
export class WndHBQuick extends WndBase<EnvelopeListSkin> {
    static get Ins(): WndHBQuick {
        return Ins(WndHBQuick);
    }
    static wnd = { id: WND.envelopeList, skin: 'EnvelopeListSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], HBTbl);
        this.AddEvt('one_key', this.onOneKey);
        this.AddEvt('bth_lq', this.onBatch);
        this.AddEvt('add_rmb', () => MainCommon.checkNewUserGuidePassed() && CfgOpFunc(JUMP.recharge));
    }

    override OnInit(): void {
        super.OnInit();
        const ask = () => MsgVX3.ServerRedEnvelopeReq().send();
        for (const event of [EVT_ENVELOPE_COUNTS, EVT_SERVER_ENVELOPES, EVT_SERVER_ENVELOPE_GONE])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const id of [ATTR.vipLevel, ITEM.serverEnvelopeTicket]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_ENVELOPES_STALE, ask);
        this.every(1000, () => this.showLeft());
        ask();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            all = HBdropMgr.Ins.getTotalHBArr(),
            tickets = held(ITEM.serverEnvelopeTicket);
        ui.SetText(skin?.title1, `${dayCount()}/${dayLimit()}`);
        ui.ShowCtrl(skin?.add_rmb, IOSComponentMgr.Ins.isPayVisible() && !ownAttr(ATTR.vipLevel));
        ui.SetImg(skin?.hbz, IconInfoMgr.Ins.QueryItem(ITEM.serverEnvelopeTicket, false));
        ui.SetText(skin?.hbz_t, `${tickets}/1`);
        ui.ShowCtrl(skin?.hbz_g, tickets > 0);
        ui.SetListData(skin?.list1, all);
        this.showNone(skin?.none, !all.length);
        if (all.length) ui.toggleAbleShow(skin?.one_key, canGrab(), () => checkGrab(TEXT.grabAllTriesUsed));
        else ui.toggleAbleShow(skin?.one_key, false, TEXT.noEnvelopeToGrab);
        ui.toggleAbleShow(skin?.bth_lq, all.length > 0, TEXT.noEnvelopesToGrabAtOnce);
    }

    /** Draws the list again when an envelope has run out. */
    private showLeft(): void {
        if (HBdropMgr.Ins.getTotalHBArr().length !== ui.GetListData(this.curSkin?.list1).length) this.OnUpdateUI();
        else ui.CallVisibleListItem<HBTbl>(this.curSkin?.list1, HBTbl.prototype.showLeft);
    }

    private onOneKey(): void {
        if (checkGrab(TEXT.grabAllTriesUsed) && CheckClickDT(this, BATCH_MS, 'all')) MsgVX3.SeverRedOneKeyGetReq().send();
    }

    /** As many as the day allows, one by one. */
    private onBatch(): void {
        const all = HBdropMgr.Ins.getTotalHBArr();
        if (!checkGrab(undefined, false) || !CheckClickDT(this, BATCH_MS, 'all')) return;
        HBdropMgr.Ins.setHBNum(all.slice(0, freeGrabs()).filter(grabEnvelope).length);
    }
}

class HBTbl extends BaseItemRenderer<ZjmHbtbl, DropHbData> {
    static skin = 'Zjm_hbtbl';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvt('bth_lq', () => checkGrab() && CheckClickDT(WndHBQuick.Ins, 300) && grabEnvelope(this.data));
    }

    override OnDataChg(): void {
        ui.SetImg(this.parts.red_img, lookOf(this.data));
        ui.SetText(this.parts.title2, envelopeText(this.data).split('\n')[1] ?? '');
        ui.SetText(this.parts.uname, this.data.username);
        this.showLeft();
    }

    showLeft(): void {
        ui.SetText(this.parts.left, clockText(leftTime(this.data)));
    }
}

/** Five envelopes that fall for everybody at certain hours. */
export class WndHBY extends WndBase<EnvelopeRainSkin> {
    static get Ins(): WndHBY {
        return Ins(WndHBY);
    }
    static wnd = { id: WND.envelopeRain, skin: 'EnvelopeRainSkin', need_black: true };

    private isFalling = false;
    /** The places that were emptied, and behind them those that will be once the server has answered. */
    private emptied: number[] = [];

    private get type(): number {
        return HbyDataMgr.Ins.GetCurGiftType();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let i = 1; i <= RAIN_ENVELOPES; i++) this.AddEvtObj(this.envelope(i), () => this.onOpen(i));
        this.AddEvt('add', this.askForVip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.vipLevel, this.showLeft);
        for (const event of [EVT_SERVER_DAY, EVT_ENVELOPE_RAIN, EVT_ENVELOPE_RAIN_OPENED, EVT_ENVELOPE_COUNTS])
            this.listen(Observer, event, this.showLeft);
        this.every(1000, this.showLeft);
        this.emptied = RAIN_PLACES.slice(0, HbyDataMgr.Ins.GetCurNum(this.type));
        this.isFalling = false;
        UIEffect.AddEffectFront(this.curSkin!.ani_hby, 'ui_hongbao1', undefined, 1);
        ui.PlayTweenG(this.curSkin!.rain);
        let waited = 0;
        this.every(0, ms => {
            if (this.isFalling || (waited += ms) < RAIN_STARTS_MS) return;
            this.isFalling = true;
            this.showLeft();
            ui.PlayTweenG(this.curSkin!.fall);
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showLeft();
    }

    private envelope(i: number): Component | undefined {
        return partN(this.curSkin!, 'btn', i as 1);
    }

    private get limit(): number {
        return s_vip_2.Ins.Query(VIP_RIGHT.rainShares, ownAttr(ATTR.vipLevel));
    }

    private showLeft(): void {
        const skin = this.curSkin,
            rain = HbyDataMgr.Ins,
            opened = [...new Set([...this.emptied, ...RAIN_PLACES])].slice(0, rain.GetCurNum(this.type));
        if (!skin) return;
        if (!rain.isRaining()) return this.SimpleClose();
        for (const i of RAIN_PLACES) ui.ShowCtrl(this.envelope(i), this.isFalling && !opened.includes(i));
        ui.SetText(skin.num, this.limit - rain.GetDayNum(this.type));
        ui.ShowCtrl(skin.add, IOSComponentMgr.Ins.isPayVisible() && ownAttr(ATTR.vipLevel) < s_vip_2.Ins.GetMaxVip(VIP_RIGHT.rainShares));
        ui.SetText(skin.down_time, clockText(rain.getLeftTime()));
    }

    private onOpen(i: number): void {
        if (HbyDataMgr.Ins.GetDayNum(this.type) < this.limit) {
            if (CheckClickDT(this, 300) && MsgVX2.OpenRainEnvelopeReq().send()) this.emptied.push(i);
        } else if (ownAttr(ATTR.vipLevel) >= s_vip_2.Ins.GetMaxVip(VIP_RIGHT.rainShares)) ui.refuse(TEXT.envelopesOfDayUsed);
        else this.askForVip();
    }

    private askForVip(): void {
        const next = s_vip_2.Ins.QueryNextVip(VIP_RIGHT.rainShares, ownAttr(ATTR.vipLevel)) ?? 0;
        WndConfirm.Ins.openFor(
            ui.text(TEXT.askVipForEnvelopeRain, next, s_vip_2.Ins.Query(VIP_RIGHT.rainShares, next)),
            YES_NO,
            null,
            MainCommon.onAddRMB,
        );
    }
}
