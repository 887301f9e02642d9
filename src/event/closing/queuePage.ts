import queueRoutes from '../../queue/routes.ts'

/** Nobody is led to an empty page. */
export const isQueuePageBuilt = () => 'screen' in queueRoutes.Queue
