// Unit tests take the files of this folder in place of the packages of the same name: no phone runs the animations.
module.exports = jest.requireActual('react-native-worklets/src/mock');
