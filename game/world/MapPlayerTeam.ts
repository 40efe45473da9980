import { MapPlayerBase } from '#game';

/** Where followers stand when a team is put somewhere. */
const PLACES = [
    [118, 26],
    [232, 8],
];

/** A player's figures on the map: the hero and those who walk behind him. */
export class MapPlayerTeam {
    readonly hero = new MapPlayerBase();
    readonly mer = new MapPlayerBase();
    readonly pet = new MapPlayerBase();

    get followers(): MapPlayerBase[] {
        return [this.mer, this.pet];
    }

    SetTeamPos(x: number, y: number): void {
        for (const role of [this.hero, ...this.followers]) role.StopRun();
        this.hero.SetPos(x, y);
        this.followers.forEach((role, i) => role.SetPos(x + PLACES[i][0], y + PLACES[i][1]));
    }

    /** Each walks behind the one before it. */
    Form(): void {
        let leader = this.hero;
        for (const role of this.followers) {
            if (!role.BaseInfo) continue;
            role.Follow(leader);
            leader = role;
        }
    }

    Release(): void {
        for (const role of [this.hero, ...this.followers]) role.Release();
    }
}
