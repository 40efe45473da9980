import { TEXT } from '#texts';
/** What the server says of a name, and the text that tells the player. */
export const NAME_FAULTS: Record<number, number> = {
    1: TEXT.roleCreationFailed,
    3: TEXT.nameForbidden,
    4: TEXT.nameTooLong,
    5: TEXT.nameTaken,
};
