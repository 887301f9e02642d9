/** Asks the platform for a short link below the domain. This platform makes none, and links stay long. */
export const shortenLink = async (_link: string, _domain: string): Promise<string | undefined> => undefined
