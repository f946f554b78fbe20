/** Words that are the same in every language. */
export const fixedWords = {
  edit: '编辑',
  delete: '删除',
  rename: '重命名',
  share: '分享',
  restoresDefaults: '关闭此配置将恢复默认配置，是否关闭?',
  known: '已知晓',
  vibrationLevel: '震动档位',
  low: '低',
  high: '高',
  triggerType: '触发类型',
  noIntervalInThisMode: '此模式不支持编辑间隔时间',
};
