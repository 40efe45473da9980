import { AutoBattleMgr, BattleMgr, SerTimeMgr, ui } from '#game';
import { TEXT } from '#texts';

/**
 * Base of a mode that fights again after each countdown. A feature says which battles are its own (`CheckBattleType`) and
 * what to do when the time is up (`OnceCDOK`); its windows hand in their skins to have the check box and the countdown shown.
 */
export class AutoBattleBase {
    tipsID0: number = TEXT.autoFight;
    tipsID: number = TEXT.autoFightIn;
    /** Names of the parts that show the mode; empty for none. */
    chkTag = 'auto_time';
    tipTag = 'autoStartTip';
    /** Server time at which the countdown began; 0 when none runs. */
    m_start_time = 0;
    holdTime = 15000;
    private readonly curSkins = new Set<Record<string, any>>();

    get IsInAutoBattle(): boolean {
        return AutoBattleMgr.Ins.curAutoObj === this;
    }

    /** A battle of the mode was asked for or runs, or its result is on show. */
    get IsInBOSS(): boolean {
        const { Ins: battle } = BattleMgr;
        return this.CheckBattleType(battle.EType) && (battle.IsReqingSpBtl() || battle.IsInBattle());
    }

    /** The window that the mode fights from; 0 for the map. */
    wnd(): number {
        return 0;
    }

    protected get hasWindow(): boolean {
        return this.curSkins.size > 0;
    }

    /** True while the countdown waits; afterwards it begins anew. */
    protected rests(): boolean {
        return AutoBattleMgr.Ins.isPlayerBusy(this.wnd());
    }

    OnUpdTimer(): void {
        if (this.rests()) this.OnEndBattle();
        if (this.DoUpdTimer() === 0) this.OnceCDOK();
    }

    /** Shows the time left, and returns it as `GetTimerCD` does. */
    DoUpdTimer(): number {
        const left = this.GetTimerCD(),
            text = left < 0 ? ui.text(this.tipsID0) : ui.text(this.tipsID, Math.ceil(left / 1000));
        for (const skin of this.curSkins) ui.SetText(skin[this.tipTag], text);
        return left;
    }

    DoUpdChk(): void {
        for (const skin of this.curSkins) if (skin[this.chkTag]) skin[this.chkTag].selected = this.IsInAutoBattle;
    }

    /** Milliseconds left; -1 when no countdown runs. */
    GetTimerCD(): number {
        // The server's clock may be put back a little.
        const passed = Math.max(0, SerTimeMgr.Ins.NowRel - this.m_start_time);
        return this.m_start_time ? Math.max(0, this.holdTime - passed) : -1;
    }

    CheckBattleType(_kind: number): boolean {
        return false;
    }

    BegToLsn(): void {
        AutoBattleMgr.Ins.BegToLsn(this);
        this.OnEndBattle();
        this.refresh();
    }

    EndLsn(): void {
        AutoBattleMgr.Ins.EndLsn(this);
        this.m_start_time = 0;
        this.refresh();
    }

    /** Shows the mode in a skin. Returns the function for `untilHidden` that takes the skin out again. */
    OnWndShow(skin: object | null | undefined): () => void {
        if (skin) this.curSkins.add(skin);
        this.refresh();
        return () => this.OnWndHide(skin);
    }

    OnWndHide(skin: object | null | undefined): void {
        if (skin) this.curSkins.delete(skin);
    }

    IsLsning(): boolean {
        return this.IsInAutoBattle;
    }

    /** The countdown begins anew. */
    OnEndBattle(): void {
        if (this.IsInAutoBattle) this.m_start_time = SerTimeMgr.Ins.NowRel;
    }

    OnceCDOK(): void {}

    /** A window may show several modes: then it shows the one that is on. */
    private refresh(): void {
        for (const mode of [this, AutoBattleMgr.Ins.curAutoObj]) {
            mode?.DoUpdTimer();
            mode?.DoUpdChk();
        }
    }
}
