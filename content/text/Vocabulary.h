#pragma once

#include <optional>
#include <vector>

#include "content/text/LocalizationFileParser.h"

namespace content {

struct LanguageInfo;

// The texts of one language.
class IVocabulary {
 public:
  virtual ~IVocabulary() = default;

  virtual const content::LanguageInfo* LanguageInfo() const = 0;  // may be none
  virtual bool ContainsKey(std::string_view key) const = 0;
  virtual bool ContainsValue(std::string_view value) const = 0;
  virtual const std::string* Get(std::string_view key) const = 0;  // none where the key is absent
  virtual std::vector<std::string> Keys() const = 0;
};

class Vocabulary : public IVocabulary {
 public:
  Vocabulary() = default;  // without texts
  Vocabulary(std::span<const std::byte> data, const content::LanguageInfo* languageInfo) { Init(data, languageInfo); }

  // From a text among the game's resources. Where it is missing, there are no texts and the console has a warning.
  Vocabulary(const std::string& resourcePath, const content::LanguageInfo* languageInfo);

  void Init(std::span<const std::byte> data, const content::LanguageInfo* languageInfo);
  void SetLanguageInfo(const content::LanguageInfo* value) { languageInfo = value; }

  const content::LanguageInfo* LanguageInfo() const override { return languageInfo; }
  bool ContainsKey(std::string_view key) const override { return localizations.contains(key); }
  bool ContainsValue(std::string_view value) const override;
  const std::string* Get(std::string_view key) const override;
  std::vector<std::string> Keys() const override;

 private:
  TextTable localizations;
  const content::LanguageInfo* languageInfo = nullptr;
};

}  // namespace content
