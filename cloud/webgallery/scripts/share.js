// @ts-check
// Phones that can share get a button for it.
