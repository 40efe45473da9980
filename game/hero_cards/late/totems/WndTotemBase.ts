import { Ins, Observer, UIMgr } from '#core';
import {
    CARD_ATTR,
    eleTotemArr,
    EVT_CARD_ATTR,
    EVT_CARD_CHANGED,
    EVT_CARD_RANK_STEP,
    FLAG,
    Flag,
    GOD_HALL_DOT,
    kingTotamArr,
    partN,
    s_card,
    TOTEM_SKILL_BG_IMG,
    TOTEM_SKILL_IMG,
    TOTEM_TAB,
    totemCard,
    ui,
    WND,
    WndBase,
} from '#game';
import type { TotemIconSkin, TotemSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = 8;

/** Fills a `TotemIconSkin`. */
export function showTotemIcon(part: TotemIconSkin, cardType: number, star: number): void {
    ui.SetImg(part.icon, TOTEM_SKILL_IMG[cardType]);
    ui.SetText(part.star, star);
}

/** A family of totems: one is shown, with the page for its level or its stars below it. */
export abstract class WndTotemBase extends WndBase<TotemSkin> {
    protected abstract readonly types: readonly number[];
    protected abstract readonly rule: [title: number, text: number];

    private curTab: number = TOTEM_TAB.level;
    private curTotemType = 0;

    /** @param tab of `TOTEM_TAB` */
    OpenFor(tab: number, totemType: number): void {
        this.curTab = tab;
        this.curTotemType = totemType;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let i = 0; i < PLACES; i++) {
            const button = partN(this.curSkin, 'bt', i + 1),
                type = this.types[i];
            ui.showInLayout(button, !!type);
            if (type) ui.SetImg(button?.icon, `totem_${type}_png`);
            this.AddEvtObj(button, () => this.choose(this.curTab, type));
        }
        this.AddEvt('element_zn', () => this.choose(TOTEM_TAB.level, this.curTotemType));
        this.AddEvt('element_jj', () => this.choose(TOTEM_TAB.star, this.curTotemType));
        this.AddEvt('totem', () => ui.openFor(WND.totemDetail, this.curTotemType));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...this.rule));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CARD_RANK_STEP, EVT_CARD_CHANGED]) this.listen(Observer, event, this.updTotemShow);
        this.listen(Observer, EVT_CARD_ATTR, ({ data }) => data.cardId === totemCard(this.curTotemType)?.ID && this.updTotemShow());
        this.listenFlag(FLAG.godMerTotal, this.updFlag);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        this.closePages();
        if (this.curTab === TOTEM_TAB.level) ui.openFor(WND.totemLevel, this.curTotemType, skin.fgfg);
        else ui.openFor(WND.totemStarUp, this.curTotemType, skin.fgfg);
        ui.SetSelected(skin.element_zn, this.curTab === TOTEM_TAB.level);
        ui.SetSelected(skin.element_jj, this.curTab === TOTEM_TAB.star);
        this.updTotemShow();
        this.updFlag();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closePages();
    }

    private choose(tab: number, totemType: number): void {
        this.curTab = tab;
        this.curTotemType = totemType;
        this.OnUpdateUI();
    }

    private closePages(): void {
        UIMgr.Ins.CloseWindow(WND.totemLevel);
        UIMgr.Ins.CloseWindow(WND.totemStarUp);
    }

    private updTotemShow(): void {
        const skin = this.curSkin,
            card = totemCard(this.curTotemType);
        if (!skin || !card) return;
        this.types.forEach((type, i) => ui.ShowCtrl(partN(skin, 'bt', i + 1)?.chosen, type === this.curTotemType));
        ui.SetText(skin.power, card.GetAttr(CARD_ATTR.power));
        ui.SetText(skin.totem_name, s_card.Ins.QueryName(card.TypeID));
        ui.SetStr(skin.lev, TEXT.totemLevel, card.rank);
        ui.SetImg(skin.bg, TOTEM_SKILL_BG_IMG[card.TypeID]);
        showTotemIcon(skin.totem, card.TypeID, card.soulLevel);
    }

    private updFlag(): void {
        const skin = this.curSkin,
            isLit = (key: number, type = this.curTotemType) => !!Flag.Get(FLAG.godMerTotal, key, type);
        ui.ShowCtrl(skin?.element_zn.flag, isLit(GOD_HALL_DOT.totemLevel));
        ui.ShowCtrl(skin?.element_jj.flag, isLit(GOD_HALL_DOT.totemStar));
        this.types.forEach((type, i) =>
            ui.ShowCtrl(partN(skin, 'bt', i + 1)?.flag, isLit(GOD_HALL_DOT.totemLevel, type) || isLit(GOD_HALL_DOT.totemStar, type)),
        );
    }
}

export class WndGodMerEleTotem extends WndTotemBase {
    static get Ins(): WndGodMerEleTotem {
        return Ins(WndGodMerEleTotem);
    }
    static wnd = { id: WND.elementTotems, skin: 'TotemSkin' };

    protected readonly types = eleTotemArr;
    protected readonly rule: [number, number] = [TEXT.elementTotemRulesTitle, TEXT.elementTotemRules];
}

export class WndGodMerKingTotem extends WndTotemBase {
    static get Ins(): WndGodMerKingTotem {
        return Ins(WndGodMerKingTotem);
    }
    static wnd = { id: WND.kingTotems, skin: 'TotemSkin' };

    protected readonly types = kingTotamArr;
    protected readonly rule: [number, number] = [TEXT.kingTotemRulesTitle, TEXT.kingTotemRules];
}
