/*
 * Checks how LanguageUtil picks, stores and sorts languages, against a settings object that the
 * fixture fills with four languages. The settings and the LanguageInfo objects outlive a single
 * test, so the fixture's destructor undoes what a test changed in them. Server settings are played
 * in as JSON, which runs the setters of LocalizationSettings.
 */
#include "content/text/LanguageUtil.h"

#include <gmock/gmock.h>

#include "content/text/LocalizationSettings.h"
#include "core/storage/PlayerPrefVariables.h"
#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"

namespace content {
namespace {

using testing::ElementsAre;

struct LanguageUtilTest : testing::Test {
  LanguageUtilTest() {
    settings.supportedLanguages = {&LanguageInfo::English, &LanguageInfo::Turkish, &LanguageInfo::Italian,
                                   &LanguageInfo::Serbian};
  }
  ~LanguageUtilTest() {
    // Taking a language out clears isEnabled on the one shared object, so without this the later
    // tests would find Turkish and Italian disabled.
    for (LanguageInfo* language : {&LanguageInfo::Turkish, &LanguageInfo::Italian}) language->isEnabled = true;
    core::SettingsKeeper::Reset();
    core::PlayerPrefVariables::Reset();
  }

  platform::TemporaryFolder folder;
  platform::Services services{platform::FolderPaths::Under(folder.path, folder.path)};
  LocalizationSettings& settings = LocalizationSettings::I();
};

TEST_F(LanguageUtilTest, ChoosesTheDevicesLanguageWhereTheGameHasIt) {
  using enum platform::SystemLanguage;
  const std::pair<platform::SystemLanguage, LanguageInfo*> cases[] = {
      {Turkish, &LanguageInfo::Turkish},   {SerboCroatian, &LanguageInfo::Serbian},
      {English, &LanguageInfo::Default},  // the American one is not offered
      {Icelandic, &LanguageInfo::Default}, {Unknown, &LanguageInfo::English},
  };
  for (const auto& [system, expected] : cases) {
    platform::Device().language = system;
    EXPECT_EQ(&LanguageUtil::FindBestLanguageBasedOnSystemLanguage(), expected) << base::ToText(system);
  }
}

TEST_F(LanguageUtilTest, KeepsTheChoiceAlsoOfALanguageThatWasTakenOut) {
  // Nothing is stored yet, so the id is -1, no offered language has it, and the code is that of
  // Default.
  EXPECT_EQ(LanguageUtil::GetCachedLanguageCode(), "en_GB");
  LanguageUtil::SetCachedLanguageId(118);
  core::JsonMapper::ToObject(settings, R"({"LanguagesToRemove": ["tr_TR", "it_IT"]})");

  EXPECT_EQ(LanguageUtil::GetCachedLanguageCodeShort(), "tr");
  EXPECT_EQ(&LanguageUtil::FindLanguageBasedOnLocale("tr_TR"), &LanguageInfo::Default);
  // Italian (3) is gone, but Turkish (118) is disabled too and stays because it is the stored
  // choice.
  EXPECT_THAT(LanguageUtil::GetSupportedLanguagesSortedById(),
              ElementsAre(&LanguageInfo::English, &LanguageInfo::Serbian, &LanguageInfo::Turkish));

  // This setter erases from the list itself, so even the chosen Turkish goes.
  core::JsonMapper::ToObject(settings, R"({"AvailableLanguages": ["sr_RS"]})");
  EXPECT_THAT(settings.supportedLanguages, ElementsAre(&LanguageInfo::Serbian));
}

TEST_F(LanguageUtilTest, OffersRelativesSideBySide) {
  using Info = LanguageInfo;
  settings.supportedLanguages = {&Info::French, &Info::TraditionalChinese, &Info::Brasilian, &Info::Portuguese,
                                 &Info::Serbian};
  // By id alone Brasilian (25) would come after Serbian (7); it is pulled forward to stand behind
  // Portuguese (5).
  EXPECT_THAT(
      LanguageUtil::GetSupportedLanguagesSortedById(),
      ElementsAre(&Info::Portuguese, &Info::Brasilian, &Info::French, &Info::Serbian, &Info::TraditionalChinese));

  // Here the pair stands in the wrong order, so it has to be swapped as well as joined.
  std::vector<LanguageInfo*> turned = {&Info::Brasilian, &Info::French, &Info::Serbian, &Info::Portuguese};
  LanguageUtil::PutTwoLanguagesNextToEachother(turned, Info::Portuguese, Info::Brasilian);
  EXPECT_THAT(turned, ElementsAre(&Info::Portuguese, &Info::Brasilian, &Info::French, &Info::Serbian));
}

}  // namespace
}  // namespace content
