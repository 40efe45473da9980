import { Ins, SIZE_RULE } from '#core';
import { ATTR, DEPTH, Entries, ownName, purseEntries, ui, VQAttrObserver, WND, WndBase } from '#game';
import type { BattleTopFullSkin } from '#types';

/** The slim bar with the player's purse, which stands over full windows in place of the top bar. */
export class WndBattleTopFull extends WndBase<BattleTopFullSkin> {
    static get Ins(): WndBattleTopFull {
        return Ins(WndBattleTopFull);
    }
    static wnd = { id: WND.currencyBar, skin: 'BattleTopFullSkin', zVal: DEPTH.currencyBar, adapter: SIZE_RULE.stage };

    private entries!: Entries<BattleTopFullSkin>;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.entries = new Entries<BattleTopFullSkin>(this.curSkin!, purseEntries(this.curSkin!));
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.entries.start());
        this.listen(VQAttrObserver, ATTR.name, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.user_name, ownName());
        this.entries.refresh();
    }
}
