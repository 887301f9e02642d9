/** Whether somebody has touched the page in the last seconds, or another page that it shows in a frame. */
export const wasTouched = () => navigator.userActivation.isActive
