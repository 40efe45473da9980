import { Ins } from '#core';
import { DEPTH, openGuild, ui, WND } from '#game';
import { FamilyRaceMgr, WndSendaiResult } from '#late';
import { TEXT } from '#texts';

/** How an attack in the guilds' race has ended. */
export class WndFamilyRaceResult extends WndSendaiResult {
    static override get Ins(): WndFamilyRaceResult {
        return Ins(WndFamilyRaceResult);
    }
    static override wnd = { id: WND.guildRaceResult, skin: 'SeriesResultSkin', zVal: DEPTH.battleResult, need_black: true };

    protected override whatWasFought(): string {
        return ui.text(TEXT.raceFortNumber, FamilyRaceMgr.Ins.currentBattleInfo.fortID);
    }

    protected override goBack(): void {
        openGuild();
        ui.openFor(WND.guildRace, 0, true);
    }
}
