/** Counts the requests of one connection. */
export class MsgCountSend {
    static count = 0;

    static Tick(): void {
        this.count++;
    }

    static Reset(): void {
        this.count = 0;
    }
}
