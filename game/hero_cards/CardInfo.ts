import { VQComAttrMgr } from '#game';

/** One card with its attributes. Cards without a uid are templates of their type. */
export class CardInfo {
    private readonly attrs = new Map<number, unknown>();

    constructor(
        public ID = 0,
        public TypeID = 0,
        public mainType = 0,
    ) {}

    /** Mercenaries have levels of their own, other cards that of the player. */
    get Lev(): number {
        return this.mainType === 2 ? this.GetAttr(1, 0) : VQComAttrMgr.Ins.Query(100000006, 0, 1);
    }

    GetAttr(id: number, none: any = 0): any {
        return this.attrs.get(id) ?? none;
    }

    /** Look of a mercenary that was changed. */
    GetShow(): number {
        return this.mainType === 2 ? this.GetAttr(39, 0) : 0;
    }

    /** Look that its main skill gives. */
    GetShowBySkillId(): number {
        return 0;
    }

    SetAttr(id: number, value: unknown): void {
        this.attrs.set(id, value);
    }
}
