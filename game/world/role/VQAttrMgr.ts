/** Values of a role by id: see `ROLE_ATTR`. */
export class VQAttrMgr {
    private readonly values = new Map<number, any>();

    GetAttr(id: number, none?: number): number;
    GetAttr<T>(id: number, none: T): T;
    GetAttr(id: number, none: unknown = 0): unknown {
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
