/** A record of which these fields are always there. Answers may lack almost anything; what is stored does not. */
export type With<Item, Keys extends keyof Item> = Item & { [Key in Keys]-?: NonNullable<Item[Key]> };
