import { Ins, Observer } from '#core';
import { BattleHelper, BattleMgr, battleScreenWindow, EVT_OWN_FIGHTER_DIED, GetPointByDieNum, MainCommon, ui, WND, WndBase } from '#game';
import type { PetChallengeStarsSkin } from '#types';
import { TEXT } from '#texts';

/** Over a battle of the pet challenge: the stars that a win would still bring. */
export class WndPetChallengePoint extends WndBase<PetChallengeStarsSkin> {
    static get Ins(): WndPetChallengePoint {
        return Ins(WndPetChallengePoint);
    }
    static wnd = { id: WND.petChallengeStars, skin: 'PetChallengeStarsSkin', ...battleScreenWindow };

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_OWN_FIGHTER_DIED, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            map = BattleMgr.Ins.GetCurActMapData();
        if (!skin) return;
        ui.SetText(skin.title, map ? ui.text(TEXT.petChallengeStage, (map.id % 1000) + 1) : '');
        ui.SetText(skin.map_drop, map?.map_des ?? '');
        MainCommon.ShowStarByPoint(skin.stars, GetPointByDieNum(BattleHelper.Ins.GetHeroDieNum()));
    }
}
