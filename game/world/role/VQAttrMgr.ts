/** Values of a role by id: see `ROLE_ATTR`. */
export class VQAttrMgr {
    private readonly values = new Map<number, any>();

    GetAttr(id: number, none: any = 0): any {
        return this.values.get(id) ?? none;
    }

    /** As `GetAttr`, for numbers. */
    GetVal(id: number, none = 0): number {
        return this.GetAttr(id, none);
    }

    SetAttr(id: number, value: unknown): void {
        this.values.set(id, value);
    }

    Reset(): void {
        this.values.clear();
    }
}
