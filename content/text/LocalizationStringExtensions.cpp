#include "content/text/LocalizationStringExtensions.h"

#include "base/Text.h"
#include "content/text/LanguageInfo.h"
#include "content/text/QvLocalization.h"

namespace content {
namespace {

struct Replacement {
  const char* small;
  const char* capital;
};
struct Rules {
  std::string_view languageCode;
  std::span<const Replacement> replacements;
};

constexpr Replacement Turkish[] = {{"ı", "I"}, {"i", "İ"}};
constexpr Replacement Greek[] = {{"ά", "Α"}, {"έ", "Ε"}, {"ή", "Η"}, {"ί", "Ι"}, {"ΐ", "Ϊ"},
                                 {"ό", "Ο"}, {"ύ", "Υ"}, {"ϋ", "Ϋ"}, {"ΰ", "Ϋ"}, {"ώ", "Ω"}};
constexpr Replacement Romanian[] = {{"ț", "Ț"}, {"ș", "Ș"}};
constexpr Rules ToUpperReplacements[] = {{"tr_TR", Turkish}, {"el_GR", Greek}, {"ro_RO", Romanian}};

}  // namespace

std::string ToUpper(std::string_view value, std::string_view languageCode) {
  std::string replaced(value);
  for (const Rules& rules : ToUpperReplacements)
    if (rules.languageCode == languageCode)
      for (const auto& [small, capital] : rules.replacements) replaced = base::Replace(replaced, small, capital);
  return base::ToUpper(replaced);
}

std::string ToUpper(std::string_view value) {
  const IVocabulary* vocabulary = QvLocalization::CurrentLanguage();
  const LanguageInfo* language = vocabulary ? vocabulary->LanguageInfo() : nullptr;
  return language ? ToUpper(value, language->code) : base::ToUpper(value);
}

}  // namespace content
