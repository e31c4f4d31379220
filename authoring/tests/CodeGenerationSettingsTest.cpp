/*
 * Installs settings with a main root, one nested in it and one beside it, then checks which root a
 * path falls under and what a root takes over from the main one.
 */
#include "authoring/code/CodeGenerationSettings.h"

#include <gtest/gtest.h>

namespace authoring {
namespace {

TEST(CodeGenerationSettings, FindTheRootOfASkin) {
  CodeGenerationSettings settings;
  settings.projectRoot = {"Game", "game", "Game.Controls", "g"};
  // Shop has no namespace or prefix of its own, which the checks below rely on.
  settings.additionalRoots = {{"Shop", "game/shop"}, {"Demo", "../demo/", "Demo.Controls", "d"}};
  CodeGenerationSettings::Init(settings);

  const CodeGenerationSettings& installed = CodeGenerationSettings::Instance();
  // The schema lies in the root's folder, so each folder between adds one "../". The offers skin
  // needs just one, because the nested root game/shop wins over game.
  const std::pair<const char*, const char*> schemas[] = {{"game/Card.xml", "N.xsd"},
                                                         {"game/cards/gold/Card.xml", "../../N.xsd"},
                                                         {"game/shop/offers/Card.xml", "../N.xsd"},
                                                         {"../demo/Card.xml", "N.xsd"}};
  for (const auto& [skin, schema] : schemas) EXPECT_EQ(installed.FindSchemaPath("N", skin), schema) << skin;
  // A shared beginning of the name isn't enough, and ".." is resolved before comparing.
  for (const char* outside : {"Card.xml", "gameplay/Card.xml", "game/../Card.xml"})
    EXPECT_THROW(installed.GetProjectRoot(outside), base::Exception) << outside;

  // Shop falls back on the main root's namespace. An unknown name throws in GetRoot, while
  // GetRootSafe gives the main root.
  EXPECT_EQ(installed.GetRoot("shop").ProjectNamespace(), "Game.Controls");
  EXPECT_EQ(installed.GetRoot("Demo").ProjectPrefix(), "d");
  EXPECT_EQ(installed.namespaceToPrefix.at("Demo.Controls").prefix, "d");
  EXPECT_THROW(installed.GetRoot("Cards"), base::KeyNotFoundException);
  EXPECT_EQ(installed.GetRootSafe("Cards").name, "Game");
}

}  // namespace
}  // namespace authoring
