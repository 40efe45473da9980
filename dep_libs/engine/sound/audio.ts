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

/**
 * Browsers keep a page silent until the player touches it, and phones silence it again for a call, a locked screen or another
 * app. Only a touch brings the sound back, so this is to be called whenever a finger is lifted.
 */
export function unlockAudio(): void {
    const it = audioContext();
    // A call that goes on refuses.
    if (it && it.state !== 'running') it.resume().catch(() => {});
}
