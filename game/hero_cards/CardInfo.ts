/** One card with its attributes. */
export class CardInfo {
    ID = 0;
    TypeID = 0;
    mainType = 0;

    GetAttr(_id: number, def: any = 0): any {
        return def;
    }

    SetAttr(_id: number, _value: any): void {
    }
}
