/** One item instance that the player holds. */
export class VQItemInfo {
    ID = 0;
    TypeID = 0;

    GetAttr(_id: number, def: any = 0): any {
        return def;
    }

    SetAttr(_id: number, _value: number): void {}

    IsUnsureBaby(): boolean {
        return false;
    }
}
