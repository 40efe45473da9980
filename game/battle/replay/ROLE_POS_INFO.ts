/** A fighter's place in a report. */
export class ROLE_POS_INFO {
    /** 1 is the own side, 2 the opponents, 0 not set. */
    eCamp = 0;
    nPos = 0;

    Clear(): void {
        this.eCamp = 0;
    }

    IsInited(): boolean {
        return this.eCamp !== 0;
    }

    equalTo(camp: number, pos: number): boolean {
        return this.eCamp === camp && this.nPos === pos;
    }

    setTo(camp: number, pos: number): void {
        this.eCamp = camp;
        this.nPos = pos;
    }
}
