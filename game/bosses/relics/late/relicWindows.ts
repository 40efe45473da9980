import { Ins, Observer, SIZE_RULE, UIMgr } from '#core';
import {
    ACT_TYPE,
    askToPay,
    BaseItemRenderer,
    BattleMgr,
    CfgOpFunc,
    CHOICE,
    CIRCLE_RULE,
    DEPTH,
    EVT_CIRCLE_BOSS_PROGRESS,
    EVT_GOD_RELIC,
    GOD_RELIC_GIFT,
    ITEM,
    JUMP,
    MainCommon,
    PAPER_COLOR,
    PlayerMainMgr,
    s_circleboss_rule,
    s_gift,
    s_item_type,
    s_map,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    type Row,
} from '#game';
import { GodRelicMgr, MsgVX3 } from '#late';
import type { CircleAwardRowSkin, CircleAwardsSkin, CircleBarSkin, RelicExchangeSkin, RelicKindRowSkin, RelicKindsSkin } from '#types';
import { TEXT } from '#texts';

const KINDS = Object.keys(GOD_RELIC_GIFT).map(Number);

/** What lies over the map of a circle's boss. */
export class WndCircleBossAct extends WndBase<CircleBarSkin> {
    static get Ins(): WndCircleBossAct {
        return Ins(WndCircleBossAct);
    }
    static wnd = { id: WND.circleBossBar, skin: 'CircleBarSkin', zVal: DEPTH.activities, stays: true, adapter: SIZE_RULE.stage };

    private aType: number = ACT_TYPE.circleBoss;

    openFor(type: number): void {
        this.aType = type;
        UIMgr.Ins.OpenWindow(WND.circleBossBar);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('leave', () => BattleMgr.Ins.BackToNorMap());
        this.AddEvt('mapfamily', () => CfgOpFunc(JUMP.godRelic));
    }

    override OnInit(): void {
        super.OnInit();
        this.every(500, this.OnUpdHeroInfo);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.map_name, BattleMgr.Ins.GetCurMapData()?.name ?? '');
        this.SetBattle(this.aType);
        this.OnUpdHeroInfo();
    }

    /** A battle has begun or ended. */
    SetBattle(type: number): void {
        this.aType = type;
        this.setCurState(BattleMgr.Ins.InUIBtlStatus() ? 'battle' : 'all');
    }

    private OnUpdHeroInfo(): void {
        const { hero } = PlayerMainMgr.Ins;
        if (hero) ui.SetText(this.curSkin?.map_coor, `(${Math.trunc(hero.worldX)},${Math.trunc(hero.worldY)})`);
    }
}

/** What each circle of the run brings. */
export class WndCircleBossAward extends WndBase<CircleAwardsSkin> {
    static get Ins(): WndCircleBossAward {
        return Ins(WndCircleBossAward);
    }
    static wnd = { id: WND.circleBossAwards, skin: 'CircleAwardsSkin', need_black: true };

    private aType: number = ACT_TYPE.circleBoss;

    openFor(type: number = ACT_TYPE.circleBoss): void {
        this.aType = type;
        UIMgr.Ins.OpenWindow(WND.circleBossAwards);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], CircleBossAwardTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CIRCLE_BOSS_PROGRESS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const rules = s_circleboss_rule.Ins,
            current = rules.GetBegDataByMap(VQActivityMapMgr.Ins.GetActivityItem(this.aType)?.nPhase ?? 0),
            band = current ? (rules.getLevArr(current[CIRCLE_RULE.level], this.aType) ?? []) : [];
        ui.SetListData(
            this.curSkin?.list,
            band.filter(row => row[CIRCLE_RULE.group] === current![CIRCLE_RULE.group]),
        );
    }
}

class CircleBossAwardTbl extends BaseItemRenderer<CircleAwardRowSkin, Row> {
    static skin = 'CircleAwardRowSkin';

    override OnDataChg(): void {
        const map = s_map.Ins.Query(this.data[CIRCLE_RULE.map]);
        ui.SetStr(this.parts.lev, TEXT.relicFloor, this.data[CIRCLE_RULE.circle] + 1);
        if (map) MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(map.boss_show_gift), this.parts, 'item');
    }
}

/** Trades pieces of the relic for what the kind that is open today has to give. */
export class WndGodRelicConvert extends WndBase<RelicExchangeSkin> {
    static get Ins(): WndGodRelicConvert {
        return Ins(WndGodRelicConvert);
    }
    static wnd = { id: WND.godRelicExchange, skin: 'RelicExchangeSkin', need_black: true, zVal: DEPTH.relicPopUp };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', this.onConvert);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GOD_RELIC, EVT_CIRCLE_BOSS_PROGRESS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.relicMaterial, this.OnUpdateUI);
    }

    /** The pieces that are missing for the next exchange, and what they cost. */
    private get missing(): { count: number; money: number; price: number } {
        const it = GodRelicMgr.Ins.curItem,
            items = s_item_type.Ins,
            count = Math.max(0, (it?.cost_num ?? 0) - VQComAttrMgr.Ins.QueryAmount(it?.cost_type ?? 0));
        return {
            count,
            money: items.getMoneyType(it?.cost_type ?? 0) ?? 0,
            price: count * (items.getMoneyPrice(it?.cost_type ?? 0) ?? 0),
        };
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, missing } = this,
            relics = GodRelicMgr.Ins,
            { curItem: it, exchangesLeft: left } = relics;
        if (!skin || !it) return;
        const owned = VQComAttrMgr.Ins.QueryAmount(it.cost_type);
        ui.SetText(skin.kind, GOD_RELIC_GIFT[relics.getopenType()]?.desc ?? '');
        MainCommon.SetItemById(skin.wp_1, it.item_type, it.num, { effect: true });
        ui.SetImgEx(skin.wp_2, owned ? it.cost_type : missing.money);
        if (owned) ui.SetTextByFlag(skin.num_2, `${owned}/${it.cost_num}`, !missing.count, PAPER_COLOR.green, PAPER_COLOR.red);
        else ui.SetTextByFlag(skin.num_2, String(missing.price), true, PAPER_COLOR.green);
        ui.ShowCtrl(skin.top_up, owned > 0 && missing.count > 0 && left > 0);
        ui.SetStr(skin.top_up, TEXT.missingPiecesCost, missing.count, missing.price, s_item_type.Ins.QueryName(missing.money));
        ui.SetTextByFlag(skin.cs, String(left), left > 0, PAPER_COLOR.green, PAPER_COLOR.red);
        ui.ShowCtrl(skin.isMax, left > 0);
        ui.ShowCtrl(skin.notMax, !left);
        ui.SetEnable(skin.get, left > 0);
    }

    private onConvert(): void {
        const { curItem: it } = GodRelicMgr.Ins;
        if (!it) return;
        const { id, cost_type: piece } = it;
        if (!this.missing.count) return this.doConvert(false);
        askToPay(
            // Each day has goods of its own.
            () => (GodRelicMgr.Ins.curItem?.id === id ? this.payQuestion(piece) : ''),
            () => this.doConvert(true),
            CHOICE.relicFight,
        );
    }

    private payQuestion(pieceType: number): string {
        const { count, money, price } = this.missing,
            items = s_item_type.Ins,
            piece = items.QueryName(pieceType);
        return count ? ui.text(TEXT.askPayMissingRelicPieces, piece, price, items.QueryName(money), count, piece) : '';
    }

    private doConvert(paysMoney: boolean): void {
        const { money, price } = this.missing;
        if (price && !MainCommon.requireItems(money, price)) return;
        MsgVX3.CircleBossAwardReq(paysMoney).send();
    }
}

/** The kinds of the relic: which one is open today, and when the others are. */
export class WndGodRelicDetail extends WndBase<RelicKindsSkin> {
    static get Ins(): WndGodRelicDetail {
        return Ins(WndGodRelicDetail);
    }
    static wnd = { id: WND.godRelicDetail, skin: 'RelicKindsSkin', need_black: true, zVal: DEPTH.relicPopUp };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, KINDS, RelicKindTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GOD_RELIC, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.RefreshList(this.curSkin?.list);
    }
}

class RelicKindTbl extends BaseItemRenderer<RelicKindRowSkin, number> {
    static skin = 'RelicKindRowSkin';

    override OnDataChg(): void {
        const { parts, data: kind } = this,
            days = (kind - GodRelicMgr.Ins.getopenType() + KINDS.length) % KINDS.length,
            { desc, giftid } = GOD_RELIC_GIFT[kind]!;
        ui.SetText(parts.kind, desc);
        ui.SetStr(parts.when, days > 1 ? TEXT.relicOpensInDays : days ? TEXT.relicOpensTomorrow : TEXT.relicOpenToday, days);
        ui.SetImg(parts.bg, days ? 'row_png' : 'row_on_png');
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(giftid), parts, 'item');
    }
}
