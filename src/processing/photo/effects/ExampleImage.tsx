export const ExampleImage = () => null
