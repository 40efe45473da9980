import { getTimer } from '#engine';
import { Ins, UIMgr } from '#core';
import { AMDynInfoMgr, DEPTH, gainEntries, ITEM, MainCommon, partN, s_card, s_item_type, ui, WND, WndBase } from '#game';
import type { GainsShowSkin } from '#types';
import { TEXT } from '#texts';

/** What the player was given, by its kind: the text, and the time after which the window closes itself, in ms. */
const KINDS: readonly { text: number; holds?: number }[] = [
    { text: TEXT.awardsReceived },
    { text: TEXT.spoilsInBag, holds: 3000 },
    { text: TEXT.giftCongratulation, holds: 5000 },
    { text: TEXT.awardsSent },
];
const SLOTS = 4;

/** Shows what the player has just received: the gains of the open group. */
export class WndSplGiftShow extends WndBase<GainsShowSkin> {
    static get Ins(): WndSplGiftShow {
        return Ins(WndSplGiftShow);
    }
    static wnd = { id: WND.gainsShow, skin: 'GainsShowSkin', zVal: DEPTH.eventAwards, need_black: true, noEntrance: true };

    private eType = 0;
    private logTime = 0;
    private get holdTime(): number | undefined {
        return KINDS[this.eType]?.holds;
    }

    /** @param kind 0 to 3 */
    OpenFor(kind: number): void {
        this.eType = kind;
        this.logTime = getTimer();
        UIMgr.Ins.OpenWindow(WND.gainsShow);
    }
    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let n = 1; n <= SLOTS; n++) this.AddEvtObj(partN(this.curSkin, 'item', n), MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.every(500, this.onTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            { text = 0 } = KINDS[this.eType] ?? {},
            gains = AMDynInfoMgr.Ins;
        if (!skin) return;
        ui.SetText(skin.desc, text ? ui.text(text) : '');
        ui.ShowCtrl(skin.times_chapter, !!this.holdTime);
        const shown = [
            ...gainEntries(gains.GetDynInfo()).flatMap(([id, count]) => {
                const item = s_item_type.Ins.Query(id);
                return item ? [{ type: id, count, name: s_item_type.Ins.QueryName(id) }] : [];
            }),
            ...gainEntries(gains.GetDynCardInfo()).flatMap(([id]) => {
                const card = s_card.Ins.Query(id);
                return card ? [{ type: ITEM.card, count: id, name: card.name }] : [];
            }),
        ];
        for (let i = 0; i < SLOTS; i++) {
            const gain = shown[i];
            ui.showInLayout(partN(skin, 'itemG', i + 1), !!gain);
            if (!gain) continue;
            MainCommon.SetItemById(partN(skin, 'item', i + 1), gain.type, gain.count);
            ui.SetText(partN(skin, 'name', i + 1), gain.name);
        }
        ui.PlayTweenG(skin.start);
        this.onTime();
    }

    private onTime(): void {
        const { holdTime } = this;
        if (!holdTime) return;
        const left = holdTime - (getTimer() - this.logTime);
        if (left <= 0) this.SimpleClose();
        else ui.SetText(this.curSkin?.times, `${ui.text(TEXT.closesByItselfIn)}${Math.ceil(left / 1000)}s`);
    }
}
