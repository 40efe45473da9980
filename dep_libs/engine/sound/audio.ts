/** The one way to the loudspeaker; null where the host has none. */
let context: AudioContext | null = null;

export function audioContext(): AudioContext | null {
    if (!context && typeof AudioContext !== 'undefined') context = new AudioContext();
    return context;
}

/** Browsers keep a page silent until the player touches it. To be called from inside the first touch. */
export function unlockAudio(): void {
    void audioContext()?.resume();
}
