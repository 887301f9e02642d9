/** Whether this page may show notifications. Asks whoever sits before it, unless that was answered before. */
export async function checkUserPermission() {
  try {
    return (await Notification.requestPermission()) === 'granted'
  } catch {
    // Not every browser has notifications.
    return false
  }
}
