import { MapRoleBase } from '#game';

/** Stands unseen for a whole side of a battle, and casts that side's skills. */
export class MapRoleBaseFake extends MapRoleBase {
    override Load(): void {
        this.Reset();
        super.Load();
    }

    override BaseLoader(): void {
        super.BaseLoader(false);
    }

    override get isInBornPos(): boolean {
        return true;
    }
}
