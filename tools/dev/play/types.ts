import type { Play } from './Play';

export type { Play };

/** How the sweep and `npm run shot` open a window. */
export interface Sample {
    /** Opens it as the game does, with real arguments. Without this it is opened by its id. */
    open?: (p: Play) => unknown;
    /** Parts that the sweep leaves alone, or `true` for all: those that end the game or leave the page. */
    spare?: string[] | true;
    /** It may show nothing, or an empty list: a mask, an effect, a log. */
    mayBeEmpty?: boolean;
    /** Controls whose tap may change nothing on the screen, by their names or patterns of them. */
    quiet?: string[];
    /** Parts that may show something else once the page was loaded anew, or `true` for all: what the server forgets, as rooms. */
    mayDiffer?: string[] | true;
}

/** The role that plays, and the page on which it does. */
export interface Setup {
    /** `veteran` (the default) has everything; `novice` is a level 1 role with the guide behind it; `new` has no role yet. */
    role?: 'veteran' | 'novice' | 'new';
    /** Console commands for the role before its login, without the "#". */
    commands?: string[];
    /** The wide layout. */
    web?: boolean;
    /** A platform's page, such as `on-allsdk.html`: see `p.platform`. */
    page?: string;
    /** The role of the second player, who is a novice without this. */
    second?: Pick<Setup, 'role' | 'commands'>;
    /** The way begins at the login, and calls `p.logIn` itself. */
    signedOut?: boolean;
}

/** What a player does from the main screen, and what he then sees. */
export interface Way extends Setup {
    play: (p: Play) => Promise<void>;
    /** Goes on after the page has been loaded again. */
    afterReload?: (p: Play) => Promise<void>;
}

/** What a file `<topic>.play.ts` exports as its default. */
export interface Plays {
    /** By window id. */
    samples?: Record<number, Sample | NonNullable<Sample['open']>>;
    /** By a sentence that says what happens. */
    ways?: Record<string, Way | Way['play']>;
}

/** What the page can ask of the program that runs it. */
export interface Host {
    resize(width: number, height: number): Promise<void>;
    /** Loads the game in the second player's page. */
    openSecond(): Promise<void>;
    savePicture(name: string, dataUrl: string): Promise<void>;
    /** A failure has no picture, since nothing is drawn. */
    missPicture(): Promise<void>;
    silenceServer(hears: boolean, account?: string): Promise<void>;
    dropConnections(account?: string): Promise<void>;
    /** Bytes of the game's heap after a full collection. */
    heapUsed(): Promise<number>;
    /** Milliseconds that the page's thread has run, however busy the machine is. */
    threadTime(): Promise<number>;
}
