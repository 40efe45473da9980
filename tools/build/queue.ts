import { availableParallelism } from 'node:os';

type Go = () => void;

/** Within this time a few changed pictures are drawn. */
const QUIET_MS = 5000;

/** A few steps more than there are cores, so that none rests while the result of another step is taken. */
let free = availableParallelism() + 4;
/** What waits for its turn: steps of units that have begun, and units that haven't. */
const steps: Go[] = [],
    units: Go[] = [];

async function turn<T>(waiting: Go[], job: () => T | Promise<T>): Promise<T> {
    if (free) free--;
    else await new Promise<void>(go => waiting.push(go));
    try {
        return await job();
    } finally {
        // By then the step that follows on this one waits, too.
        setImmediate(() => {
            const next = steps.pop() ?? units.shift();
            if (next) next();
            else free++;
        });
    }
}

/** Does a step of a unit, which must not wait for another one. The latest goes first: it ends what has begun, which frees the memory. */
export function inTurn<T>(step: () => Promise<T>): Promise<T> {
    if (all) since ||= Date.now();
    return turn(steps, step);
}

/** Makes units of many steps, and begins one only when no step waits. Answers in the order of the list. */
export function makeAll<T, R>(list: T[], make: (unit: T) => Promise<R>): Promise<R[]> {
    all += list.length;
    return Promise.all(
        list.map(async unit => {
            try {
                const [made] = await turn(units, () => [make(unit)]);
                return await made;
            } catch (e) {
                // After a fault the rest is drawn in silence, for the next build.
                endLine();
                since = Infinity;
                throw e;
            } finally {
                done++;
                tell();
                if (done === all) {
                    all = done = 0;
                    endLine();
                }
            }
        }),
    );
}

/** How many units there are and how many are made, when the first step was done, and the percentage that was told last. */
let all = 0,
    done = 0,
    since = 0,
    told = -1;

/** Counts up in a terminal, and writes a few lines into a log. What takes but a moment isn't told. */
function tell(): void {
    if (!since || Date.now() - since < QUIET_MS) return;
    const { isTTY } = process.stdout,
        parts = isTTY ? 100 : 5,
        percent = Math.floor((parts * done) / all) * (100 / parts);
    if (percent === told) return;
    told = percent;
    process.stdout.write(`${isTTY ? '\r' : ''}Drawing the pictures: ${percent}%${isTTY ? '' : '\n'}`);
}

/** What is said next gets a line of its own, and a watched page, which is built again and again, a new count. */
function endLine(): void {
    if (told >= 0 && process.stdout.isTTY) process.stdout.write('\n');
    told = -1;
    since = 0;
}
