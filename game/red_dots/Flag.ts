/** The red dots that have a key. */
export const Flag = {
    init(): void {},
};
