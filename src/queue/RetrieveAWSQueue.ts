// What the event's other devices have put online.
import { createAWSClient, getAWSConfig, listAWSObjects } from './bucket.ts'

export class RetrieveAWSQueue {
  static readonly shared = new RetrieveAWSQueue()

  /** The event's photos and videos that are online; none when that can't be found out. */
  async getAWSFiles() {
    const bucket = getAWSConfig()
    const client = bucket && createAWSClient(bucket.region)
    const objects = client && (await listAWSObjects(client, bucket.bucketID, bucket.prefix))
    return (objects ?? []).filter(({ Key }) => /jpg|mp4/.test(Key))
  }
}
