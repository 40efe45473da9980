/** A one-shot timer of `RhythmMgr`; it may be started again and again, with another delay each time. */
export class TimeOutData {
    passT = 0;
    began = 0;

    constructor(
        public cbFunc: () => void,
        public cbObj: unknown,
        public delay: number,
    ) {}
}
