/*
 * Checks how a label gets its text, its size and its look. The tests share a fixture in which the
 * label hangs in a running UI world, so sizes come from real frames and from changes of
 * resolution. A derived fixture first writes a style file to a temporary folder and then builds
 * the services over it, after which labels can pick styles by name.
 */
#include "ui/controls/Label.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

struct LabelTest : ::testing::Test {
  UiWorld world;
  std::shared_ptr<Label> label = world.app->AddChild<Label>();

  // The styles are static and would otherwise carry over into the next test.
  ~LabelTest() override { TextStyles::Clear(); }
};

TEST_F(LabelTest, ResolvesKeysWhenTheyAreSet) {
  label->SetKey("Shop");
  EXPECT_EQ(label->Text(), "Localized string Shop");
  label->SetText("by code");
  // None of these counts as a key, so text set by code stays.
  for (const char* key : {"-", "#", ""}) {
    label->SetKey(key);
    EXPECT_EQ(label->Text(), "by code");
  }
  label->SetKey("Shop");
  label->SetLocalizationMethod([] { return std::optional<std::string>("from method"); });
  EXPECT_EQ(label->Text(), "from method");
  // A method without an answer falls back to the key, which is still "Shop".
  label->SetLocalizationMethod([] { return std::optional<std::string>(); });
  EXPECT_EQ(label->Text(), "Localized string Shop");
}

TEST_F(LabelTest, GrowsWithItsTextAndWithTheScreen) {
  label->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  label->Resize(TextSize(), TextSize());
  label->SetFontSize(10);
  label->SetText("12345");
  world.Frame();
  // Five characters at size 10 give 50, plus 2.44 that does not depend on the text; three give
  // 32.44.
  EXPECT_EQ(label->Size(), (UiSize{52.44f, 10}));
  label->SetText("123");
  world.Frame();
  EXPECT_FLOAT_EQ(label->Size().width, 32.44f);
  // Doubling the resolution doubles the width, 2 * 32.44 = 64.88, without waiting for a frame.
  world.app->SetResolution({2000, 2000});
  EXPECT_FLOAT_EQ(label->Size().width, 64.88f);

  label->SetText("");
  EXPECT_EQ(label->TextWidth(), 0);
  // Outside the tree nothing has been measured yet, which -1 tells apart from an empty text.
  EXPECT_EQ(Create<Label>()->TextWidth(), -1);
}

TEST_F(LabelTest, RemembersTheLargestAutomaticSize) {
  label->SetFontSize(36);
  label->SetAutoFontSize(true);
  EXPECT_EQ(label->MaxAutoFontSize(), 36);
  label->SetAutoFontSize(false);
  // A maximum set by hand survives switching on again; only the first time was the font size of 36
  // taken over.
  label->SetMaxAutoFontSize(40);
  label->SetAutoFontSize(true);
  EXPECT_EQ(label->MaxAutoFontSize(), 40);
}

struct TextStylesTest : LabelTest {
  platform::TemporaryFolder folder;
  // Declared after the folder, so it is destroyed while the folder still exists.
  std::unique_ptr<platform::Services> services;

  void Ship(const std::string& styles) {
    std::filesystem::create_directories(folder.path / "shipped/Resources/UI");
    platform::WriteFile(folder.path / "shipped/Resources/UI/TextStyles.json", styles);
    services = std::make_unique<platform::Services>(platform::FolderPaths::Under(folder.path / "shipped", folder.path));
  }
};

TEST_F(TextStylesTest, AreChosenByName) {
  Ship(R"([{"Name": "Title", "Font": "Bold", "FontSize": 60, "FontStyle": 1, "FontColor": {"r": 1, "g": 0, "b": 0,
             "a": 1}, "TextEffect": 2, "EffectDistance": {"X": 0.5, "Y": 0}}, {"Name": "Bare"}])");
  label->SetTextStyleName("Title");
  EXPECT_EQ(label->Font(), "Bold");
  EXPECT_EQ(label->FontSize(), 60);
  EXPECT_EQ(label->FontStyle(), FontStyle::Bold);
  EXPECT_EQ(label->Color(), UiColor::Red);
  EXPECT_EQ(label->TextEffect(), TextEffect::Outline);
  EXPECT_EQ(label->EffectDistance(), (UiVector2{0.5f, 0}));

  // Going back to "Title" first makes each name start from a styled label: the name falls back to
  // "None", but the size of 60 stays.
  for (const char* name : {"None", "Unknown"}) {
    label->SetTextStyleName("Title");
    label->SetTextStyleName(name);
    EXPECT_EQ(label->TextStyleName(), "None");
    EXPECT_EQ(label->FontSize(), 60);
  }
}

// The report opens a popup, and the labels in it ask for the styles again.
TEST_F(TextStylesTest, ReportABrokenFileOnce) {
  Ship("[{");
  // Asking again from within the report would recurse or report twice if the failure were not
  // remembered before it is reported.
  core::QvLog::AddFatalErrorHandler([](auto&&...) { TextStyles::All(); });
  label->SetTextStyleName("Title");
  label->SetTextStyleName("Other");
  EXPECT_THAT(world.game.log.Take(), ElementsAre(::testing::HasSubstr("Failed parsing TextStyles.json")));
}

}  // namespace
}  // namespace ui
