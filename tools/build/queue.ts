import { availableParallelism } from 'node:os';

type Go = () => void;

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

/** Does a step of a unit. The latest goes first: it ends what has begun, which frees the memory. */
export const inTurn = <T>(step: () => Promise<T>): Promise<T> => turn(steps, step);

/** Makes units of many steps, and begins one only when no step waits. Answers in the order of the list. */
export const makeAll = <T, R>(list: T[], make: (unit: T) => Promise<R>): Promise<R[]> =>
    Promise.all(
        list.map(async unit => {
            const [made] = await turn(units, () => [make(unit)]);
            return made;
        }),
    );
