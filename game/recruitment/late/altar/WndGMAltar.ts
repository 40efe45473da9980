import { clearTimeout, setTimeout } from '#engine';
import { EFFECT_POS, Ins, Observer, TapMeaning, UIEffect, UIMgr } from '#core';
import {
    DEPTH,
    EVT_ALTAR_CARD,
    EVT_ALTAR_SCORE,
    GodMerMgr,
    ITEM,
    MainCommon,
    MsgVX2,
    PET_CALL_THE_ALTAR_NUM,
    ReconnetMgr,
    s_card,
    s_sj_call,
    ui,
    WND,
    WndBase,
} from '#game';
import { showLargeBody } from '#late';
import type { GodAltarSkin } from '#types';
import { TEXT } from '#texts';

const RITE_MS = 1000;
const SCORE_ENOUGH = 0x1fff1a;
const SCORE_SHORT = 0xee2307;

/** The score that one recruit takes at the altar's level. */
export const altarPrice = (): number => s_sj_call.Ins.Query(GodMerMgr.Ins.GetCallInfo().Lev)?.score ?? 0;

/** Recruits a chosen card for the score that draws have brought. */
export class WndGMAltar extends WndBase<GodAltarSkin> {
    static get Ins(): WndGMAltar {
        return Ins(WndGMAltar);
    }
    static wnd = { id: WND.altar, skin: 'GodAltarSkin', zVal: DEPTH.recruitPage, need_black: true };

    private _recruiNum = 1;
    /** The timeout of the rite that comes before the request. */
    private rite = 0;

    openFor(): void {
        this._recruiNum = 1;
        UIMgr.Ins.OpenWindow(WND.altar);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Btn_zaohuang', this.recruit);
        this.AddEvt('item1', () => ui.openFor(WND.altarCardChoice));
        this.AddEvt('bth_gh', () => this.rite || MsgVX2.SetAltarCardReq(0).send());
        this.AddRbtEvt('zh1', () => (this._recruiNum = ui.GetSelectionVal(this.curSkin?.zh1)));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ALTAR_SCORE, this.OnUpdateUI);
        this.listen(Observer, EVT_ALTAR_CARD, this.OnUpdateUI);
        this.untilHidden(() => this.endRite());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const { Lev, Score, PreCardID } = GodMerMgr.Ins.GetCallInfo(),
            mayChooseCount = Score >= PET_CALL_THE_ALTAR_NUM;
        if (!mayChooseCount) this._recruiNum = 1;
        ui.ShowCtrl(skin.check_num_g, mayChooseCount);
        ui.SetSelectionVal(skin.zh1, this._recruiNum);
        ui.SetStr(skin.lev, TEXT.altarLevel, Lev);
        ui.ShowCtrl(skin.rise_hint, !!s_sj_call.Ins.Query(Lev + 1));
        ui.SetTextByFlag(
            skin.title1,
            ui.text(TEXT.recruitPointsOfNeeded, Score, altarPrice()),
            Score >= altarPrice(),
            SCORE_ENOUGH,
            SCORE_SHORT,
        );
        ui.ShowCtrl(skin.card_G, !!PreCardID);
        ui.ShowCtrl(skin.zs_g, !!PreCardID);
        ui.ShowCtrl(skin.riding_g, !PreCardID);
        if (!PreCardID) return;
        ui.SetText(skin.mName1, s_card.Ins.QueryName(PreCardID));
        MainCommon.setPositionImg(skin.position, PreCardID);
        ui.SetText(skin.position_desc, s_card.Ins.getPositionById(PreCardID) ? s_card.Ins.getPositionDescById(PreCardID) : '');
        showLargeBody(skin.body, PreCardID);
    }

    private recruit(): void {
        const { Score, PreCardID } = GodMerMgr.Ins.GetCallInfo(),
            count = this._recruiNum,
            missing = altarPrice() * count - Score;
        if (this.rite) return;
        if (!PreCardID) return ui.openFor(WND.altarCardChoice);
        if (missing > 0) return ui.openFor(WND.itemSources, ITEM.altarScore, missing);
        if (!TapMeaning.Ins.accept('recruit')) return;
        UIEffect.AddEffectFront(this.curSkin?.ui_6, 'ui_zszh06', EFFECT_POS.center, 1);
        UIEffect.AddEffectFront(this.curSkin?.ui_5, 'ui_zszh05', EFFECT_POS.center, 1);
        this.rite = setTimeout(
            () => {
                MsgVX2.AltarRecruitReq(GodMerMgr.Ins.GetCallInfo().PreCardID, count).send();
                // The answer may have got lost with the connection.
                ReconnetMgr.Ins.whenAnswered(() => this.endRite());
            },
            this,
            RITE_MS,
        );
    }

    private endRite(): void {
        clearTimeout(this.rite);
        this.rite = 0;
        UIEffect.DelSeqAni(this.curSkin?.ui_5);
        UIEffect.DelSeqAni(this.curSkin?.ui_6);
    }
}
