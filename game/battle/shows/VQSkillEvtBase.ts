import { FST_FORM_OFF, ROLE_ATTR, type MapRoleBase, type SC_Data, type SkillEventRow, type TARGET_INFO } from '#game';

/** Classes of events by the kind that their rows name. */
export type SkillEventKinds = Record<number, (new () => VQSkillEvtBase) | undefined>;

const NOBODY: readonly TARGET_INFO[] = [];

/** One thing that happens in a show. Pooled; it has its cast, role and row from `Reset` until `Release`. */
export class VQSkillEvtBase {
    protected scData!: SC_Data;
    protected roleOwner!: MapRoleBase;
    protected data!: SkillEventRow;
    protected isEnd = false;

    protected get targets(): readonly TARGET_INFO[] {
        return this.scData.targets ?? NOBODY;
    }

    Reset(cast: SC_Data, role: MapRoleBase, row: SkillEventRow): void {
        this.scData = cast;
        this.roleOwner = role;
        this.data = row;
        this.isEnd = false;
    }

    IsEnd(): boolean {
        return this.isEnd;
    }

    /** Returns whether the event goes on; one that has done everything at once returns false. */
    Beg(): boolean {
        return true;
    }

    OnUpdate(_dt: number): void {}

    OnRelease(): void {
        this.scData = this.roleOwner = this.data = null!;
    }

    TryActOthers(): void {
        this.scData.TryActOthers(this.roleOwner);
    }

    Release(): void {
        this.OnRelease();
    }

    Destroy(): void {
        this.OnRelease();
    }

    /** Later steps of the show wait for this event. */
    IsBlocked(): boolean {
        return false;
    }

    GetParam(i: number): unknown {
        return this.data[i + 2];
    }

    protected num(i: number): number {
        return Number(this.GetParam(i)) || 0;
    }

    protected text(i: number): string {
        return String(this.GetParam(i) || '');
    }
}

/** The back row before the front row; within a row the slots rise. */
export function SkillEvtUpSort(a: TARGET_INFO, b: TARGET_INFO): number {
    return bySlot(a, b, 1);
}

/** The back row before the front row; within a row the slots fall. */
export function SkillEvtDownSort(a: TARGET_INFO, b: TARGET_INFO): number {
    return bySlot(a, b, -1);
}

function bySlot(a: TARGET_INFO, b: TARGET_INFO, direction: number): number {
    const roleA = a.GetMapRole(),
        roleB = b.GetMapRole();
    if (!roleA || !roleB) return 0;
    const slotA = roleA.AttrMgr.GetAttr(ROLE_ATTR.slot),
        slotB = roleB.AttrMgr.GetAttr(ROLE_ATTR.slot);
    return Number(slotA < FST_FORM_OFF) - Number(slotB < FST_FORM_OFF) || (slotA - slotB) * direction;
}
