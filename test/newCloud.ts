/** Starts local services for one test file. They end with the test run. */
export const newCloud = async () => (await fetch(process.env.CLOUDS as string)).text()
