import { Tween } from '#engine';
import { CacheDelete, RandGet } from '#core';
import { BattleMgr, MapPlayerBase } from '#game';

const FADE = 500;
/** Hero, mercenary and pet. */
const FIXED = 3;
/** Followers step aside by so much for each place in the line, and up to so much more; in px. */
const SCATTER = 40,
    SCATTER_MORE = 60;
/** Where they stand beside the hero, a little behind him; in px. */
const BESIDE = { x: 74, y: -25 };

/** A player's figures on the map: the hero and those who walk behind him. */
export class MapPlayerTeam {
    readonly hero: MapPlayerBase = new MapPlayerBase(this);
    readonly mer = new MapPlayerBase();
    readonly pet = new MapPlayerBase();
    private readonly playerSet = [this.hero, this.mer, this.pet];

    /** The figures that are on the map. */
    private get members(): MapPlayerBase[] {
        return this.playerSet.filter(it => it.IsInMap);
    }

    get alpha(): number {
        return this.hero.alpha;
    }
    set alpha(v: number) {
        this.hero.alpha = this.mer.alpha = this.pet.alpha = v;
    }

    AddPlayer(player: MapPlayerBase): void {
        this.playerSet.push(player);
    }

    Reset(): void {
        this.Release();
    }

    Release(): void {
        Tween.removeAll(this);
        for (const role of this.playerSet) role.Release();
        for (const role of this.playerSet.splice(FIXED)) CacheDelete(role);
    }

    FadeIn(): void {
        this.alpha = 0;
        Tween.get<MapPlayerTeam>(this, { override: true }).to({ alpha: 1 }, FADE);
    }

    /** Fades the team out, which then goes back to its pool. */
    FadeOut(): void {
        this.alpha = 1;
        Tween.get<MapPlayerTeam>(this, { override: true })
            .to({ alpha: 0 }, FADE)
            .call(() => {
                this.Release();
                CacheDelete(this);
            });
    }

    OnSettingUpd(): void {
        for (const role of this.members) role.OnSettingUpd();
    }

    OnStartBattle(): void {
        for (const role of this.members) role.CmdMgr.StopRun();
    }

    OnEndBattle(): void {
        for (const role of this.members) {
            // A figure that was created during the battle is still hidden.
            role.visible = true;
            role.ResetAutoCDShort();
        }
        this.UpdateFollowOrder();
    }

    SetTeamPos(x: number, y: number): void {
        for (const role of this.members) {
            role.SetPosWithTalisman(x, y);
            role.CmdMgr.StopRun();
        }
        this.UpdateFollowOrder(true);
    }

    /** At a monster's place, where the map has any. The first one is the boss's. */
    SetTeamRandPos(): void {
        const places = BattleMgr.Ins.GetMapRCInfo()?.monsPosArr.slice(1);
        if (places?.length) this.hero.SetPosWithTalisman(...places[RandGet(places.length)]);
        else this.hero.SetRandPos();
        this.SetTeamPos(this.hero.worldX, this.hero.worldY);
    }

    /** The hero has come to rest: his followers step beside him, where they don't hide him. */
    standBeside(): void {
        const { worldX: x, worldY: y } = this.hero;
        for (const [role, side] of [[this.mer, -1] as const, [this.pet, 1] as const])
            if (role.IsInMap) role.CmdMgr.RunTo(x + side * BESIDE.x, y + BESIDE.y);
        // Without this they would then finish the way on which they followed him.
        this.UpdateFollowOrder();
    }

    /** Each walks behind the one before it. @param scatter they first step out of each other's way */
    UpdateFollowOrder(scatter = false): void {
        let leader = this.hero;
        if (!leader.IsInMap) return;
        this.playerSet.forEach((role, i) => {
            if (!i || !role.IsInMap) return;
            const aside = () => SCATTER * i + RandGet(SCATTER_MORE);
            if (scatter) role.CmdMgr.RunTo(leader.worldX + aside(), leader.worldY + aside());
            if (role.CmdMgr.Follow(leader)) leader = role;
        });
    }
}
