import settings from '../../resource/settings.json';

/**
 * What differs from one installation to the next. Page, game and server read the same file. An empty host is the one that
 * the page came from; a host is written with its port, without a scheme. Whatever stands there reaches every player's
 * browser, so none of it is a secret.
 */
export const BuildSettings: {
    /** Account service, over plain and over secure HTTP. */
    readonly accountHost: string;
    readonly accountHostSecure: string;
    /** Account services of the audit build and of the test build for phones. */
    readonly accountHostAudit: string;
    readonly accountHostIosTest: string;
    readonly dataHost: string;
    /** Data service of channel 0, which listens on a port of its own. */
    readonly dataHostChannel0: string;
    /** Word filter for names and chat lines; without a host nothing is filtered. */
    readonly filterHost: string;
    /** Gate of the chat of all servers. */
    readonly chatHost: string;
    /** Gets a copy of what players say. */
    readonly chatMonitorHost: string;
    /** Takes the error reports. */
    readonly logHost: string;
    /** Checks the receipts of the native app, which are signed with the key. */
    readonly rechargeHost: string;
    readonly receiptKey: string;
    /** The data service of all servers ends its answers, and expects questions, with digests that are made with these. */
    readonly crossServerKey: string;
    readonly crossServerSignKey: string;
    /** Tells who is behind an invitation code; questions are signed with the key. */
    readonly inviteHost: string;
    readonly inviteKey: string;
    readonly certificationHost: string;
    /** The publisher's data service, this game's number there, and its channels by their label. */
    readonly loggerHost: string;
    readonly loggerAppId: number;
    readonly channelLabels: Record<string, number[]>;
    /** What the native shell shares: the address of the app's download page, and its words. */
    readonly shellShare: { link: string; timelineTitle: string; friendTitle: string; subtitle: string };
    /** Serves the QR code of the official account; empty for none. */
    readonly qrCodeHost: string;
    /** Names this game to the channel router. */
    readonly routerToken: string;
    /** App packages, as the page's query names them, whose players must agree to the privacy terms. */
    readonly privacyGameNames: readonly string[];
} = settings;
