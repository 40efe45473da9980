import { Ins, Observer, UIMgr } from '#core';
import {
    addAttrs,
    CARD_KIND,
    DEPTH,
    EVT_FETTERS,
    EVT_GM_CARD,
    Flag,
    FLAG,
    MER_FETTER,
    MerFetterMgr,
    partN,
    s_card,
    s_mer_fate,
    showAttrRows,
    showCardCell,
    ui,
    WND,
    WndBase,
    type AttrObj,
    type s_mer_fate_item,
} from '#game';
import type { FetterAttributesSkin, FetterDetailSkin, FetterLevelSkin, FetterUpSkin } from '#types';
import { TEXT } from '#texts';

const ENOUGH_COLOR = 0x089a01,
    SHORT_COLOR = 0xc70000;

/** Base of the windows about one fetter. */
abstract class WndFetterBase<S> extends WndBase<S> {
    protected key: [heroType: number, merType: number, relation: number] = [CARD_KIND.godMercenary, 1, 0];

    /** 0 while it isn't active. */
    protected get level(): number {
        return MerFetterMgr.Ins.getCardRelativeLev(this.key[2]);
    }

    protected rowAt(level: number): s_mer_fate_item | undefined {
        return s_mer_fate.Ins.GetMerFateLevDic(...this.key, level);
    }
}

/** A fetter's level beside the next one, and the step to it. */
export class WndMerFetterUp extends WndFetterBase<FetterUpSkin> {
    static get Ins(): WndMerFetterUp {
        return Ins(WndMerFetterUp);
    }
    static wnd = { id: WND.fetterUpgrade, skin: 'FetterUpSkin', zVal: DEPTH.fetterPopUp, need_black: true };

    private faceLev = 1;

    /** @param faceLev the level that is shown of a fetter that isn't active */
    OpenFor(heroType: number, merType: number, relation: number, faceLev = 1): void {
        this.key = [heroType, merType, relation];
        this.faceLev = faceLev;
        if (this.rowAt(this.level + 1)) UIMgr.Ins.OpenWindow(WND.fetterUpgrade);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bth_up', () => MerFetterMgr.Ins.OnUpMer(...this.key));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GM_CARD, this.OnUpdateUI);
        this.listen(Observer, EVT_FETTERS, () => (this.rowAt(this.level + 1) ? this.OnUpdateUI() : this.SimpleClose()));
        this.bindDot(this.curSkin?.up_flag, FLAG.gmMer, () => Flag.Get(FLAG.gmMer, this.key[1], this.key[2]));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, level } = this,
            now = this.rowAt(level),
            next = this.rowAt(level ? level + 1 : this.faceLev);
        if (!skin || !next) return;
        const souls = MerFetterMgr.Ins.getSoulSum(next),
            { members } = next;
        for (let n = 1; partN(skin, 'mer', n); n++) {
            ui.showInLayout(partN(skin, 'mer', n), n <= members.length);
            if (n <= members.length) showCardCell(partN(skin, 'mer', n), members[n - 1], { placed: false });
            ui.ShowCtrl(partN(skin, 'mer', n)?.lev, false);
        }
        ui.SetText(skin.fatename1, next.fate_name);
        ui.ShowCtrl(skin.lock, level > 0);
        ui.SetStr(skin.lev_now, TEXT.fetterLevel, level);
        ui.SetStr(skin.lev, TEXT.fetterLevel, next.lev);
        showAttrRows(skin, { row: 'line', name: 'attr', value: 'add', next: 'att_rank' }, now?.attObj ?? {}, next.attObj);
        ui.SetStr(skin.txt, TEXT.fetterPowerGain, next.power - (now?.power ?? 0));
        for (const part of [skin.lev_ad, skin.soul_sum]) ui.ShowCtrl(part, next.total_soul_lev > 0);
        ui.SetStr(skin.lev_ad, TEXT.fetterNeedsStarSum, next.total_soul_lev);
        ui.SetTextFlow(
            skin.soul_sum,
            ui.text(TEXT.fetterStarSumNow, souls, next.total_soul_lev, souls >= next.total_soul_lev ? ENOUGH_COLOR : SHORT_COLOR),
        );
        ui.SetBtnText(skin.bth_up, ui.text(level ? TEXT.levelUpBonus : TEXT.activateBonus));
        const why = MerFetterMgr.Ins.whyNot(next);
        ui.toggleAbleShow(skin.bth_up, !why, why);
    }
}

/** A fetter's bonuses at one level, at the next and at the top. */
export class WndMerFetterDetail extends WndFetterBase<FetterDetailSkin> {
    static get Ins(): WndMerFetterDetail {
        return Ins(WndMerFetterDetail);
    }
    static wnd = { id: WND.fetterDetail, skin: 'FetterDetailSkin', zVal: DEPTH.fetterPopUp, need_black: true };

    private lev = 1;

    OpenFor(heroType: number, merType: number, relation: number, lev = 1): void {
        this.key = [heroType, merType, relation];
        this.lev = lev;
        UIMgr.Ins.OpenWindow(WND.fetterDetail);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_FETTERS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, level } = this,
            shown = this.rowAt(this.lev);
        if (!skin || !shown) return;
        const next = this.rowAt(level + 1) ?? shown,
            top = s_mer_fate.Ins.getMaxFateDic(shown.card_type, shown.relative_type)!;
        ui.SetText(skin.fatename, shown.fate_name);
        ui.SetImg(skin.bg, MER_FETTER.type_cfg[shown.mer_type]?.item_bg ?? '');
        ui.showInLayout(skin.add_next, next.lev !== top.lev);
        this.showLevel(skin.add, TEXT.fetterLevelNow, shown, level > 0);
        this.showLevel(skin.add_next, TEXT.fetterLevelNext, next);
        this.showLevel(skin.add_max, TEXT.fetterLevelFull, top);
    }

    private showLevel(part: FetterLevelSkin, heading: number, row: s_mer_fate_item, counts = true): void {
        ui.SetStr(part.heading, heading, counts ? row.lev : 0);
        ui.SetStr(part.lev, TEXT.fetterPower, counts ? row.power : 0);
        showAttrRows(part, { name: 'attr', value: 'att_rank' }, counts ? row.attObj : {}, row.attObj);
    }
}

/** The sum of the bonuses of all active fetters. */
export class WndMerFetterAttr extends WndBase<FetterAttributesSkin> {
    static get Ins(): WndMerFetterAttr {
        return Ins(WndMerFetterAttr);
    }
    static wnd = { id: WND.fetterAttributes, skin: 'FetterAttributesSkin', zVal: DEPTH.fetterPopUp, need_black: true };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.fetterAttributes);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const active = s_card.Ins.GetMerFetterArr(CARD_KIND.godMercenary);
        ui.SetStr(this.curSkin?.activate_chapter, TEXT.fettersActivated, active.length);
        showAttrRows(
            this.curSkin,
            { row: 'line', name: 'attr', value: 'att_activate' },
            active.reduce<AttrObj>((sum, it) => addAttrs(sum, it.attObj), {}),
        );
    }
}
