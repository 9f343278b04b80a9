/*
 * Holds the same set of sample texts in four languages and hands out the one for the store's
 * current language. The language is read on each call, so a section that calls sampleTexts while
 * rendering follows a switch at its next render.
 */
import { appStore } from '../../store';

/** Texts that strain a widget: long words, line breaks, right-to-left writing, names that devices bring along. */
const samples = {
  cn: {
    confirm: '确认',
    cancel: '取消',
    long: '恢复出厂设置并清除所有按键配置',
    lines: '第一行说明文字\n第二行说明文字稍微长一些',
    device: '机械键盘 Pro Max 磁轴版 <68>',
    tabs: ['自定义按键', '磁轴设置', '高级键', '其他设置'],
    short: '拖选',
  },
  en: {
    confirm: 'Confirm',
    cancel: 'Cancel',
    long: 'Restore factory settings and clear every key',
    lines: 'The first line of a hint\nand the second, which is a little longer',
    device: 'Keyboard Pro Max HE <68> & Friends',
    tabs: ['Custom keys', 'Magnetic switches', 'Advanced keys', 'Other settings'],
    short: 'Drag select',
  },
  de: {
    confirm: 'Bestätigen',
    cancel: 'Abbrechen',
    long: 'Werkseinstellungen wiederherstellen und Tastenbelegungen löschen',
    lines: 'Geschwindigkeits-\neinstellungen der Tastenwiederholung',
    device: 'Tastatur Pro Max Magnetschalter <68>',
    tabs: ['Benutzerdefinierte Tasten', 'Magnetschalter', 'Erweiterte Tasten', 'Weitere Einstellungen'],
    short: 'Ziehauswahl',
  },
  ar: {
    confirm: 'تأكيد',
    cancel: 'إلغاء',
    long: 'استعادة إعدادات المصنع ومسح جميع تكوينات المفاتيح',
    lines: 'السطر الأول من التلميح\nوالسطر الثاني أطول قليلاً',
    device: 'لوحة مفاتيح Pro Max <68>',
    tabs: ['مفاتيح مخصصة', 'المفاتيح المغناطيسية', 'مفاتيح متقدمة', 'إعدادات أخرى'],
    short: 'تحديد بالسحب',
  },
};

/**
 * The type of the 'cn' set stands for all of them, so a key added to one must be added to each. A
 * language without a set, such as 'tw', gets the English texts.
 */
export function sampleTexts(): (typeof samples)['cn'] {
  return samples[appStore.languageCode as keyof typeof samples] ?? samples.en;
}
