/*
 * Checks the way of a text from the bytes of a file to what the player reads: parsing into a
 * table, capitals, placeholders with plural forms, and the lookup through the registered strategy.
 * The last test joins these steps, with a small strategy whose vocabulary is parsed from bytes in
 * memory.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/tests/ContentWorld.h"
#include "content/text/DateTimeLocalizationExtensions.h"
#include "content/text/LanguageInfo.h"
#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/registry/IoCContainer.h"

namespace content {
namespace {

using testing::Pair;
using testing::UnorderedElementsAre;

TEST(Texts, AreReadLineByLine) {
  const struct {
    const char* file;
    TextTable texts;
  } cases[] = {
      {"", {}},
      {"a=1", {{"a", "1"}}},
      {"a=1\r\n\r\nb=2\n", {{"a", "1"}, {"b", "2"}}},
      {"# x=1\nlong key = x=y ", {{"long key ", " x=y "}}},
      {"no text\nempty=", {{"empty", ""}}},
      {"=odd=text", {{"=odd", "text"}}},
      {"a=two\\nlines\\\\", {{"a", "two\nlines\\\\"}}},
      {"a=1\na=2", {{"a", "2"}}},
      {"a=Ελλάδα", {{"a", "Ελλάδα"}}},
  };
  for (const auto& each : cases) EXPECT_EQ(ParseLocalizationFile(BytesOf(each.file)), each.texts) << each.file;
}

TEST(Texts, HaveCapitalsOfTheirLanguage) {
  // Turkish has two letters, so i becomes İ and ı becomes I.
  EXPECT_EQ(ToUpper("istanbul ılık", "tr_TR"), "İSTANBUL ILIK");
  EXPECT_EQ(ToUpper("istanbul", "en_GB"), "ISTANBUL");
  // Greek capitals lose the accent but keep the two dots.
  EXPECT_EQ(ToUpper("ώρα ΐ", "el_GR"), "ΩΡΑ Ϊ");
}

// No language is passed, so the number of forms is what tells the rules apart: 21 takes the second
// of two forms but the first of three. Of three, 3 takes the second, and 10, 12 and 111 take the
// last.
TEST(Texts, CountAsTheirLanguageDoes) {
  const struct {
    const char *text, *number, *filled;
  } cases[] = {
      {"{0} {0:match|matches}!", "1", "1 match!"},          {"{0} {0:match|matches}!", "21", "21 matches!"},
      {"{0} {0:match|matches}", "1.5", "1.5 matches"},      {"{0} {0:meč|meča|mečeva}", "1", "1 meč"},
      {"{0} {0:meč|meča|mečeva}", "21", "21 meč"},          {"{0} {0:meč|meča|mečeva}", "3", "3 meča"},
      {"{0} {0:meč|meča|mečeva}", "10", "10 mečeva"},       {"{0} {0:meč|meča|mečeva}", "12", "12 mečeva"},
      {"{0} | {0:meč|meča|mečeva}", "111", "111 | mečeva"},
  };
  for (const auto& each : cases)
    EXPECT_EQ(FillPlaceholders(each.text, std::vector<std::string>{each.number}), each.filled) << each.text;
  // With no number to go by, the last form is taken.
  EXPECT_EQ(FillPlaceholders("{0:meč|meča|mečeva}", {}), "mečeva") << "beside a number that stands elsewhere";
}

// Gives an empty string for a missing key. The vocabulary is a member, so the pointer from
// CurrentLanguage holds only as long as the strategy lives.
struct Strategy : Localizator {
  std::string Get(const std::string& key, Parameters parameters) const override {
    const std::string* text = vocabulary.Get(key);
    return text ? FillPlaceholders(*text, parameters) : "";
  }
  const IVocabulary* CurrentLanguage() const override { return &vocabulary; }
  Vocabulary vocabulary{BytesOf("price={0} for {1}, {0}!\nplain={0}"), &LanguageInfo::AmericanEnglish};
};

TEST(Texts, AreFoundThroughTheStrategyOfTheGame) {
  ContentWorld world;
  core::InjectionMapper::Register<ILocalizationStrategy>([] { return std::make_shared<Localizator>(); });
  // The later registration replaces the earlier one, as the texts below come from Strategy.
  core::InjectionMapper::Register<ILocalizationStrategy>([] { return std::make_shared<Strategy>(); });
  EXPECT_EQ(QvLocalization::Get("price", 5, "Ana"), "5 for Ana, 5!");
  // Without parameters a plain placeholder stays as it is written.
  EXPECT_EQ(QvLocalization::Get("plain"), "{0}");
  EXPECT_EQ(QvLocalization::Get("missing", 2.5), "");
  const auto time = base::DateTime::From(2026, 3, 8, 15, 4);
  // The patterns are those of AmericanEnglish, the language of the strategy's vocabulary: hh:mm tt
  // turns 15:04 into 03:04 PM.
  EXPECT_EQ(ToLocalizedTimeString(time), "03:04 PM");
  EXPECT_EQ(ToLocalizedDateString(time), "03-08");
  EXPECT_FALSE(Vocabulary("Localizations/Missing", nullptr).ContainsKey("price"));
}

}  // namespace
}  // namespace content
