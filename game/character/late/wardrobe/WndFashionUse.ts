import { Ins, UIEffect, UIMgr } from '#core';
import {
    CARD_KIND,
    ENABLE_FASHION_TAB_LIMIT,
    Flag,
    FLAG,
    MainCommon,
    rowLayout,
    s_card,
    SHOP,
    ui,
    VQUserCardInfoMgr,
    WND,
    type LookState,
} from '#game';
import { showLookTotals, WardrobeTbl, WndWardrobeBase } from '#late';
import type { WardrobeSkin } from '#types';
import { TEXT } from '#texts';

/** The names of the tabs: this id + kind. */
const TAB_NAMES = TEXT.looksOfWings - CARD_KIND.wing;
const IDLE_MS = 30000;

/** The wardrobe of fashions and titles. The hero tries the chosen one on. */
export class WndFashionUse extends WndWardrobeBase<WardrobeSkin> {
    static get Ins(): WndFashionUse {
        return Ins(WndFashionUse);
    }
    static wnd = { id: WND.wardrobe, skin: 'WardrobeSkin', need_black: true };

    private kind: number = CARD_KIND.dress;

    OpenFor(kind: number = CARD_KIND.dress, typeId = 0): void {
        if (!this.isOpen(true, kind)) return;
        this.kind = kind;
        this.curCard = s_card.Ins.Query(typeId);
        UIMgr.Ins.OpenWindow(WND.wardrobe);
        this.showList();
    }

    isOpen(tip: boolean, kind: number = CARD_KIND.dress): boolean {
        return s_card.Ins.isOpen(CARD_KIND.dress, tip) && (!ENABLE_FASHION_TAB_LIMIT || s_card.Ins.isOpen(kind, tip));
    }

    get CurType(): number {
        return this.kind;
    }

    set CurType(kind: number) {
        if (kind !== this.kind && this.isOpen(true, kind)) {
            const user = VQUserCardInfoMgr.Ins,
                worn = user.GetCardId(kind);
            this.kind = kind;
            this.curCard = worn === user.GetCardInitTypeId(kind) ? undefined : s_card.Ins.Query(worn);
        }
        this.showList();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddRbtEvt('dress', () => (this.CurType = ui.GetSelectionVal(skin.dress)));
        this.AddEvtObj(skin.totals.preview, () => ui.openFor(WND.wardrobeBonus, this.CurCardId));
        this.AddEvt('suit', () => ui.openFor(WND.lookSuits));
        this.AddEvt('spare_looks', () => ui.openFor(WND.shop, SHOP.activationCards));
        ui.InitList(skin.list, [], WardrobeTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!,
            dots = [FLAG.fashion, FLAG.cardSkin];
        for (const kind of ['dress', 'title'] as const) {
            ui.SetBtnText(skin[kind], ui.text(TAB_NAMES + CARD_KIND[kind]));
            this.bindDot(
                skin[kind].flag,
                dots,
                () => this.isOpen(false, CARD_KIND[kind]) && dots.some(id => Flag.Get(id, CARD_KIND[kind])),
            );
        }
        this.untilHidden(() => UIMgr.Ins.CloseWindow(WND.wardrobeBonus));
        UIEffect.AddEffectFront(skin.stand, 'zhanshitai');
        UIMgr.Ins.CloseWindow(WND.firstRecharge);
        ui.PlayTweenG(skin.idle);
        this.every(IDLE_MS, () => ui.PlayTweenG(skin.idle));
        this.showList();
    }

    /** The order stays while the tab shows, so that a look doesn't move away from the finger. */
    private showList(): void {
        const skin = this.curSkin,
            looks = s_card.Ins.QuerySkinItem(this.kind)
                .sort(s_card.Ins.sortActiveFirst)
                .map(([id]) => id);
        if (!skin) return;
        this.curCard ??= s_card.Ins.Query(looks[0]);
        ui.SetSelectionVal(skin.dress, this.kind);
        ui.SetListData(skin.list, looks, this.kind, looks.indexOf(this.CurCardId));
        this.OnUpdateUI();
    }

    protected showLook(skin: WardrobeSkin, { row }: LookState): void {
        MainCommon.ShowHeroModel(skin.body, false);
        const hero = ui.GetUIMapRoleObj(skin.body);
        hero?.SetMount(0, 0);
        if (this.kind === CARD_KIND.dress) hero?.SetDress(row.id, row.init_rank);
        ui.ShowCtrl(skin.honor, this.kind === CARD_KIND.title);
        if (this.kind === CARD_KIND.title) MainCommon.SetTitleAni(skin.honor, row.id);
        showLookTotals(skin.totals, this.kind);
        ui.RefreshVisibleListData(skin.list);
    }
}
