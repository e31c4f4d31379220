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

const LanguageInfo* CurrentLanguage() {
  const IVocabulary* vocabulary = QvLocalization::CurrentLanguage();
  return vocabulary ? vocabulary->LanguageInfo() : nullptr;
}

}  // namespace

std::string ToUpper(std::string_view value, std::string_view languageCode) {
  std::string replaced(value);
  for (const Rules& rules : ToUpperReplacements)
    if (rules.languageCode == languageCode)
      for (const auto& [small, capital] : rules.replacements) replaced = base::Replace(replaced, small, capital);
  return base::ToUpper(replaced);
}

std::string ToUpper(std::string_view value) {
  const LanguageInfo* language = CurrentLanguage();
  return language ? ToUpper(value, language->code) : base::ToUpper(value);
}

std::string WithLanguageCode(const std::string& address) {
  const LanguageInfo* language = CurrentLanguage();
  const bool hasParameters = address.find_first_of("?#") != address.npos;
  return address + (hasParameters ? "&" : "?") +
         "language_code=" + std::string(language ? language->code : LanguageInfo::English.code);
}

}  // namespace content
