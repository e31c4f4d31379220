/*
 * Defines the one object for each language, with its id, codes, own name and patterns. They are
 * constinit, so they are ready before any dynamic initialization runs and other static data may
 * point to them. They are not const, because LocalizationSettings clears isEnabled at run time.
 * LanguageUtil stores the id on the device as the user's choice, so a changed id would lose or
 * swap the choice of existing users.
 */
#include "content/text/LanguageInfo.h"

namespace content {

// clang-format off
constinit LanguageInfo LanguageInfo::Default{-1, "en_GB", "en", "English", "dd/MM", "dd/MM/yyyy", "HH:mm"};
// Shares the code en_GB with Default and differs from it by id, 1 against -1, so a code alone
// can't tell the two apart.
constinit LanguageInfo LanguageInfo::English{1, "en_GB", "en", "English UK", "dd/MM", "dd/MM/yyyy", "HH:mm"};
// The patterns put the month first and use twelve hours: 8 March, 15:04, gives 03-08 and 03:04 PM.
// LocalizationSettings never disables this language or drops it from the list.
constinit LanguageInfo LanguageInfo::AmericanEnglish{11, "en_US", "en", "English", "MM-dd", "MM-dd-yyyy", "hh:mm tt"};
// The time has a dot here, so 15:04 is written 15.04.
constinit LanguageInfo LanguageInfo::German{2, "de_DE", "de", "Deutsch", "dd.MM", "dd.MM.yyyy", "HH.mm"};
constinit LanguageInfo LanguageInfo::Italian{3, "it_IT", "it", "Italiano", "dd.MM", "dd.MM.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Spanish{4, "es_ES", "es", "Español", "dd-MM", "dd-MM-yyyy", "HH:mm"};
// The web code names the country, as that of Brasilian does, because the first two letters are pt
// for both.
constinit LanguageInfo LanguageInfo::Portuguese{5, "pt_PT", "pt-PT", "Português", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::French{6, "fr_FR", "fr", "Français", "dd/MM", "dd/MM/yyyy", "HH:mm"};
// The closing dot belongs to the date: 8 March is 08.03. with it.
constinit LanguageInfo LanguageInfo::Serbian{7, "sr_RS", "sr", "Srpski", "dd.MM.", "dd.MM.yyyy.", "HH:mm"};
constinit LanguageInfo LanguageInfo::Greek{56, "el_GR", "el", "Ελληνικά", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Polish{97, "pl_PL", "pl", "Polski", "dd.MM", "dd.MM.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Romanian{98, "ro_RO", "ro", "Română", "dd.MM", "dd.MM.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Russian{99, "ru_RU", "ru", "Русский", "dd.MM", "dd.MM.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Ukrainian{121, "uk_UA", "uk", "Українська", "dd.MM", "dd.MM.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Turkish{118, "tr_TR", "tr", "Türkçe", "dd.MM", "dd.MM.yyyy", "HH:mm"};
// Single letters leave out the leading zero, so 8 March is 8.3 here.
constinit LanguageInfo LanguageInfo::Slovenian{106, "sl_SI", "sl", "Slovenščina", "d.M", "d.M.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Slovak{105, "sk_SK", "sk", "Slovenčina", "d.M", "d.M.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Japanese{65, "ja_JP", "ja", "日本語", "MM/dd", "yyyy年MM月dd日", "HH:mm"};
// The signs for year, month and day are plain text within the pattern: 8 March 2026 becomes
// 2026年3月8日.
constinit LanguageInfo LanguageInfo::SimplifiedChinese{35, "zh_CN", "zh-Hans", "簡体中文", "M/d", "yyyy年M月d日", "HH:mm"};
// Its id is far from the 35 of SimplifiedChinese, so sorting by id parts the two, and LanguageUtil
// joins them again afterwards.
constinit LanguageInfo LanguageInfo::TraditionalChinese{1035, "zh_HK", "zh-Hant", "繁體中文", "M/d", "yyyy年M月d日", "HH:mm"};
// Has the same name as TraditionalChinese, so a list of names alone shows no difference between
// them.
constinit LanguageInfo LanguageInfo::TaiwanChinese{37, "zh_TW", "zh_TW", "繁體中文", "M/d", "yyyy年M月d日", "HH:mm"};
constinit LanguageInfo LanguageInfo::Dutch{89, "nl_NL", "nl", "Nederlands", "dd-MM", "dd-MM-yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Czech{41, "cs_CZ", "cs", "Čeština", "d.M", "d.M.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Estonian{47, "et_EE", "et", "Eesti keel", "d.M.", "d.M.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Thai{138, "th_TH", "th", "ภาษาไทย", "dd/MM", "dd/MM/yyyy", "hh:mm tt"};
constinit LanguageInfo LanguageInfo::Swedish{112, "sv_SE", "sv", "Svenska", "MM-dd", "yyyy-MM-dd", "HH:mm"};
// The web code is iw, the older code for Hebrew, so it can't be derived from the first letters of
// he_IL.
constinit LanguageInfo LanguageInfo::Hebrew{63, "he_IL", "iw", "עִבְרִית", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Croatian{40, "hr_HR", "hr", "Hrvatski", "d.M.", "d.M.yyyy.", "HH:mm"};
constinit LanguageInfo LanguageInfo::Malay{136, "ms_MY", "ms", "B.M.", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Bulgarian{26, "bg_BG", "bg", "Български", "dd.MM.", "dd.MM.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Bosnian{24, "bs_BA", "bs", "Bosanski", "dd.MM.", "dd.MM.yyyy.", "HH:mm"};
constinit LanguageInfo LanguageInfo::Arabic{130, "ar_AR", "ar", "العربية", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Korean{109, "ko_KR", "ko", "한국어", "MM/dd", "yyyy년MM월dd일", "HH:mm"};
constinit LanguageInfo LanguageInfo::Finnish{51, "fi_FI", "fi", "Suomi", "dd.MM.", "dd.MM.yyyy", "HH.mm"};
constinit LanguageInfo LanguageInfo::Albanian{128, "sq_AL", "sq", "Shqip", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Hungarian{58, "hu_HU", "hu", "Magyar", "MM.dd.", "yyyy.MM.dd.", "HH:mm"};
constinit LanguageInfo LanguageInfo::Vietnamese{129, "vi_VN", "vi", "tiếng Việt", "dd/MM", "dd/MM/yyyy", "HH:mm"};
// Has an id and a code of its own, but shares the two letters sr, the web code and the patterns
// with Serbian.
constinit LanguageInfo LanguageInfo::Velmora{1000, "sr_PA", "sr", "Brat Velmora", "dd.MM.", "dd.MM.yyyy.", "HH:mm"};
// Same name and patterns as Portuguese; the id and the codes differ.
constinit LanguageInfo LanguageInfo::Brasilian{25, "pt_BR", "pt-BR", "Português", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Indonesian{132, "id_ID", "id", "Bahasa Indonesia", "d/M", "d/M/yyyy", "HH.mm"};
constinit LanguageInfo LanguageInfo::Georgian{54, "ka_GE", "ka", "ქართული ენა", "dd.MM.", "dd.MM.yyyy", "HH:mm"};
// Another one whose web code, no, differs from the first two letters of its code, nb.
constinit LanguageInfo LanguageInfo::Norvegian{93, "nb_NO", "no", "Norsk", "dd.MM.", "dd.MM.yyyy", "HH.mm"};
constinit LanguageInfo LanguageInfo::Danish{42, "da_DK", "da", "Dansk", "MM-dd", "yyyy-MM-dd", "HH:mm"};
constinit LanguageInfo LanguageInfo::Catalan{213, "ca_ES", "ca", "Català", "dd/MM", "dd/MM/yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Azerbaijant{17, "az_AZ", "az", "Azərbaycan", "MM.dd", "MM.dd.yyyy", "HH:mm"};
constinit LanguageInfo LanguageInfo::Macedonian{75, "mk_MK", "mk", "Македонски", "dd.MM", "dd.MM.yyyy", "HH:mm"};
// The highest id of all, so it comes last when the languages are sorted.
constinit LanguageInfo LanguageInfo::ShowKeysLang{9999, "xx_XX", "xx", "Show Keys", "dd/MM", "dd/MM/yyyy", "HH:mm"};
// clang-format on

}  // namespace content
