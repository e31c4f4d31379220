/*
 * Brings together the list of offered languages in LocalizationSettings, the id of the user's
 * choice in the player prefs, and the language of the device. Lookups walk the offered list and
 * fall back to Default, so a language that is defined but not offered isn't found. Only the id is
 * stored; codes are looked up from it at each call. The checks for the active language compare the
 * stored id itself and don't ask the list.
 */
#include "content/text/LanguageUtil.h"

#include <algorithm>
#include <map>

#include "content/text/LocalizationSettings.h"
#include "core/QvLog.h"
#include "core/storage/PlayerPrefVariables.h"
#include "platform/device/DeviceFacts.h"

namespace content {
namespace {

// The settings' own list, not a copy: sorting it changes it for everyone.
std::vector<LanguageInfo*>& SupportedLanguages() { return LocalizationSettings::I().supportedLanguages; }

// The key is part of the settings, which can be loaded from outside, so the variable is looked up
// at each call and not kept.
core::PlayerPrefsVariable<int32_t>& CachedLanguageId() {
  return core::PlayerPrefVariables::GetInt(LocalizationSettings::I().languageIdPlayerPrefsKey, true);
}

// None for those that the game has no idea of.
LanguageInfo* LanguageOfSystem(platform::SystemLanguage language) {
  using enum platform::SystemLanguage;
  using Info = LanguageInfo;
  // Several languages that the game lacks, such as Basque or Latvian, lead to English. An entry is
  // only a wish: the caller still checks that the language is offered.
  static const std::map<platform::SystemLanguage, LanguageInfo*> mappings = {
      {Afrikaans, &Info::English},
      {Arabic, &Info::Arabic},
      {Basque, &Info::English},
      {Belarusian, &Info::English},
      {Bulgarian, &Info::Bulgarian},
      {Catalan, &Info::Catalan},
      {Chinese, &Info::SimplifiedChinese},
      {ChineseSimplified, &Info::SimplifiedChinese},
      {ChineseTraditional, &Info::TraditionalChinese},
      {Czech, &Info::Czech},
      {Danish, &Info::Danish},
      {Dutch, &Info::Dutch},
      {English, &Info::AmericanEnglish},
      {Estonian, &Info::Estonian},
      {Faroese, &Info::English},
      {Finnish, &Info::Finnish},
      {French, &Info::French},
      {German, &Info::German},
      {Greek, &Info::Greek},
      {Hebrew, &Info::Hebrew},
      {Hungarian, &Info::Hungarian},
      {Indonesian, &Info::Indonesian},
      {Italian, &Info::Italian},
      {Japanese, &Info::Japanese},
      {Korean, &Info::Korean},
      {Latvian, &Info::English},
      {Lithuanian, &Info::English},
      {Norwegian, &Info::Norvegian},
      {Polish, &Info::Polish},
      {Portuguese, &Info::Brasilian},
      {Romanian, &Info::Romanian},
      {Russian, &Info::Russian},
      {SerboCroatian, &Info::Serbian},
      {Slovak, &Info::Slovak},
      {Slovenian, &Info::Slovenian},
      {Spanish, &Info::Spanish},
      {Swedish, &Info::Swedish},
      {Thai, &Info::Thai},
      {Turkish, &Info::Turkish},
      {Ukrainian, &Info::Ukrainian},
      {Vietnamese, &Info::Vietnamese},
      {Unknown, &Info::English},
  };
  const auto found = mappings.find(language);
  return found == mappings.end() ? nullptr : found->second;
}

// The first match in the order of the list wins. Default is returned without being in the list.
template <class Condition>
LanguageInfo& FindOrDefault(Condition condition) {
  for (LanguageInfo* language : SupportedLanguages())
    if (condition(*language)) return *language;
  return LanguageInfo::Default;
}

// With no choice the id is -1, which matches none of the languages asked for here.
bool IsChosen(std::initializer_list<const LanguageInfo*> languages) {
  const int32_t id = LanguageUtil::GetCachedLanguageId();
  return std::any_of(languages.begin(), languages.end(), [id](const auto* language) { return language->id == id; });
}

}  // namespace

// Doesn't look at isEnabled, so a user whose language was disabled later keeps it. The id -1 also
// ends at Default.
LanguageInfo& LanguageUtil::GetLanguageInfoById(int32_t id) {
  return FindOrDefault([id](const LanguageInfo& language) { return language.id == id; });
}

LanguageInfo& LanguageUtil::FindBestLanguageBasedOnSystemLanguage() {
  // There is no second try: a device in English leads to AmericanEnglish, and if that isn't
  // offered the result is Default, even where English is.
  LanguageInfo* language = LanguageOfSystem(platform::Device().language);
  return language && IsLanguageSupported(*language) ? *language : LanguageInfo::Default;
}

LanguageInfo& LanguageUtil::FindLanguageBasedOnLocale(std::string_view locale) {
  return FindOrDefault(
      [locale](const LanguageInfo& language) { return language.isEnabled && language.code == locale; });
}

bool LanguageUtil::IsLanguageSupported(const LanguageInfo& language) {
  const auto& supported = SupportedLanguages();
  // Compares objects, not codes, so Default doesn't pass for English although both are en_GB.
  return language.isEnabled && std::find(supported.begin(), supported.end(), &language) != supported.end();
}

std::vector<LanguageInfo*> LanguageUtil::GetSupportedLanguagesSortedById() {
  auto& supported = SupportedLanguages();
  // Must come before the pairing, which would be undone by a later sort.
  std::stable_sort(supported.begin(), supported.end(), [](const auto* a, const auto* b) { return a->id < b->id; });
  PutTwoLanguagesNextToEachother(supported, LanguageInfo::SimplifiedChinese, LanguageInfo::TraditionalChinese);
  PutTwoLanguagesNextToEachother(supported, LanguageInfo::Portuguese, LanguageInfo::Brasilian);

  // The dropping below works on a copy, because disabled languages have to stay in the settings'
  // list for GetLanguageInfoById to find them.
  std::vector<LanguageInfo*> offered = supported;
  const int32_t chosen = GetCachedLanguageId();
  std::erase_if(offered, [chosen](const auto* language) { return !language->isEnabled && language->id != chosen; });
  return offered;
}

// The pair ends up at the earlier of its two places, language1 first, and the others keep their
// order. If either is absent, nothing changes.
void LanguageUtil::PutTwoLanguagesNextToEachother(std::vector<LanguageInfo*>& sortedLanguage,
                                                  const LanguageInfo& language1, const LanguageInfo& language2) {
  const auto find = [&sortedLanguage](const LanguageInfo& wanted) {
    return std::find_if(sortedLanguage.begin(), sortedLanguage.end(),
                        [&wanted](const auto* language) { return language->code == wanted.code; });
  };
  const auto first = find(language1), second = find(language2);
  // Both searches find the same entry when the two languages share a code.
  if (first == sortedLanguage.end() || second == sortedLanguage.end() || first == second) return;

  const auto low = std::min(first, second), high = std::max(first, second);
  // Puts language1 in the lower place. For Brasilian, French, Serbian, Portuguese this gives
  // Portuguese, French, Serbian, Brasilian.
  if (second < first) std::iter_swap(first, second);
  // Moves the entry at high to the place right behind low and shifts those between by one:
  // Portuguese, Brasilian, French, Serbian. For neighbours the range has one entry and stays as it
  // is.
  std::rotate(low + 1, high, high + 1);
}

std::string LanguageUtil::FlagForLanguage(int32_t id) { return "flags-" + std::to_string(id); }

int32_t LanguageUtil::GetCachedLanguageId() {
  try {
    return CachedLanguageId().GetValueOrDefault(LanguageInfo::Default.id);
  } catch (...) {
    // A failure to read the choice is logged and counts as no choice, so callers needn't handle
    // it.
    core::QvLog::FatalError("Error while getting cached language", base::Exception::Current());
    return LanguageInfo::Default.id;
  }
}

// The id isn't checked against the list; one that isn't offered is stored all the same, and its
// code then reads as that of Default. Unlike in the getter, exceptions reach the caller.
void LanguageUtil::SetCachedLanguageId(int32_t id) { CachedLanguageId().SetValue(id); }

std::string LanguageUtil::GetCachedLanguageCode() {
  return std::string(GetLanguageInfoById(GetCachedLanguageId()).code);
}

// Relatives become equal here: pt_PT and pt_BR both give pt.
std::string LanguageUtil::GetCachedLanguageCodeShort() { return GetCachedLanguageCode().substr(0, 2); }

std::string LanguageUtil::GetGoogleWebInterfaceCashedLanguageCode() {
  return std::string(GetLanguageInfoById(GetCachedLanguageId()).googleWebInterfaceLanguageCode);
}

bool LanguageUtil::IsRightToLeftLanguageActive() { return IsChosen({&LanguageInfo::Arabic, &LanguageInfo::Hebrew}); }

bool LanguageUtil::IsArabicLanguageActive() { return IsChosen({&LanguageInfo::Arabic}); }

bool LanguageUtil::IsUserPlayingInChineseLanguage() {
  return IsChosen({&LanguageInfo::SimplifiedChinese, &LanguageInfo::TraditionalChinese, &LanguageInfo::TaiwanChinese});
}

bool LanguageUtil::IsUserPlayingInThaiLanguage() { return IsChosen({&LanguageInfo::Thai}); }

// Goes by the language passed in, not by the user's choice, and counts Japanese along with the
// three Chinese ones.
bool LanguageUtil::LanguageCanBreakWords(const LanguageInfo& languageInfo) {
  const int32_t id = languageInfo.id;
  return id == LanguageInfo::SimplifiedChinese.id || id == LanguageInfo::TraditionalChinese.id ||
         id == LanguageInfo::TaiwanChinese.id || id == LanguageInfo::Japanese.id;
}

}  // namespace content
