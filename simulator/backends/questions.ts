/** The top questions about each kind of accessory. */
export const questions = {
  categoryList: [
    {
      VKDeviceType: 2,
      deviceName: 'Earbuds',
      problemSummary: 'Connection, touch and prompt voice',
      problemList: [
        {
          problemTitle: 'The earbuds are not found',
          problemDetail: 'Put both earbuds into the case, open the lid and search again.',
          isHotProblem: true,
        },
        {
          problemTitle: 'A new prompt voice cannot be installed',
          problemDetail: 'Charge both earbuds to 20 % or more and keep them out of the case.',
          isHotProblem: false,
        },
      ],
    },
    {
      VKDeviceType: 3,
      deviceName: 'Coolers',
      problemSummary: 'Power and cooling',
      problemList: [
        {
          problemTitle: 'The cooler is weak',
          problemDetail: 'Use the charger and the cable that came with the cooler.',
          isHotProblem: true,
        },
      ],
    },
  ],
};
