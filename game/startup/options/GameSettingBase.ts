import { BitSet, BitTest, Config, GetStoreData, SetStoreData, WndConfirm, YES_NO, ui } from '#game';
import { TEXT } from '#texts';

/** What the game draws and what it spares the device, as bits, and the layout of the page. Three copies exist: saved, shown, edited. */
export class GameSettingBase {
    /** Display set 1, a bit for each kind of card (`CARD_KIND`); a set one mostly hides something. */
    m_cardss = 0;
    /** Display set 2. */
    m_extss = 0;
    /** The wide layout is wanted. Only this device keeps that. */
    m_webss = false;

    GetCardSS(bit: number): boolean {
        return BitTest(this.m_cardss, bit);
    }
    SetCardSS(bit: number, on: boolean): void {
        this.m_cardss = BitSet(this.m_cardss, bit, on);
    }
    GetExtSS(bit: number): boolean {
        return BitTest(this.m_extss, bit);
    }
    SetExtSS(bit: number, on: boolean): void {
        this.m_extss = BitSet(this.m_extss, bit, on);
    }

    /** Takes over both display sets; false when they are the same already. */
    CopyFrom(other: GameSettingBase): boolean {
        if (this.m_cardss === other.m_cardss && this.m_extss === other.m_extss) return false;
        this.m_cardss = other.m_cardss;
        this.m_extss = other.m_extss;
        return true;
    }

    // Layout. The page reads the stored choice when it starts.

    GetOrientationTag(): string {
        return `vq_web_game_type${Config.CUR_SDK_TYPE}`;
    }

    GetWebFlag(): boolean {
        const stored = GetStoreData(this.GetOrientationTag());
        return stored ? !!Number(stored) : Config.WEB_GAME;
    }

    CanChgWebFlag(): boolean {
        return globalThis.vqCanChgWebFlag?.() === true;
    }

    SetWebFlag(on: boolean): void {
        if (this.CanChgWebFlag()) this.m_webss = on;
    }

    initWebFlag(): void {
        this.m_webss = Config.WEB_GAME;
    }

    /** Stores a changed choice and offers to start the page anew with it. */
    doRotate(): void {
        if (this.GetWebFlag() === this.m_webss) return;
        this.storeWebFlag();
        // A host that stores nothing would come back as it is.
        if (this.GetWebFlag() !== this.m_webss || this.m_webss === Config.WEB_GAME || !globalThis.location) return;
        WndConfirm.Ins.openFor(ui.text(TEXT.layoutChanged), YES_NO, this, this.doRefresh, this.cancelRefresh);
    }

    doRefresh(): void {
        globalThis.location.reload();
    }

    cancelRefresh(): void {
        this.m_webss = !this.m_webss;
        this.storeWebFlag();
    }

    private storeWebFlag(): void {
        SetStoreData(this.GetOrientationTag(), this.m_webss ? '1' : '0');
    }
}
