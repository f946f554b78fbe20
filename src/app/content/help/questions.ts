import { files } from '../../../plugins/phone/files';
import { VkUpgrade } from '../../../plugins/vkupgrade/vk_upgrade';
import { Log } from '../../kit/log';
import { NewUpgradeRepository } from '../../web/new_upgrade_repository';
import { asObject, readFields, readRows } from '../../web/record';

const categoryFields = {
  VKDeviceType: 'number',
  /** The heading. */
  deviceName: 'string',
  problemSummary: 'string',
} as const;
const problemFields = {
  problemTitle: 'string',
  problemDetail: 'string',
  /** Listed among the top questions, too. */
  isHotProblem: 'boolean',
} as const;

export type HelpAndFeedbackEntity = ReturnType<typeof readQuestions>;
export type CategoryList = HelpAndFeedbackEntity[number];
export type Problem = CategoryList['problemList'][number];

/** The questions about each kind of accessory. What a file leaves out is empty. */
export const readQuestions = (file: unknown) =>
  readRows(asObject(file).categoryList ?? [], (category) => ({
    ...readFields(category, categoryFields),
    problemList: readRows(asObject(category).problemList ?? [], (problem) =>
      readFields(problem, problemFields),
    ),
  }));

/** Fetches the questions as they stand now. */
export async function getFrequentlyAskedQuestion() {
  const answer = await NewUpgradeRepository.checkVersion('f&q0', 'f&q');
  if (!answer) Log.i('AppConfigUtils', 'getFrequentlyAskedQuestion _entity is null');
  const address = answer?.FileUrl ?? '';
  const path = `${await files.temporaryDirectory()}/F&Q/${address.slice(address.lastIndexOf('/') + 1)}`;
  if (!(await VkUpgrade.download(address, path))) throw new Error('No questions came');
  return readQuestions(JSON.parse(await files.readText(path)));
}
