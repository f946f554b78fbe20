import { SpUtil } from '../kit/sp_util';
import { type Fields, readFields } from './record';

const fields = {
  ID: 'number',
  UserId: 'number',
  VkId: 'string',
  NickName: 'string',
  HeadImg: 'string',
  QzOpenID: 'string',
  Token: 'string',
  RegID: 'string',
  Phone: 'string',
  CountryCode: 'number',
  Blank: 'boolean',
  UnionId: 'string',
  LoginType: 'number',
} as const;

/** The signed-in user, as the brand's account service leaves the record on the phone. */
export type LoginEntity = Fields<typeof fields>;

export const LoginEntity = {
  fromMap: (map: unknown): LoginEntity | undefined =>
    map == null ? undefined : readFields(map, fields),

  /** All fields in their order, null where the record has none. */
  toJson: (entity: LoginEntity) =>
    Object.fromEntries(
      Object.keys(fields).map((name) => [name, entity[name as keyof LoginEntity] ?? null]),
    ),
};

/**
 * The stored account record; nothing while nobody is signed in. A damaged one counts as none, and why
 * is never told: the parser's words would give away a part of it.
 */
export function getLoginInfo(): LoginEntity | undefined {
  try {
    const text = SpUtil.getString('vk_user_info');
    return text ? LoginEntity.fromMap(JSON.parse(text)) : undefined;
  } catch {
    return undefined;
  }
}
