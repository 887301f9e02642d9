/** The files of a pack for documents by their names, which may have folders too. */
export const inFolder = (folder, documents) =>
  Object.entries(documents).map(([name, document]) => ({
    name: `${folder}/${name}.json`,
    data: Buffer.from(JSON.stringify(document)),
  }))
