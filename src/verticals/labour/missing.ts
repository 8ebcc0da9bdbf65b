/** The server turns down without a word what is not there. */
export const missing = { none: ({ error }: Record<string, unknown>) => !error };
