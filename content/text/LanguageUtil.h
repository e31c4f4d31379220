#pragma once

#include <string>
#include <vector>

#include "content/text/LanguageInfo.h"

namespace content {

// Finds languages among those that the game offers, and keeps the one that the user chose on the device.
// What isn't found is LanguageInfo::Default.
class LanguageUtil {
 public:
  static LanguageInfo& GetLanguageInfoById(int32_t id);  // also a disabled one
  static LanguageInfo& FindBestLanguageBasedOnSystemLanguage();
  static LanguageInfo& FindLanguageBasedOnLocale(std::string_view locale);  // by its exact code
  static bool IsLanguageSupported(const LanguageInfo& language);

  // For the user to choose from, together with what he has now. Sorts the offered languages by their ids, with
  // relatives side by side.
  static std::vector<LanguageInfo*> GetSupportedLanguagesSortedById();
  static void PutTwoLanguagesNextToEachother(std::vector<LanguageInfo*>& sortedLanguage, const LanguageInfo& language1,
                                             const LanguageInfo& language2);

  static std::string FlagForLanguage(int32_t id);  // its picture

  // The choice; -1 when there is none.
  static int32_t GetCachedLanguageId();
  static void SetCachedLanguageId(int32_t id);
  static std::string GetCachedLanguageCode();
  static std::string GetCachedLanguageCodeShort();  // "en"
  static std::string GetGoogleWebInterfaceCashedLanguageCode();

  static bool IsRightToLeftLanguageActive();
  static bool IsArabicLanguageActive();
  static bool IsUserPlayingInChineseLanguage();
  static bool IsUserPlayingInThaiLanguage();
  static bool LanguageCanBreakWords(const LanguageInfo& languageInfo);  // between any two characters
};

}  // namespace content
