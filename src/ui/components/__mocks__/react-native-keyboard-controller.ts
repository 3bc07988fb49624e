module.exports = jest.requireActual('react-native-keyboard-controller/jest');
