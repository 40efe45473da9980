import type { Group } from '#engine';
import { Ins, UIEffect, UIMgr, type UISkinBase } from '#core';
import {
    CARD_KIND,
    EVENT_GROUP,
    FLAG,
    MainCommon,
    NAV_PAGE,
    OpenSubWnd,
    rowLayout,
    s_card,
    SPEAK_SCENE,
    ui,
    VQUserCardInfoMgr,
    WND,
    type LookState,
} from '#game';
import { showLookTotals, WardrobeTbl, WndWardrobeBase } from '#late';
import type { SkinWardrobeSkin } from '#types';

const LOOKS_PER_PAGE = 3;

/** The wardrobe of one kind of ranked looks, three to a page. */
export class WndMountSkin extends WndWardrobeBase<SkinWardrobeSkin> {
    static get Ins(): WndMountSkin {
        return Ins(WndMountSkin);
    }
    static wnd = { id: WND.skinWardrobe, skin: 'SkinWardrobeSkin' };

    private showType: number = CARD_KIND.mount;
    private looks: number[] = [];
    private selIndex = 0;

    OpenFor(kind: number, typeId: unknown = 0, parent?: UISkinBase | null): void {
        const standard = VQUserCardInfoMgr.Ins.GetCardInitTypeId(kind);
        this.showType = kind;
        this.looks = s_card.Ins.QueryByType(kind)
            .filter(([id]) => id !== standard)
            .sort(s_card.Ins.sortActiveFirst)
            .map(([id]) => id);
        this.curCard = s_card.Ins.Query(this.looks.find(id => id === typeId) ?? this.looks[0]);
        this.selIndex = Math.floor(Math.max(0, this.looks.indexOf(this.CurCardId)) / LOOKS_PER_PAGE);
        OpenSubWnd(WND.skinWardrobe, parent);
    }

    OpenForAdv(kind: number, typeId = 0): void {
        ui.openFor(WND.navigation, NAV_PAGE.looks, kind, typeId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const turn = (pages: number) => () => {
            this.selIndex += pages;
            this.OnUpdateUI();
        };
        this.AddEvt('left_page', turn(-1));
        this.AddEvt('right_page', turn(1));
        this.AddEvt('festival', () => ui.openFor(WND.eightDayHub, EVENT_GROUP.festival));
        this.AddEvtObj(this.curSkin?.totals.preview, () => ui.openFor(WND.skinBonus, this.CurCardId));
        ui.InitList(this.curSkin?.list, [], WardrobeTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listenFlag(FLAG.trainCardSkinAvt, this.OnUpdateUI);
        this.untilHidden(() => UIMgr.Ins.CloseWindow(WND.skinBonus));
        UIEffect.AddEffectFront(this.curSkin?.stand, 'zhanshitai');
        ui.ShowCtrl(this.curSkin?.festival, ui.isBuilt(WND.eightDayHub));
    }

    protected showLook(skin: SkinWardrobeSkin, { row, card }: LookState): void {
        const first = this.selIndex * LOOKS_PER_PAGE;
        showLookModel(skin.model, row.mainType, row.id, card ? SPEAK_SCENE.owned : SPEAK_SCENE.offered);
        ui.SetText(skin.kind_name, s_card.Ins.GetTypeDesc(this.showType));
        showLookTotals(skin.totals, this.showType);
        ui.SetListData(skin.list, this.looks.slice(first, first + LOOKS_PER_PAGE), this.selIndex);
        MainCommon.SimpleLeftRightCtrl(
            skin.left_page,
            skin.right_page,
            0,
            Math.ceil(this.looks.length / LOOKS_PER_PAGE) - 1,
            this.selIndex,
        );
    }
}

/** A look of any kind by itself. */
export function showLookModel(part: Group, kind: number, typeId: number, speech = 0): void {
    UIEffect.DelSeqAni(part);
    MainCommon.pictureIn(part, '');
    if (kind === CARD_KIND.dress) MainCommon.SetFashionAni(part, typeId);
    else if (kind === CARD_KIND.title) MainCommon.SetTitleAni(part, typeId);
    else MainCommon.ShowCardTrainModel(part, kind, typeId, 1, 0, speech);
}
