/** Makes these fields required. Almost all are optional in responses, but not in stored records. */
export type With<Item, Keys extends keyof Item> = Item & { [Key in Keys]-?: NonNullable<Item[Key]> };
