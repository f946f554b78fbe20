import type { Switches } from './switches';

const texts = {
  en_US: {
    eula: 'User Agreement',
    privacy: 'Privacy Policy',
    notice: 'A sample for the simulated phone. A published app shows the text in force here.',
    points: [
      'The app connects and configures your accessories.',
      'What you set stays on this phone and in your accessories.',
      'Updates and news come from the services of the brand.',
    ],
  },
  zh_CN: {
    eula: '用户协议',
    privacy: '隐私政策',
    notice: '这是模拟手机的示例文本。正式发布的应用会在此显示现行文本。',
    points: [
      '本应用用于连接和设置您的配件。',
      '您的设置保存在本手机和配件中。',
      '更新和资讯来自品牌的服务。',
    ],
  },
};

/** The legal documents, in the language that the address names. */
export async function documents(request: Request, switches: Switches) {
  if (switches.documents === 'refuses') return new Response(null, { status: 403 });
  const { pathname, searchParams } = new URL(request.url);
  const [kind] = /eula|privacy/.exec(pathname) ?? [];
  if (!kind) return new Response(null, { status: 404 });
  const text = texts[searchParams.get('lang') === 'zh_CN' ? 'zh_CN' : 'en_US'];
  return new Response(`<!doctype html>
    <meta charset="utf-8">
    <style>body { font: 15px/1.6 system-ui, sans-serif; margin: 24px; color: #222 }</style>
    <h1>${text[kind as 'eula' | 'privacy']}</h1>
    <p>${text.notice}</p>
    <ul>${text.points.map((point) => `<li>${point}</li>`).join('')}</ul>`);
}
