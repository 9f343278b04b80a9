/*
 * Turns a fixed table of rows into the tabs and tools that the tools pane shows. This happens
 * once, while the module loads: each row passes through createTool, which gives it the next
 * number, looks up its address in toolLinks by that number and works out its icon. The counter and
 * the helpers must therefore be defined above the catalogue constant, or loading fails.
 */
import type { TextKey } from '../../JSON';
import { toolLinks } from '../settings';

export interface AiTool {
  /**
   * Counted from 1 through all tabs, not anew in each. The links of the build are keyed by it.
   */
  id: number;
  /** as the tool calls itself, in every language */
  name: string;
  /** Its address; absent where the build names none. */
  path?: string;
  /**
   * The description, as a key into the strings; the key itself is shown where a language has no
   * entry.
   */
  text: TextKey;
  /** Its service stands outside China. */
  isAbroaded?: '√';
  /**
   * Drawn from the name and the id, so a tool needs no picture of its own.
   */
  icon: { letter: string; colour: string };
}

export interface AiToolTab {
  title: TextKey;
  children: AiTool[];
}

/**
 * The mark in third place is optional; a row without it lands in the first group of its tab.
 */
type Row = [name: string, text: TextKey, isAbroaded?: '√'];

/**
 * The order matters beyond the display, since ids come from it. The first tab has 11 rows, so the
 * second begins with id 12. A row put in between shifts the ids after it, and the links of the
 * build must then shift too. New rows at the very end leave the others alone.
 */
const rows: [title: TextKey, rows: Row[]][] = [
  [
    'AI聊天',
    [
      ['Deepseek', '基于深度学习的智能搜索和数据分析帮助用户精准发现和推荐相关内容并优化搜索引擎结果'],
      ['豆包', '字节跳动旗下免费AI助手'],
      ['腾讯元宝', '腾讯推出的AI助手支持高效信息搜索和内容创作适合解析微信公众号内容'],
      ['Kimichat', '国内顶尖大模型擅长长文本处理适用于学生备考HR筛选简历律师梳理案件等场景'],
      ['DeepChat', '免费桌面端智能助手支持多轮对话联网搜索文件上传知识库等功能'],
      ['Claude (Anthropic)', '强大的AI聊天助手侧重于对话的安全性和伦理适用于客户服务文本分析等'],
      ['Replika', '一个专注于人际互动和情感支持的AI聊天机器人用户可以与其进行深度对话'],
      ['ChatGPT (OpenAI)', '基于GPT模型的对话生成可以进行问答文本创作代码编写等多种任务', '√'],
      ['Perplexity AI', '基于大语言模型的AI问答系统重点是信息检索与事实精确性', '√'],
      ['ChatSonic', '主要用于文本创作内容营销博客写作广告文案等', '√'],
      ['Google Bard', '自然语言处理的对话生成工具适用于信息查询和创意写作', '√'],
    ],
  ],
  [
    'AI图片生成器',
    [
      ['文心一格', '百度推出的AI艺术创作平台支持文生图和创意辅助'],
      ['Canva AI', '在线设计平台集成AI生成图像自动调整布局等功能适用于非设计专业用户'],
      ['Background Removal', '快速去除图像背景适用于电商广告设计等场景'],
      ['Adobe Firefly', 'Adobe的AI创作工具提供图像生成视频编辑等功能适合设计师和内容创作者'],
      ['Stable Diffusion', '开源的文本生成图像模型用户可以生成多种风格的图像并且支持本地部署', '√'],
      ['Fotor', '集成AI工具的图像编辑平台提供AI修图滤镜和背景移除等功能', '√'],
      ['Artbreeder', '结合AI和用户输入生成艺术作品特别擅长人物风景艺术作品的生成与混合', '√'],
      ['DeepAI', '提供文本生成图像的服务支持多种风格和效果适用于创意项目', '√'],
      ['Deep Dream Generator', '生成梦幻风格的图像基于Google的深度梦境算法', '√'],
      ['NightCafe', '文本生成图像和艺术风格创作具有不同的生成模式和风格选项', '√'],
      ['Fotor AI Art Generator', '简易的图像生成工具支持艺术创作和个性化图像生成', '√'],
      ['Pixlr', 'AI图像编辑工具提供自动修复滤镜应用和背景移除等功能', '√'],
    ],
  ],
  [
    'AI视频生成器',
    [
      ['可灵（Kling）', '快手推出的文生视频工具支持文生视频图生视频和视频续写'],
      ['快影', '智能视频剪辑工具提供丰富的模板和特效'],
      ['Synthesia', '生成AI虚拟人物视频用户提供文本内容后虚拟人物可以自然地进行演讲或表达'],
      ['Descript', '视频编辑工具结合AI语音合成和自动剪辑用户可以快速制作和修改视频'],
      ['Video Editing', '视频编辑工具集成了AI剪辑字幕生成等自动化功能适合快速制作短视频'],
      ['Lumen5', '文本自动转化为视频适合内容创作者和营销人员'],
      ['Invideo', 'AI驱动的视频编辑和制作平台支持模板自动化字幕生成等功能适用于短视频制作'],
      ['Pexels AI Video Generation', '提供免费的AI视频素材和视频创作工具支持根据文本描述生成视频片段'],
      ['Pictory', '基于文本生成视频可以根据文章或脚本自动生成短视频广泛应用于社交媒体和营销'],
      ['Runway', '提供AI视频编辑生成与特效功能用户可以通过简洁的界面创建和编辑视频'],
      ['DeepBrain', '生成虚拟人物视频用户输入文本后虚拟人物可流畅地朗读内容适用于广告产品展示等'],
      ['Magisto', '利用AI自动生成视频适合广告社交媒体视频创作', '√'],
      ['Pika', 'AI视频生成工具支持从文本生成短视频适合内容创作者', '√'],
    ],
  ],
  [
    'AI音频',
    [
      ['Aiva', '专注于AI创作音乐用户可以选择风格和乐器生成背景音乐广泛应用于电影广告等领域'],
      ['Soundraw', 'AI生成的音乐创作平台用户通过选择风格和情感生成原创音乐适用于视频创作者和广告商'],
      ['Endlesss', '实时音乐创作和协作平台利用AI生成创作和即兴演奏适合多人合作创作'],
      ['Mubert', 'AI生成背景音乐适用于直播视频制作等场景'],
      ['Descript Overdub', '文字转语音功能支持用AI合成用户声音适用于播客制作和视频创作者'],
      ['Voxygen', '提供多种语音合成服务支持不同语言和音色广泛应用于自动化语音助手'],
      ['Murf AI', 'AI语音合成平台可以生成高质量的语音适用于视频旁白播客等'],
      ['Speechify', '将文本转化为自然语音广泛应用于学习和工作场景'],
      ['Text to Speech', '文本转语音服务提供多种高质量语音和语调选择适合播客和教育内容创作'],
      ['Lovo', '生成高质量人工智能语音适用于配音和内容创建'],
      ['Boomy', '无需音乐创作经验利用AI生成各种风格的音乐支持快速发布和分享', '√'],
    ],
  ],
  [
    'AI写作',
    [
      ['文心一言', '百度推出的AI写作工具擅长中文环境下的内容创作'],
      ['笔尖AI写作', '笔尖AI写作'],
      ['Notion AI', '嵌入ChatGPT的笔记工具支持高效写作内容生成和问答'],
      ['Text Blaze', '自动化文本输入工具适用于模板生成快捷短语文档自动化等'],
      ['Sudowrite', '面向作家和小说家的AI写作助手可以根据用户输入的提示生成故事情节对话等内容'],
      ['Frase', 'AI写作和SEO优化平台支持自动生成文章答案摘要和搜索优化内容'],
      ['Slick Write', '写作助手工具帮助用户优化文章检查语法句式和结构'],
      ['Quillbot', '文本改写和摘要生成工具支持语言优化和内容修改广泛应用于内容创作者和编辑'],
      ['Ink for All', '结合AI和SEO优化的写作工具帮助提高内容的搜索引擎排名和可读性'],
      ['Marketing Copy', '帮助用户生成高质量的营销文案邮件社交媒体帖子等'],
      ['Rytr', 'AI写作助手可以生成博客文章广告文案社交媒体内容等'],
      ['Writesonic', 'AI写作工具支持生成文章广告文案产品描述等内容', '√'],
    ],
  ],
];

/**
 * Shared by all calls of createTool, which is how the numbers run on from one tab to the next.
 */
let lastId = 0;

/**
 * Not a pure function: each call uses up an id, so calling it again for the same row gives another
 * tool. The hue steps by 137.5 degrees and wraps at 360: id 1 gets 137.5, id 2 gets 275, and id 3
 * gets 412.5 - 360 = 52.5. The letter is a single UTF-16 unit, so a name that begins with an emoji
 * would show half a character.
 */
function createTool([name, text, isAbroaded]: Row): AiTool {
  const id = (lastId += 1);
  // Neighbours differ clearly, and no two of the catalogue are alike.
  const icon = { letter: name.charAt(0), colour: `hsl(${(id * 137.5) % 360} 45% 42%)` };
  return { id, name, path: webAddress(toolLinks[id]), text, isAbroaded, icon };
}

/** Any other scheme could run something. */
const webAddress = (link: string | undefined) => (link && /^https?:\/\//i.test(link) ? link : undefined);

/** Tools of other makers, by what they are for. */
export const aiToolCatalogue: AiToolTab[] = rows.map(([title, tools]) => ({
  title,
  children: tools.map(createTool),
}));
