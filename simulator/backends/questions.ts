/**
 * Holds the questions and answers as plain data, grouped by kind of accessory, with a helper that
 * builds each entry and marks it as not hot unless told otherwise. The library turns the whole
 * object into JSON when /documents/questions.json is first asked for, and the configuration
 * service announces the size of those same bytes. The field names therefore are the format that
 * readers of the file get, and renaming one changes it. Groups and questions keep their order in
 * the JSON. Line breaks within an answer are written as \n and stay part of the text.
 */
const question = (problemTitle: string, problemDetail: string, isHotProblem = false) => ({
  problemTitle,
  problemDetail,
  isHotProblem,
});

/** What is often asked about each kind of accessory. */
export const questions = {
  categoryList: [
    {
      VKDeviceType: 2,
      deviceName: 'Earbuds and headset',
      problemSummary: 'Connection, touch and prompt voice',
      problemList: [
        question(
          'The earbuds are not found',
          'Put both earbuds into the case, open the lid and search again.\n\nIf another phone is near that knows them, switch its Bluetooth off for a moment.',
          true,
        ),
        question(
          'A new prompt voice cannot be installed',
          'Charge both earbuds to 20 % or more and keep them out of the case.',
        ),
        question(
          'The sound comes later than the picture',
          'Switch to game mode on the page of your earbuds. Music mode sounds fuller, but takes about 150 ms longer.',
        ),
        question(
          'One earbud stays silent',
          'Lay both into the case for ten seconds. They find each other when you take them out together.',
        ),
      ],
    },
    {
      VKDeviceType: 3,
      deviceName: 'Coolers',
      problemSummary: 'Power, cooling and light',
      problemList: [
        question(
          'The cooler is weak',
          'Use the charger and the cable that came with the cooler. It needs at least 20 W.',
          true,
        ),
        question(
          'Water drops on the phone',
          'In damp air, water condenses on whatever is cold. Leave the low-temperature protection on, and dry the plate after use.',
        ),
        question(
          'The light changes by itself',
          'In the AI mode the light follows the temperature. Choose any other effect to keep it.',
        ),
      ],
    },
    {
      VKDeviceType: 1,
      deviceName: 'Gamepads',
      problemSummary: 'Mapping, activation and drift',
      problemList: [
        question(
          'The keys do nothing in the game',
          '1. Start the game from the list of games in this app.\n2. Allow the app to draw over other apps.\n3. Open the floating ball and check the mapping.',
          true,
        ),
        question(
          'The view turns although I touch nothing',
          'Calibrate the stick: open the page of the gamepad, choose the calibration and leave the stick alone until it ends.',
        ),
      ],
    },
    {
      VKDeviceType: 0,
      deviceName: 'Keyboard and mouse',
      problemSummary: 'Layouts, macros and light',
      problemList: [
        question(
          'How do I change the layout during a game?',
          'Press F1 to F5. Each key stands for one layout of the game.',
        ),
        question('How do I reset the keyboard?', 'Hold Fn and the space bar for three seconds.'),
      ],
    },
  ],
};
