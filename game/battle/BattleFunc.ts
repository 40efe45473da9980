/** Where figures stand in a battle. */
export const BattleFunc = {
    Init(): boolean {
        return true;
    },
};
