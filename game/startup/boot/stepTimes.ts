/** Writes to the console how long each step took. */
export function stepTimes(): (label: string) => void {
    let last = Date.now();
    return label => {
        const now = Date.now();
        console.log(`${label} cost ${now - last}`);
        last = now;
    };
}
