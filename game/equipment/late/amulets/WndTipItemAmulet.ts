import type { DisplayObject } from '#engine';
import { Ins, UIEffect, UIMgr } from '#core';
import {
    DEPTH,
    getGMELEDesc,
    ITEM,
    MainCommon,
    partN,
    s_item_cfg2,
    s_item_type,
    s_skill,
    showItemHead,
    showTipCard,
    STARSHINE_AMULET_SHOW_ATTR,
    STARSHINE_AMULET_SHOW_SKILL,
    ui,
    WND,
    WndBase,
} from '#game';
import { openAmuletHandbook, StarShineAmuletMgr } from '#late';
import type { AmuletItemSkillsSkin, TipsAmuletItemSkin, TipsStarAmuletItemSkin } from '#types';

const SHOWN_STAR = 20;

/** Where an amulet comes from, and the best skills that it can carry. */
function showSkills(skin: AmuletItemSkillsSkin, type: number): void {
    const where = s_item_cfg2.Ins.query(type);
    ui.showInLayout(skin.Access, !!where);
    ui.SetText(skin.cfg_desc, where?.cfg_desc ?? '');
    STARSHINE_AMULET_SHOW_SKILL.forEach((skill, i) => {
        const line = partN(skin, 'show_skill_', i + 1);
        ui.showInLayout(line, !!s_skill.Ins.Query(skill));
        MainCommon.showSkillCompDesc(line, skill, '');
    });
}

/** Describes the amulet item. */
export class WndTipItemAmulet extends WndBase<TipsAmuletItemSkin> {
    static get Ins(): WndTipItemAmulet {
        return Ins(WndTipItemAmulet);
    }
    static wnd = { id: WND.amuletItemTip, skin: 'Tips_amulet_itemSkin', zVal: DEPTH.tip, need_black: true };

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.amuletItemTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnCheck', () => this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        showTipCard(skin.bg, s_item_type.Ins.QueryQua(ITEM.amulet));
        showItemHead(skin.head, ITEM.amulet);
        showSkills(skin.skills, ITEM.amulet);
    }
}

/** Describes the starshine amulet item in each of its elements. The choice stays for the next opening. */
export class wndTipItemStAmulet extends WndBase<TipsStarAmuletItemSkin> {
    static get Ins(): wndTipItemStAmulet {
        return Ins(wndTipItemStAmulet);
    }
    static wnd = { id: WND.starshineAmuletItemTip, skin: 'Tips_star_amulet_itemSkin', zVal: DEPTH.tip, need_black: true };

    private element = 1;

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.starshineAmuletItemTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('xb1', () => {
            this.element = ui.GetSelectionVal(this.curSkin?.xb1);
            this.showElement();
        });
        this.AddEvt('btnCheck', () => this.SimpleClose());
        // The tip makes way, and does not wait behind the handbook.
        const leadsTo = (button: DisplayObject | undefined, open: () => void) =>
            this.AddEvtObj(button, () => {
                this.SimpleClose();
                open();
            });
        leadsTo(this.curSkin?.handbook, openAmuletHandbook);
        leadsTo(this.curSkin?.sxsm, () => ui.openFor(WND.starshineSkillHandbook));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        ui.SetSelectionVal(skin.xb1, this.element);
        showTipCard(skin.card, s_item_type.Ins.QueryQua(ITEM.starAmulet));
        ui.SetTextFlow(skin.Desc, s_item_type.Ins.Query(ITEM.starAmulet)?.desc ?? '');
        MainCommon.SetGMAmuletItem(skin.hufu, ITEM.starAmulet, SHOWN_STAR);
        showSkills(skin.skills, ITEM.starAmulet);
        STARSHINE_AMULET_SHOW_ATTR.forEach((skill, i) => MainCommon.showAtttrSkillCompDesc(partN(skin, 'sx', i + 1), skill));
        this.showElement();
    }

    private showElement(): void {
        const { curSkin: skin, element } = this;
        UIEffect.DelSeqAni(skin?.gx);
        UIEffect.AddEffectFront(skin?.gx, `xyhf_${element}`);
        ui.SetImg(skin?.bg, `vxbg1843_${element}_png`);
        ui.SetText(
            skin?.hufu_name,
            `${getGMELEDesc(StarShineAmuletMgr.Ins.elementOfChoice(element))}·${s_item_type.Ins.QueryName(ITEM.starAmulet)}`,
        );
    }
}
