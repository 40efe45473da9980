const SAMPLE_RATE = 44100;

/** The one way to the loudspeaker; null where the host has none. */
let context: AudioContext | null = null;

export function audioContext(): AudioContext | null {
    if (!context && typeof AudioContext !== 'undefined') context = new AudioContext();
    return context;
}

/** Reads a sound file. It needs no loudspeaker, which takes browsers long to open. */
export async function decodeAudio(file: ArrayBuffer): Promise<AudioBuffer | null> {
    return typeof OfflineAudioContext === 'undefined' ? null : new OfflineAudioContext(2, 1, SAMPLE_RATE).decodeAudioData(file);
}

/** Browsers keep a page silent until the player touches it. To be called from inside the first touch. */
export function unlockAudio(): void {
    void audioContext()?.resume();
}
