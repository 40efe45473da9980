import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BtlPosMgr,
    DEPTH,
    ENABLE_POSITION_SKILL,
    EVT_FORMATION,
    EVT_POS_BUFF,
    hasFreeGodPosition,
    MainCommon,
    MsgML,
    OPEN_LEV_POSITION_SKILL,
    partN,
    POS_STATE,
    positionOpenLevel,
    showCardCell,
    showPlace,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import type { FormationQuickSkin } from '#types';
import { TEXT } from '#texts';

const SHOWN_POSITIONS = 4;

/** Places one god mercenary on one of the first positions, or takes it off. */
export class WndGMPosEx extends WndBase<FormationQuickSkin> {
    static get Ins(): WndGMPosEx {
        return Ins(WndGMPosEx);
    }
    static wnd = { id: WND.formationQuickPlace, skin: 'FormationQuickSkin', zVal: DEPTH.formation, need_black: true };

    private readonly posArr = VQCardInfoMgr.Ins.getGMPosOrder().slice(0, SHOWN_POSITIONS);
    private cinfo?: CardInfo;

    /** If only positions beyond these are free, the whole formation opens. */
    OpenFor(card: CardInfo | null | undefined): void {
        if (!card) return;
        const isFree = (pos: number) => BtlPosMgr.Ins.isOpened(pos) && !VQCardInfoMgr.Ins.GetCardByBattlePos(pos);
        if (!VQCardInfoMgr.Ins.GetBattlePosIndex(card.ID) && hasFreeGodPosition() && !this.posArr.some(isFree))
            return ui.openFor(WND.formation);
        this.cinfo = card;
        UIMgr.Ins.OpenWindow(WND.formationQuickPlace);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.posArr.forEach((pos, i) => this.AddEvtObj(partN(this.curSkin, 'bt_btl', i + 1), () => this.onPos(pos)));
        this.AddEvt('bt_pos_skill', () => ui.openFor(WND.positionBuffs));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_FORMATION, this.SimpleClose);
        this.listen(Observer, EVT_POS_BUFF, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.openPositions, this.OnUpdateUI);
        MainCommon.ShowHeroModel(this.curSkin?.heroModel, false, false);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.cinfo) return;
        const own = VQCardInfoMgr.Ins.GetBattlePosIndex(this.cinfo.ID);
        showCardCell(skin.card, this.cinfo.TypeID);
        this.posArr.forEach((pos, i) => {
            const isOpen = BtlPosMgr.Ins.isOpened(pos),
                standing = VQCardInfoMgr.Ins.GetCardByBattlePos(pos),
                button = partN(skin, 'bt_btl', i + 1);
            showPlace(partN(skin, 'g', i + 1)!, standing, {
                locked: !isOpen,
                opensAt: positionOpenLevel(pos),
                chosen: isOpen && !standing && !own,
            });
            ui.ShowCtrl(button, own ? pos === own : isOpen);
            ui.SetBtnText(button, ui.text(pos === own ? TEXT.restGod : standing ? TEXT.replaceGod : TEXT.placeGod));
        });
        MainCommon.setGMPosBuffBtn(skin.bt_pos_skill);
        ui.ShowCtrl(skin.bt_pos_skill, !!ENABLE_POSITION_SKILL && MainCommon.CheckOpen(OPEN_LEV_POSITION_SKILL));
    }

    private onPos(pos: number): void {
        if (!this.cinfo) return;
        if (BtlPosMgr.Ins.getBtlPosState(pos) === POS_STATE.locked) ui.refuse(TEXT.formationPlaceNotOpen);
        else MsgML.CreatSET_CARDPOS(VQCardInfoMgr.Ins.GetCardByBattlePos(pos) === this.cinfo ? 0 : pos, this.cinfo.ID).send();
    }
}
