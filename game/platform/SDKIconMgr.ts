import type { Image } from '#engine';
import { Ins, Observer, text, u16, type InBuffer } from '#core';
import {
    ATTR,
    CHAT_VIP,
    Config,
    EVT_PLATFORM_AVATAR,
    GetLookFaceByLookID,
    MainCommon,
    MsgCSThread,
    MsgML2,
    MsgQOLM,
    ownAttr,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    reportedRole,
    SDK_LOOKFACE_ID,
    SDKProxy,
    SET_HEAD_URL_LEV,
    VQAttrObserver,
} from '#game';

type Profile = { userInfo?: { avatarUrl?: string } } | null | undefined;

/** The first job with the platform's picture as its face. */
const PLATFORM_LOOK = 100000000 + SDK_LOOKFACE_ID;
const ACCOUNT_BYTES = 64;

const accountKey = (account: string) => `account ${account}`;
const playerKey = (player: number) => `player ${player}`;

/** The complete address; empty unless it is one of the web. Other players choose what is stored for them. */
export function webAddress(address: string, base = globalThis.location?.href): string {
    try {
        const { protocol, href } = new URL(address, base);
        return address && /^https?:$/.test(protocol) ? href : '';
    } catch {
        return '';
    }
}

/** The players' pictures on the channel's platform, as heads. */
export class SDKIconMgr {
    static get Ins(): SDKIconMgr {
        return Ins(SDKIconMgr);
    }

    private readonly addresses = new Map<string, string>();
    private readonly waiting = new Map<string, Set<Image>>();
    /** The key of the picture that an image waits for. */
    private readonly wanted = new WeakMap<Image, string>();

    /** The game server has the address of the player's own picture. */
    get HasSet(): boolean {
        return !!ownAttr(ATTR.platformPictureSaved);
    }

    private get ownAddress(): string {
        return SDKProxy.Ins.GetData(PLATFORM_DATA.avatar) || '';
    }

    private get isWorn(): boolean {
        return this.IsSDKLookFace(ownAttr(ATTR.look));
    }

    IsSDKLookFace(look: number): boolean {
        return GetLookFaceByLookID(look) === SDK_LOOKFACE_ID;
    }

    // Showing

    /** Look 0 shows the platform's picture too. */
    SetSDKHeadImg(image: Image | null | undefined, look: number, player: number): void {
        this.showHead(image, look, player ? playerKey(player) : '', MainCommon.IsMe(player), () =>
            MsgCSThread.QuerySDKLookFaceByUID(player).send(),
        );
    }

    SetSDKHeadImgBySDKUID(image: Image | null | undefined, look: number, account: string): void {
        const ask = () => MsgCSThread.QuerySDKLookFaceBySDKUID(account).send();
        this.showHead(image, look, account && accountKey(account), account === reportedRole().account, ask);
    }

    private showHead(image: Image | null | undefined, look: number, key: string, isOwn: boolean, ask: () => unknown): void {
        if (!image) return;
        if (!key || (look && !this.IsSDKLookFace(look))) return MainCommon.SetRoleIcon(image, look);
        const address = (isOwn && this.ownAddress) || this.addresses.get(key);
        if (address) return this.SetUrlImg(image, address);
        image.source = '';
        this.wanted.set(image, key);
        this.waiting.set(key, (this.waiting.get(key) ?? new Set<Image>()).add(image));
        ask();
    }

    SetUrlImg(image: Image | null | undefined, address: string): void {
        if (!image || !address) return;
        this.forget(image);
        image.source = webAddress(address);
    }

    /** The image shows something else now, as the reused row of a list does. */
    forget(image: Image | null | undefined): void {
        if (image) this.wanted.delete(image);
    }

    parseSDKLookFaceBySDKUID(r: InBuffer): void {
        if (r.popInt8()) this.onAddress(accountKey(r.popString(ACCOUNT_BYTES)), text(u16).read(r));
    }

    parseSDKLookFaceByUID(r: InBuffer): void {
        if (r.popInt8()) this.onAddress(playerKey(r.popInt64()), text(u16).read(r));
    }

    private onAddress(key: string, address: string): void {
        this.addresses.set(key, address);
        for (const image of this.waiting.get(key) ?? []) if (this.wanted.get(image) === key) this.SetUrlImg(image, address);
        this.waiting.delete(key);
    }

    // The own picture

    /** Wears it; false while the platform has given none. */
    setDefSDKHead(): boolean {
        if (!this.ownAddress) return false;
        MsgML2.AskChangeFace(PLATFORM_LOOK).send();
        this.saveWhenAllowed(true);
        return true;
    }

    /** Makes sure that the player's picture is known, and asks his permission if it isn't. */
    checkSDKHead(onSuccess?: (() => void) | null, onFailure?: (() => void) | null): void {
        if (!Config.OpenSDKHead()) return onSuccess?.();
        const end = (isKnown: boolean) => {
            if (!isKnown && this.isWorn) MsgML2.AskChangeFace(0).send();
            (isKnown ? onSuccess : onFailure)?.();
            Observer.dispatchEvent(EVT_PLATFORM_AVATAR, isKnown);
        };
        if (this.ownAddress) end(true);
        else SDKProxy.Ins.TakeAction(PLATFORM_ACTION.authorise, { cb: (profile: Profile) => end(this.takeProfile(profile)) });
    }

    onLoginEnd(): void {
        if (!Config.OpenSDKHead()) return;
        if (!this.ownAddress) SDKProxy.Ins.TakeAction(PLATFORM_ACTION.readProfile, { cb: (profile: Profile) => this.takeProfile(profile) });
        this.saveWhenAllowed(false);
    }

    private takeProfile(profile: Profile): boolean {
        const address = profile?.userInfo?.avatarUrl;
        if (address) SDKProxy.Ins.SetData(PLATFORM_DATA.avatar, address);
        return !!address;
    }

    private saveWhenAllowed(force: boolean): void {
        if (this.save(force)) return;
        const { level, vipLevel } = reportedRole();
        if (level < SET_HEAD_URL_LEV) VQAttrObserver.addEventListener(ATTR.level, this.saveAgain, this);
        if (vipLevel < CHAT_VIP) VQAttrObserver.addEventListener(ATTR.vipLevel, this.saveAgain, this);
    }

    private saveAgain(): void {
        if (!this.save(false)) return;
        for (const attr of [ATTR.level, ATTR.vipLevel]) VQAttrObserver.removeEventListener(attr, this.saveAgain, this);
    }

    /** False while the picture must wait: others see it only of players who have come far enough, or were invited. */
    private save(force: boolean): boolean {
        if (!force && (this.HasSet || !this.isWorn)) return true;
        const { level, vipLevel } = reportedRole(),
            isAllowed = level >= SET_HEAD_URL_LEV || vipLevel >= CHAT_VIP || !!SDKProxy.Ins.GetData(PLATFORM_DATA.invitedBy);
        if (!isAllowed || !this.ownAddress) return false;
        MsgQOLM.QuerySetSDKLookface(this.ownAddress).send();
        return true;
    }
}
