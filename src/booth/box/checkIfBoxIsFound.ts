import { SOLVANE_BOX_INFO_URL } from '../../core/constants.ts'
import { request } from '../../platform/internet/http.ts'

/** Whether the mirror box answers. It is on this machine or nowhere, so it gets no time to think. */
export const checkIfBoxIsFound = async () => (await request(SOLVANE_BOX_INFO_URL, { deadline: 300 })).status === 200
