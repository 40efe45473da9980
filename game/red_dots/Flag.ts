/** The red dots: values by flag and keys. */
export class Flag {
    static init(): void {}
    /** 0 while there is nothing to see. */
    static Get(_id: number, ..._keys: (number | string)[]): number {
        return 0;
    }
    static RegToListnen(_id: number, _handler: () => void, _receiver: object): boolean {
        return true;
    }
    static UnRegAllListeners(_receiver: object): boolean {
        return true;
    }
}
