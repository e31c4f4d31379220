#include <gtest/gtest.h>

#include "authoring/schema/XsdGenerator.h"
#include "authoring/skins/NewControlInfo.h"
#include "authoring/skins/PirrelXmlWriter.h"
#include "base/Text.h"
#include "platform/storage/TemporaryFolder.h"
#include "platform/xml/XmlNode.h"
#include "screens/RegisterTypes.h"
#include "ui/RegisterTypes.h"
#include "ui/skins/SkinLibrary.h"

namespace screens {
namespace {

using authoring::CodeGenerationSettings;
using platform::Path;

// Tests run in the folder of the sources.
struct SkinTools : ::testing::Test {
  SkinTools() {
    ui::RegisterTypes();
    RegisterTypes();
    CodeGenerationSettings settings;
    settings.projectRoot = {"Screens", "screens", std::string(CodeGenerationSettings::UtilNamespace), "n"};
    settings.templatesRoot = "authoring/templates";
    CodeGenerationSettings::Init(settings);
  }

  static bool HasValidator() { return std::system("xmllint --version >/dev/null 2>&1") == 0; }

  // What the schema has against these files.
  std::string Validate(const std::vector<Path>& files) {
    std::string command = "xmllint --noout --schema '" + (folder / "Quorvix.PirrelUi.Controls.xsd").string() + "'";
    for (const Path& file : files) command += " '" + file.string() + "'";
    const Path report = folder / "report.txt";
    const int result = std::system((command + " 2>'" + report.string() + "'").c_str());
    std::string errors;
    for (const std::string& line : base::Split(platform::ReadText(report), "\n"))
      if (line.find(" error : ") != line.npos) errors += line + "\n";
    return result != 0 && errors.empty() ? platform::ReadText(report) : errors;
  }

  const platform::TemporaryFolder folder;
};

TEST_F(SkinTools, SchemaAcceptsTheGamesSkinsAndNoWrongName) {
  if (!HasValidator()) GTEST_SKIP() << "xmllint isn't installed";
  authoring::XsdGenerator::GenerateXsdForEverything(folder.path);
  EXPECT_EQ(Validate(ui::SkinLibrary::FilesIn("screens")), "");

  constexpr const char* Wrong[] = {
      "<Lable/>",
      "<Label Colour='Red'/>",
      "<Label Color='Redd'/>",
      "<Label Width='12pt'/>",
      "<Label Visible='yes'/>",
      "<HorizontalGroup Alignment='Middle'/>",
      "<Addons><Label/></Addons>",
      "<Setter Property='ContainerSettings'><GridSettings/></Setter>",
  };
  for (const char* content : Wrong) {
    const Path file = folder / "Wrong.xml";
    platform::WriteFile(file, std::string("<Group xmlns='Quorvix.PirrelUi.Controls'>") + content + "</Group>");
    EXPECT_NE(Validate({file}), "") << content;
  }
}

TEST_F(SkinTools, MakeNewControls) {
  std::filesystem::create_directories(folder / "screens");
  std::filesystem::create_directory_symlink(std::filesystem::absolute("ui"), folder / "ui");
  CodeGenerationSettings settings = CodeGenerationSettings::Instance();
  settings.projectRoot.path = folder / "screens";
  settings.lineEnding = core::LineEndingStyle::Unix;
  CodeGenerationSettings::Init(settings);
  const auto make = [&](const char* name, const char* base) {
    authoring::NewControlInfo control(name, settings.projectRoot, "shop");
    control.baseClass = ui::TypeDefinition{std::string(CodeGenerationSettings::UtilNamespace), base};
    return control.Create();
  };

  EXPECT_EQ(make("OfferCard", "ListItem").size(), 4u);
  const Path skin = folder / "screens/shop/OfferCard.xml";
  EXPECT_EQ(platform::ReadText(skin), R"(<?xml version="1.0" encoding="UTF-8"?>
<OfferCard xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance" xmlns="Quorvix.PirrelUi.Controls" xsi:schemaLocation="Quorvix.PirrelUi.Controls ../Quorvix.PirrelUi.Controls.xsd" BaseType="ListItem" Namespace="Quorvix.PirrelUi.Controls"/>
)");
  EXPECT_EQ(platform::ReadText(folder / "screens/shop/OfferCard.h"), R"(#pragma once

#include "ui/lists/ListItem.h"

namespace screens {

class OfferCard : public ui::ListItem {
 public:
  static void Describe(base::Description<OfferCard>& type);
};

}  // namespace screens
)");
  const Path types = folder / "screens/shop/Types.cpp";
  EXPECT_EQ(platform::ReadText(types), R"(#include "screens/shop/OfferCard.h"

namespace screens {

void RegisterShopTypes() {
  base::RegisterTypes<OfferCard>();
}

}  // namespace screens
)");
  platform::WriteFile(types, R"(#include "model/popups/PopupFor.h"
#include "screens/shop/OfferCard.h"
#include "ui/lists/ListItem.h"

namespace screens {

void RegisterShopTypes() { base::RegisterTypes<OfferCard>(); }

}  // namespace screens
)");
  make("SmallCard", "ListItem");
  make("PackCard", "ListItem");
  EXPECT_EQ(platform::ReadText(types), R"(#include "model/popups/PopupFor.h"
#include "screens/shop/OfferCard.h"
#include "screens/shop/PackCard.h"
#include "screens/shop/SmallCard.h"
#include "ui/lists/ListItem.h"

namespace screens {

void RegisterShopTypes() {
  base::RegisterTypes<PackCard>();
  base::RegisterTypes<SmallCard>();
  base::RegisterTypes<OfferCard>(); }

}  // namespace screens
)");
  const std::pair<const char*, const char*> refused[] = {{"OfferCard", "ListItem"}, {"Button", "ListItem"},
                                                         {"../Card", "ListItem"},   {"Card", "SafeAreaAddon"},
                                                         {"1Card", "ListItem"},     {"class", "ListItem"}};
  for (const auto& [name, base] : refused) EXPECT_THROW(make(name, base), base::Exception) << name;

  // Anew, and with something in it.
  authoring::NewControlInfo again("OfferCard", settings.projectRoot, "shop");
  again.overwrite = true;
  again.elementsToAdd = platform::XmlNode::Parse("<a xmlns='Quorvix.PirrelUi.Controls'><Label Id='title'/></a>")
                            ->RootElement()
                            ->Children();
  again.Create();
  EXPECT_NE(platform::ReadText(skin).find("  <Label Id=\"title\"/>\n</OfferCard>"), std::string::npos);
  const std::string list = platform::ReadText(types);
  EXPECT_EQ(list.find("RegisterTypes<OfferCard>"), list.rfind("RegisterTypes<OfferCard>")) << "it stands there once";

  // The schema knows it before anybody has built its class.
  authoring::XsdGenerator::GenerateXsdForEverything(folder.path);
  if (HasValidator()) {
    EXPECT_EQ(Validate({skin}), "");
  }
}

TEST_F(SkinTools, SayTheSameWhenTheyWriteASkinBack) {
  for (const Path& file : ui::SkinLibrary::FilesIn("screens")) {
    const auto skin = platform::XmlNode::Parse(platform::ReadText(file));
    const std::string written = authoring::PirrelXmlWriter::ToText(*skin);
    const auto again = platform::XmlNode::Parse(written);
    EXPECT_EQ(again->ToText(true), skin->ToText(true)) << file;
    EXPECT_EQ(authoring::PirrelXmlWriter::ToText(*again), written) << file;
  }
}

}  // namespace
}  // namespace screens
