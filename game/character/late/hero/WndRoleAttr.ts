import { TileLayout } from '#engine';
import { Ins, UIMgr } from '#core';
import { BaseItemRenderer, CARD_ATTR, GetEffectVal, MainCommon, s_effect, ui, VQCardInfoMgr, VQComAttrMgr, WND, WndBase } from '#game';
import type { RoleAttrSkin, RoleAttrTblSkin } from '#types';

const HERO = 1;

/** In the order in which they show: the effect that names it, and the card's attribute that holds it. */
export const HERO_SHEET: readonly [effect: number, attr: number][] = [
    [1, CARD_ATTR.hitPoints],
    [10, CARD_ATTR.speed],
    [2, CARD_ATTR.attack],
    [3, CARD_ATTR.defence],
    [8, CARD_ATTR.critical],
    [9, CARD_ATTR.criticalDefence],
    [6, CARD_ATTR.hit],
    [7, CARD_ATTR.dodge],
    [12, CARD_ATTR.damageReduction],
    [11, CARD_ATTR.damageIncrease],
    [60, CARD_ATTR.strongDamage],
    [61, CARD_ATTR.strongDefence],
    [66, CARD_ATTR.pvpDamage],
    [67, CARD_ATTR.pvpDefence],
    [68, CARD_ATTR.criticalDamage],
    [69, CARD_ATTR.criticalDamageDefence],
    [70, CARD_ATTR.pveDamage],
    [71, CARD_ATTR.pveDefence],
    [90, CARD_ATTR.controlEnhancement],
    [91, CARD_ATTR.controlResistance],
];

export const attrLayout = () => Object.assign(new TileLayout(), { requestedColumnCount: 2, horizontalGap: 10, verticalGap: 4 });

/** The hero's battle attributes, as they are when it opens. */
export class WndRoleAttr extends WndBase<RoleAttrSkin> {
    static get Ins(): WndRoleAttr {
        return Ins(WndRoleAttr);
    }
    static wnd = { id: WND.roleAttributes, skin: 'RoleAttrSkin', need_black: true };

    private atype = HERO;

    OpenFor(type = HERO): void {
        this.atype = type;
        UIMgr.Ins.CheckOpen(WND.roleAttributes);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], RoleAttrTbl, attrLayout());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            hero = this.atype === HERO ? VQCardInfoMgr.Ins.GetHeroInfo() : null;
        MainCommon.showSelfRoleTopEff(skin?.avatar.eff);
        MainCommon.showSelfJobQuality(skin?.avatar.job_qua);
        ui.SetText(skin?.battlePower, MainCommon.MoneyFormate(VQComAttrMgr.Ins.GetBv()));
        ui.SetListData(skin?.list, hero ? HERO_SHEET.map(([effect, attr]) => ({ effect, value: hero.GetAttr(attr, 0) })) : []);
    }
}

export class RoleAttrTbl extends BaseItemRenderer<RoleAttrTblSkin, { effect: number; value: number }> {
    static skin = 'RoleAttrTblSkin';

    override OnDataChg(): void {
        ui.SetText(this.parts.attr_name, s_effect.Ins.QueryDesc(this.data.effect));
        ui.SetText(this.parts.attr_value, GetEffectVal(this.data.effect, this.data.value));
    }
}
