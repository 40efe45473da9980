import { Ins, SceneMgr } from '#core';
import { GetEffectVal, OverlayShow, s_effect, ui, type SpAttrShowInfo } from '#game';
import type { PowerElseShow } from '#types';
import { TEXT } from '#texts';

/** Shows how the hero's special attributes have changed. */
export class SpAttrShowMgr extends OverlayShow<PowerElseShow> {
    static get Ins(): SpAttrShowMgr {
        return Ins(SpAttrShowMgr);
    }

    protected readonly showSkin = 'Power_elseShow';
    private spAttrInfos: Record<number, SpAttrShowInfo> = {};

    /** Adds to what shows already. The entries belong to the display from now on. */
    ShowSpAttrChange(changes: Record<number, SpAttrShowInfo>): boolean {
        if (!Object.keys(changes).length) return false;
        Object.assign(this.spAttrInfos, changes);
        this.start(SceneMgr.Ins.ScreenEffect);
        return true;
    }

    override Interrupt(): void {
        super.Interrupt();
        this.spAttrInfos = {};
    }

    protected draw(parts: PowerElseShow): void {
        const lines = Object.values(this.spAttrInfos).map(({ attType, curVal, changeVal }) =>
            ui.text(
                TEXT.heroSpecialAttribute,
                s_effect.Ins.QueryDesc(attType),
                GetEffectVal(attType, curVal),
                (changeVal > 0 ? '+' : '') + GetEffectVal(attType, changeVal),
            ),
        );
        ui.SetTextFlow(parts.spAttrCtrl, lines.join('\n'));
    }
}
