#pragma once

#include <memory>
#include <optional>

#include "content/text/Vocabulary.h"
#include "core/QvDelegate.h"
#include "core/helpers/StringFormat.h"

namespace content {

// Where texts come from, and how the language changes.
class ILocalizationStrategy {
 public:
  using Parameters = std::span<const std::string>;

  virtual ~ILocalizationStrategy() = default;

  virtual const IVocabulary* CurrentLanguage() const = 0;

  // The parameters take the places of {0}, {1} and so on. Empty where no language has the key.
  virtual std::string Get(const std::string& key, Parameters parameters) const = 0;

  virtual void Reinitialize() = 0;  // with the texts that the game ships

  // Both raise one of the events when they are done.
  virtual void ChangeLanguage(const LanguageInfo& language, std::optional<int32_t> oldLanguageId) = 0;
  virtual void UpdateLocalizationsFromWeb(const LanguageInfo& language, std::optional<int32_t> oldLanguageId) = 0;

  core::QvDelegate<std::optional<int32_t>> LanguageChanged{"LanguageChanged"};  // with the id of the old language
  core::QvDelegate<> LanguageChangeFailed{"LanguageChangeFailed"};
};

// Every text that the user sees:
//
//   QvLocalization::Get("Shop_title")
//   QvLocalization::Get("Shop_price", 12, "coins")    "{0} {1}"
//   QvLocalization::Get("Shop_matches", 3)            "{0} {0:match|matches}"
//
// Languages with more forms name three: "{0:utakmica|utakmice|utakmica}" for 1, 2 and 5.
//
// The strategy is what the registry makes for ILocalizationStrategy when somebody first asks. Keys live in
// assets/Texts; the build fails where one of them is missing there.
class QvLocalization {
 public:
  template <class... Values>
  static std::string Get(const std::string& key, const Values&... values) {
    const std::string parameters[sizeof...(Values) + 1] = {core::FormatArgument(values).Text()...};
    return Strategy().Get(key, std::span(parameters, sizeof...(Values)));
  }

  static const IVocabulary* CurrentLanguage() { return Strategy().CurrentLanguage(); }
  static void Reinitialize() { Strategy().Reinitialize(); }
  static void ChangeLanguage(const LanguageInfo& language, std::optional<int32_t> oldLanguageId) {
    Strategy().ChangeLanguage(language, oldLanguageId);
  }
  static void UpdateLocalizationsFromWeb(const LanguageInfo& language, std::optional<int32_t> oldLanguageId) {
    Strategy().UpdateLocalizationsFromWeb(language, oldLanguageId);
  }

  static core::QvDelegate<std::optional<int32_t>>& LanguageChanged() { return Strategy().LanguageChanged; }
  static core::QvDelegate<>& LanguageChangeFailed() { return Strategy().LanguageChangeFailed; }

 private:
  static ILocalizationStrategy& Strategy();
};

// Stands in where there are no texts: each key is told as it is.
class Localizator : public ILocalizationStrategy {
 public:
  const IVocabulary* CurrentLanguage() const override { return nullptr; }
  std::string Get(const std::string& key, Parameters) const override { return "Localized string " + key; }
  void Reinitialize() override {}
  void ChangeLanguage(const LanguageInfo&, std::optional<int32_t> oldLanguageId) override {
    LanguageChanged.Dispatch(oldLanguageId);
  }
  void UpdateLocalizationsFromWeb(const LanguageInfo&, std::optional<int32_t>) override {}
};

// Puts parameters into a text. Throws where it asks for more than there are.
std::string FillPlaceholders(std::string_view text, ILocalizationStrategy::Parameters parameters);

}  // namespace content
