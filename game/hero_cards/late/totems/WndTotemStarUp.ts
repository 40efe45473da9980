import type { Group } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    EVT_CARD_CHANGED,
    EVT_CARD_RANK_STEP,
    EVT_ITEMS,
    EVT_TOTEM_STAR,
    MainCommon,
    MsgVX3,
    partN,
    totemCard,
    totemStarCost,
    ui,
    WND,
    WndBase,
} from '#game';
import { showTotemIcon } from '#late';
import type { TotemStarSkin } from '#types';
import { TEXT } from '#texts';

/** The page that raises a totem's star. */
export class WndTotemStarUp extends WndBase<TotemStarSkin> {
    static get Ins(): WndTotemStarUp {
        return Ins(WndTotemStarUp);
    }
    static wnd = { id: WND.totemStarUp, skin: 'TotemStarSkin' };

    private totemType = 0;

    OpenFor(totemType: number, host: Group): void {
        this.totemType = totemType;
        UIMgr.Ins.OpenWindow(WND.totemStarUp, host);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('jj', this.onUp);
        this.AddEvt('look', () => ui.openFor(WND.totemStarPreview, this.totemType));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CARD_RANK_STEP, EVT_CARD_CHANGED, EVT_TOTEM_STAR, EVT_ITEMS])
            this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            card = totemCard(this.totemType);
        if (!skin || !card) return;
        const { TypeID, soulLevel, rank } = card,
            cost = totemStarCost(card),
            isOpen = !!cost && rank >= cost.level;
        MainCommon.SetStarG(skin.stars, soulLevel);
        showTotemIcon(skin.before, TypeID, soulLevel);
        showTotemIcon(skin.after, TypeID, soulLevel + 1);
        ui.showInLayout(skin.after, !!cost);
        ui.showInLayout(skin.next, !!cost);
        ui.ShowCtrl(skin.rank_max_g, !cost);
        ui.ShowCtrl(skin.jj, isOpen);
        ui.ShowCtrl(skin.item_g, isOpen);
        ui.SetText(skin.if40, cost && !isOpen ? ui.text(TEXT.totemStarUpNeedsLevel, cost.level) : '');
        [skin.item1_g, skin.item2_g].forEach((group, i) => {
            const item = cost?.items[i];
            ui.showInLayout(group, !!item);
            if (item) MainCommon.showCost(partN(skin, 'wp_', i + 1), partN(skin, 'xq_', i + 1), ...item);
        });
    }

    private onUp(): void {
        const card = totemCard(this.totemType);
        if (!card) return;
        const cost = totemStarCost(card);
        if (!cost) ui.refuse(TEXT.raiseLimitReached);
        else if (card.rank < cost.level) ui.refuse(TEXT.totemLevelShort);
        else if (cost.items.every(([type, count]) => MainCommon.requireItems(type, count))) MsgVX3.AskTotemStarUp(card.ID).send();
    }
}
