import { Ins, Observer } from '#core';
import { EVT_RELOGIN, KeyTable, RowOf } from '#game';

/** How the system that opens at a level is presented. */
export class sys_open_item extends RowOf({
    lev: 0,
    name: '',
    /** Battle power that it promises. */
    bp: 0,
    desc: '',
    /** 1 picture, 2 model. */
    ttype: 0,
    frame: 0,
    resource: '',
    /** The resource differs by the hero's job and sex. */
    sex: false,
    /** The model's action; "0" when it is named like the model. */
    act: '',
    scaleX: 0,
    scaleY: 0,
    x: 0,
    y: 0,
    /** Pictures. */
    intro: '',
    title: '',
    resource2: '',
    imgName: '',
    imgScaleX: 0,
    imgScaleY: 0,
    imgx: 0,
    imgy: 0,
    /** The resource differs by the hero's tier. */
    job: false,
    showScaleX: 0,
    showScaleY: 0,
    /** The hero stands beside it. */
    showBody: false,
    mirror: false,
}) {
    /** The small picture. */
    get img(): string {
        return `${this.imgName}_png`;
    }
}

export class sys_open extends KeyTable(sys_open_item) {
    static get Ins(): sys_open {
        return Ins(sys_open);
    }

    private readonly levels = this.valuesIn('lev');
    /** The levels that the player has been shown in this run. */
    private readonly openLog = new Map<number, boolean>();

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => this.openLog.clear());
    }

    /** The system that opened last for a player of this level. */
    GetOpenLev(level: number): sys_open_item | undefined {
        return this.Query(Math.max(0, ...this.levels.filter(lev => lev <= level)));
    }

    SetOpenLog(lev: number, shown: boolean): void {
        this.openLog.set(lev, shown);
    }

    GetOpenLog(lev: number): boolean {
        return this.openLog.get(lev) ?? false;
    }
}
