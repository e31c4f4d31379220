/*
 * Finds the skins of controls on disk by class name and takes apart the paths of skins and their
 * parts. The fixture lays out a small project in a temporary folder and makes it the project root
 * in the global settings, which the searches start from. Most checks then look at names and paths,
 * and some need the files to exist.
 */
#include "authoring/skins/XmlControlPath.h"

#include <gmock/gmock.h>

#include "authoring/code/CodeGenerationSettings.h"
#include "base/Exception.h"
#include "platform/storage/TemporaryFolder.h"
#include "ui/RegisterTypes.h"

namespace authoring {
namespace {

using ::testing::ElementsAre;

std::vector<std::string> NamesOf(const std::vector<XmlControlPath>& paths) {
  std::vector<std::string> names;
  for (const XmlControlPath& path : paths) names.push_back(path.name);
  return names;
}

// The folder member exists before the constructor body runs, so the settings can already point
// into it, and it lasts as long as the test.
struct SkinFiles : ::testing::Test {
  SkinFiles() {
    ui::RegisterTypes();
    CodeGenerationSettings settings;
    settings.projectRoot = {"Game", folder / "game", "Game.Controls", "g"};
    CodeGenerationSettings::Init(settings);
    // All files get this same content, even the .cpp ones, since here their names and places are
    // what matters.
    const std::string skin = "<Group xmlns='Game.Controls'/>";
    for (const char* file : {"game/shop/Offer.xml", "game/Card/Card.xml", "game/Blue.skin/ButtonSkin/ButtonSkin.xml",
                             "game/shop/Loose.xml", "game/shop/Offer.cpp", "game/Card/Card.cpp"}) {
      platform::MakeFolder((folder / file).parent_path());
      platform::WriteFile(folder / file, skin);
    }
  }
  const platform::TemporaryFolder folder;
};

TEST_F(SkinFiles, AreFoundByTheirClasses) {
  // Loose has no .cpp beside it and is not listed, unlike Card and Offer.
  EXPECT_THAT(NamesOf(XmlControlUtil::FindAllControls()), ElementsAre("Card", "Offer"));
  // A control has a folder to itself when the folder bears its name, as in Card/Card.xml.
  EXPECT_TRUE(XmlControlUtil::IsXmlControlFolder(folder / "game/Card"));
  EXPECT_FALSE(XmlControlUtil::IsXmlControlFolder(folder / "game/shop"));

  // Looking up by class also finds Loose. Classes that are not found, by namespace or by name, are
  // missing from the map instead of having an empty entry.
  const auto many = XmlControlUtil::FindPathForControls(
      {{"Game.Controls", "Card"}, {"Game.Controls", "Loose"}, {"Other", "Offer"}, {"Game.Controls", "None"}});
  ASSERT_EQ(many.size(), 2u);
  EXPECT_EQ(many.at("Game.Controls.Loose").XmlFile(), folder / "game/shop/Loose.xml");
  EXPECT_EQ(XmlControlUtil::FindPathForControl({"Game.Controls", "Offer"})->folder, folder / "game/shop");
  EXPECT_EQ(XmlControlUtil::FindPathForControl({"Other", "Offer"}), std::nullopt);
  EXPECT_EQ(XmlControlUtil::GetRelativePathToProjectRoot(folder / "game/shop/Offer.xml"), "shop/Offer.xml");
  EXPECT_EQ(XmlControlUtil::GetRelativePathToProjectRoot(folder / "Offer.xml"), std::nullopt);

  // A folder named after the control is renamed with it, any other folder stays. XmlFile() always
  // ends in .xml, even if the path was that of a .css file.
  EXPECT_EQ(XmlControlPath("a/Card/Card.xml").WithNewName("Label").XmlFile(), "a/Label/Label.xml");
  EXPECT_EQ(XmlControlPath("a/Card.css").WithNewName("Label").XmlFile(), "a/Label.xml");
}

TEST_F(SkinFiles, OfAnotherLookLieInAFolderOfTheirOwn) {
  const platform::Path blue = folder / "game/Blue.skin/";
  EXPECT_EQ(SkinPath(blue).name, "Blue");
  EXPECT_EQ(SkinPath(blue).GeneratedCodePath(), folder / "game/Blue.skin/Blue.Generated.cpp");
  EXPECT_THAT(NamesOf(XmlControlUtil::FindAllSkinsParts(folder / "game")), ElementsAre("ButtonSkin"));
  EXPECT_TRUE(XmlControlUtil::FindAllSkins(folder / "none").empty());
  // A part may be given as its folder, with or without a slash at the end, or as its XML file.
  for (const char* path : {"ButtonSkin", "ButtonSkin/", "ButtonSkin/ButtonSkin.xml"}) {
    const SkinPartPath part(blue / path);
    EXPECT_EQ(part.BaseClassName(), "Button") << path;
    EXPECT_EQ(part.skinPath.name, "Blue") << path;
    EXPECT_TRUE(std::filesystem::exists(part.XmlFile())) << path;
  }
  // Only a folder ending in .skin can be a skin.
  EXPECT_THROW(SkinPath(folder / "game/shop"), base::ArgumentException);
}

}  // namespace
}  // namespace authoring
