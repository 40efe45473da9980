import { AutoBattleMgr, SerTimeMgr, ui } from '#game';
import { TEXT } from '#texts';

/**
 * Base of a mode that fights again after each countdown. A feature says which battles are its own (`CheckBattleType`) and
 * what to do when the time is up (`OnceCDOK`); its windows hand in their skins to have the check box and the countdown shown.
 */
export class AutoBattleBase {
    tipsID0 = TEXT.autoFight;
    tipsID = TEXT.autoFightIn;
    /** Names of the parts that show the mode; empty for none. */
    chkTag = 'auto_time';
    tipTag = 'autoStartTip';
    /** Server time at which the countdown began; 0 when none runs. */
    m_start_time = 0;
    holdTime = 15000;
    /** A battle of the mode is under way. */
    IsInBOSS = false;
    IsInAutoBattle = false;
    private readonly curSkins = new Set<Record<string, any>>();

    /** The window that it fights from; 0 for the map. */
    protected get wnd(): number {
        return 0;
    }

    protected get hasWindow(): boolean {
        return this.curSkins.size > 0;
    }

    /** Counts anew once the player has nothing else to do. */
    OnUpdTimer(): void {
        if (AutoBattleMgr.Ins.isPlayerBusy(this.wnd)) this.m_start_time = SerTimeMgr.Ins.NowRel;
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
        return this.m_start_time ? Math.max(0, this.m_start_time + this.holdTime - SerTimeMgr.Ins.NowRel) : -1;
    }

    CheckBattleType(_kind: number): boolean {
        return false;
    }

    BegToLsn(): void {
        this.IsInAutoBattle = true;
        this.m_start_time = SerTimeMgr.Ins.NowRel;
        this.refresh();
        AutoBattleMgr.Ins.BegToLsn(this);
    }

    EndLsn(): void {
        this.IsInAutoBattle = this.IsInBOSS = false;
        this.m_start_time = 0;
        this.refresh();
        AutoBattleMgr.Ins.EndLsn(this);
    }

    OnWndShow(skin: object | null | undefined): void {
        if (!skin) return;
        this.curSkins.add(skin);
        this.refresh();
    }

    OnWndHide(skin: object | null | undefined): void {
        if (skin) this.curSkins.delete(skin);
    }

    IsLsning(): boolean {
        return this.IsInAutoBattle;
    }

    OnEndBattle(): void {
        this.IsInBOSS = false;
    }

    OnceCDOK(): void {}

    private refresh(): void {
        this.DoUpdTimer();
        this.DoUpdChk();
    }
}
