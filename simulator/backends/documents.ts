/*
 * Builds the user agreement or the privacy policy as one HTML page from a table of texts. The path
 * chooses the document, the lang parameter the language, and the switch for documents can refuse
 * everything beforehand. Both documents share the same sections and differ in their heading alone.
 */
import type { Switches } from './switches';

/**
 * Both languages need the same fields, since the page is filled from either without a check. The
 * keys within sections are the headings themselves, and they appear in the order written here.
 */
const texts = {
  en_US: {
    eula: 'User Agreement',
    privacy: 'Privacy Policy',
    notice: 'A sample for the simulated phone. A published app shows the text in force here.',
    sections: {
      'What the app does': [
        'It connects your accessories with your phone, sets them up and updates them.',
        'It starts your games with the keys that you have chosen.',
      ],
      'What it keeps': [
        'Your settings stay on this phone and in your accessories.',
        'Updates and news come from the services of the brand, which learn the model of your phone and its identifier.',
        'Nothing is passed on to anybody else.',
      ],
      'What it needs from your phone': [
        'Bluetooth, to reach your accessories.',
        'Your location, because the phone asks for it wherever an app looks for Bluetooth devices. The app never reads it.',
        'Storage, to keep updates until they are installed.',
      ],
      'Your rights': [
        'You can withdraw your consent at any time by deleting the app.',
        'You can ask what is stored about you, and have it deleted.',
      ],
    },
    more: 'Questions about this document',
  },
  zh_CN: {
    eula: '用户协议',
    privacy: '隐私政策',
    notice: '这是模拟手机的示例文本。正式发布的应用会在此显示现行文本。',
    sections: {
      应用的功能: ['连接、设置和升级您的配件。', '按照您选择的按键启动游戏。'],
      保存的信息: [
        '您的设置保存在本手机和配件中。',
        '更新和资讯来自品牌的服务，这些服务会获知您的手机型号和设备标识。',
        '不会向任何第三方提供信息。',
      ],
      所需的权限: [
        '蓝牙：用于连接配件。',
        '位置：系统要求查找蓝牙设备的应用取得此权限，应用不会读取您的位置。',
        '存储：用于在安装前保存更新文件。',
      ],
      您的权利: ['您可以随时删除应用以撤回同意。', '您可以查询并要求删除与您有关的信息。'],
    },
    more: '对本文件有疑问',
  },
};

/** The legal documents, in the language that the address names. */
export async function documents(request: Request, switches: Switches) {
  if (switches.documents === 'refuses') return new Response(null, { status: 403 });
  const { pathname, searchParams } = new URL(request.url);
  // The first match in the path decides, so /app/privacy.html gives "privacy". Without a match
  // exec returns null, the empty array stands in, and kind stays undefined, which leads to the
  // 404.
  const [kind] = /eula|privacy/.exec(pathname) ?? [];
  if (!kind) return new Response(null, { status: 404 });
  // Anything but exactly zh_CN, a missing parameter included, falls back to English.
  const text = texts[searchParams.get('lang') === 'zh_CN' ? 'zh_CN' : 'en_US'];
  // Each heading with its points becomes one h2 and one list; the pieces are joined without a
  // separator below.
  const sections = Object.entries(text.sections).map(
    ([title, points]) =>
      `<h2>${title}</h2><ul>${points.map((point) => `<li>${point}</li>`).join('')}</ul>`,
  );
  return new Response(`<!doctype html>
    <meta charset="utf-8">
    <style>body { font: 15px/1.6 system-ui, sans-serif; margin: 24px; color: #222 } h2 { font-size: 17px }</style>
    <h1>${text[kind as 'eula' | 'privacy']}</h1>
    <p>${text.notice}</p>
    ${sections.join('')}
    <p><a href="/questions">${text.more}</a></p>`);
}
