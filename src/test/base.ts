/** Each test file has a booth of its own. Set before any module asks its host for facts. */
globalThis.boothBase = `/booth/${crypto.randomUUID()}`
