/*
 * Edits skins held in memory and compares the XML that results. Changes made through control,
 * addon and setter wrappers must land in the right section, keep namespace prefixes in step with
 * their use, and leave out references that carry no information. The project settings are global
 * and supply the prefix of the project's own namespace and the line ends for saving. The fixture
 * therefore sets them before each test parses anything.
 */
#include <gmock/gmock.h>

#include "authoring/code/CodeGenerationSettings.h"
#include "authoring/skins/PirrelXmlWriter.h"
#include "authoring/skins/SkinDocument.h"
#include "base/Text.h"
#include "platform/storage/TemporaryFolder.h"
#include "ui/RegisterTypes.h"

namespace authoring {
namespace {

using ::testing::ElementsAre;

struct SkinEditing : ::testing::Test {
  SkinEditing() {
    ui::RegisterTypes();
    CodeGenerationSettings settings;
    settings.projectRoot = {"Shop", "shop", "Shop.Rows", "p"};
    settings.lineEnding = core::LineEndingStyle::Unix;
    CodeGenerationSettings::Init(settings);
  }

  // The root's xmlns always comes first, which Attributes() relies on. Extra attributes need a
  // leading space, as they are pasted in right behind it.
  static RootXmlControl Parse(const std::string& content, const std::string& attributes = "") {
    return XmlParser::ParseUnsafe("<Shop xmlns='Quorvix.PirrelUi.Controls'" + attributes + ">" + content + "</Shop>",
                                  "shop/popups/Shop.xml");
  }

  // What the root holds, and its attributes behind the first one.
  static std::string Content(const RootXmlControl& root) {
    // Cuts from the first '>' to the last '<', so no attribute of the root may contain a '>'. A
    // root that closes itself has no content.
    const std::string text = root.Raw().ToText();
    const size_t begin = text.find('>') + 1;
    return text.ends_with("/>") ? "" : text.substr(begin, text.rfind('<') - begin);
  }
  static std::string Attributes(const RootXmlControl& root) {
    std::string all;
    // Starts at 1 to skip xmlns.
    for (size_t i = 1; i < root.Raw().Attributes().size(); ++i)
      all += root.Raw().Attributes()[i].name + "=" + root.Raw().Attributes()[i].value + ";";
    return all;
  }
};

// Styles come first, then setters, addons and controls, whatever the order of the calls. A new
// style or setter goes in front of the existing ones, a new control behind them.
TEST_F(SkinEditing, PutsEverythingInItsPlace) {
  const auto root = Parse("<Style>a</Style><Setter Property='A'><B/></Setter><Label/>");
  root.AddSetter(root.CreateSetter("Settings", root.CreateControl("GridContainerSettings")));
  // A created addon is not part of the document until it is added, but can already be filled in.
  const XmlAddon addon = root.CreateAddon("SafeAreaAddon");
  addon.SetAttribute("Id", "safe");
  root.AddAddon(addon);
  root.AddStyleNode("b");
  root.InsertControl(root.CreateControl("Image"), 0);
  const XmlControl button = root.CreateAndAddControl("Button");
  // An index past the end means the last place: Image, Label, Button becomes Label, Button, Image.
  root.ChangeControlIndex(root.Children()[0], 99);
  EXPECT_EQ(Content(root),
            "<Style>b</Style><Style>a</Style><Setter Property=\"Settings\"><GridContainerSettings /></Setter>"
            "<Setter Property=\"A\"><B /></Setter><Addons><SafeAreaAddon Id=\"safe\" /></Addons>"
            "<Label /><Button /><Image />");

  // The Addons element disappears along with its last addon.
  root.RemoveAddon(addon);
  root.ClearStyles();
  root.RemoveSetter(root.Setters()[0]);
  root.RemoveControl(button);
  EXPECT_EQ(Content(root), "<Setter Property=\"A\"><B /></Setter><Label /><Image />");
  // The button was removed above, so it no longer has an index to change. A negative index is
  // refused when inserting.
  EXPECT_THROW(root.ChangeControlIndex(button, 0), base::Exception);
  EXPECT_THROW(root.InsertControl(button, -1), base::ArgumentOutOfRangeException);
}

TEST_F(SkinEditing, DeclaresThePrefixesInUse) {
  // schemaLocation is a list of pairs, each a namespace followed by its schema file. Using a new
  // prefix appends another pair.
  const std::string framework = "Quorvix.PirrelUi.Controls ../Quorvix.PirrelUi.Controls.xsd";
  const auto root = Parse("", " xsi:schemaLocation='" + framework + "'");
  const XmlControl row = root.CreateAndAddControl("Row", "Shop.Rows");
  const XmlControl group = root.CreateAndAddControl("Group");
  const XmlControl second = group.CreateAndAddControl("Row", "Shop.Rows");
  EXPECT_EQ(Content(root), "<p:Row /><Group><p:Row /></Group>");
  const std::string both = "xmlns:p=Shop.Rows;xsi:schemaLocation=" + framework + " Shop.Rows ../Shop.Rows.xsd;";
  EXPECT_EQ(Attributes(root), both);

  // The Row inside the group still uses the prefix, so the declaration has to stay.
  root.RemoveControl(row);
  EXPECT_EQ(Attributes(root), both);
  root.SetAttribute("BaseType", "p:Popup");  // needs it as well
  root.RemoveControl(group);
  EXPECT_EQ(Attributes(root), both + "BaseType=p:Popup;");
  root.RemoveAttribute("BaseType");
  // With BaseType gone, this Row is the last user of the prefix. Once it is removed, both the
  // declaration and the schema pair must be gone.
  root.RemoveControl(root.CreateAndAddControl("Row", "Shop.Rows"));
  EXPECT_EQ(Attributes(root), "xsi:schemaLocation=" + framework + ";");

  // A root without schemaLocation does not get one, only the prefix is declared.
  const auto plain = Parse("");
  plain.CreateAndAddControl("Row", "Shop.Rows");
  EXPECT_EQ(Attributes(plain), "xmlns:p=Shop.Rows;");
  // No prefix is known for this namespace, so the control cannot be named in the document.
  EXPECT_THROW(plain.CreateControl("Row", "Unknown"), base::Exception);
}

TEST_F(SkinEditing, KeepsReferencesThatSayNothingOutOfTheDocument) {
  const auto root = Parse("<Button Id='#Close'/><Button Id='buy'><Label Id='#Label'/></Button>");
  const XmlControl buy = root.Children()[1];
  // Besides the Label from the document this lists parts that the button brings along, such as
  // Background, which the document does not mention yet.
  const auto parts = buy.ExpandedChildren();
  std::vector<std::string> names;
  for (const XmlControl& part : parts) names.push_back(part.ToString());
  EXPECT_THAT(names, ::testing::IsSupersetOf({"Label(Label)", "Image(Background)"}));

  const XmlControl background =
      *std::ranges::find(parts, "Background", [](const auto& each) { return each.Id().rawValue; });
  EXPECT_EQ(background.ParentXmlControl(), buy);
  // The first attribute makes the part worth writing, so it enters the document under its "#" Id.
  // Removing that attribute takes it out again.
  background.SetAttribute("Alpha", "0.5");
  EXPECT_EQ(
      Content(root),
      "<Button Id=\"#Close\" /><Button Id=\"buy\"><Label Id=\"#Label\" /><Image Id=\"#Background\" Alpha=\"0.5\" />"
      "</Button>");
  background.RemoveAttribute("Alpha");
  EXPECT_EQ(buy.Children().size(), 1u);

  // With it goes whoever only held it, and all come back together.
  const XmlControl close = root.Children()[0];
  const XmlControl icon = close.CreateAndAddControl("Image");
  // Without the image, #Close holds nothing and leaves the document too, so only "buy" remains.
  close.RemoveControl(icon);
  EXPECT_EQ(root.Children().size(), 1u);
  const XmlControl title = close.CreateControl("Label");
  // The title was created under a control that is no longer in the document. Giving it a text
  // brings back both, with #Close now behind "buy" instead of in its old place.
  title.SetAttribute("Text", "x");
  EXPECT_EQ(Content(root),
            "<Button Id=\"buy\"><Label Id=\"#Label\" /></Button><Button Id=\"#Close\"><Label Text=\"x\" /></Button>");
}

TEST_F(SkinEditing, FindsNamesThatAreFree) {
  const auto root = Parse(
      "<Addons><SafeAreaAddon Id='safe'/></Addons><Group Id='label' Width='{data.W}'><Label Id='#Label0' "
      "Text='{data.T}'/></Group><Label Text='{data.U}'/>");
  std::vector<std::string> names, texts;
  for (const XmlElementWrapper& each : root.GetObjectsWithId()) names.push_back(each.Id().rawValue);
  for (const XmlAttributeWrapper& each : root.GetDataBindedAttributes()) texts.push_back(each.Value());
  // Addons come before controls. The bindings show that the tree is walked level by level: the
  // outer label's data.U precedes data.T, which sits inside the group.
  EXPECT_THAT(names, ElementsAre("safe", "label", "Label0"));
  EXPECT_THAT(texts, ElementsAre("{data.W}", "{data.U}", "{data.T}"));

  // Case does not count, so "label" blocks "Label". Label0 is taken as well, which leaves Label1.
  // The next call starts at 1 and treats Label1 as taken too, so it gets Label2.
  EXPECT_EQ(root.GetUniqueName("Label"), "Label1");
  EXPECT_EQ(root.GetUniqueName("Label", 1, {"Label1"}), "Label2");
  const XmlControl group = root.Children()[0];
  EXPECT_FALSE(root.IsNameFree("Label"));
  // The control passed in is ignored, so its own name does not stand in the way of renaming it.
  EXPECT_TRUE(root.IsNameFree("Label", &group));
}

TEST_F(SkinEditing, SavesInTheToolsLayout) {
  const auto root = Parse("\n<!-- all\n-->\n <Style>\n .a { }\n</Style> <Group>\n\n<Label Text='a&#9;b'/> </Group>",
                          " BaseType='Popup'");
  // Whitespace between elements is laid out anew, but the insides of comments and styles are kept
  // as they are. The tab stays written as &#9; since an XML parser would turn a bare one in an
  // attribute into a space.
  const std::string text =
      "<Shop\n\t  xmlns=\"Quorvix.PirrelUi.Controls\"\n\t  BaseType=\"Popup\"\n>\n\t<!-- all\n-->\n"
      "\t<Style>\n .a { }\n</Style>\n\t<Group>\n\t\t<Label Text=\"a&#9;b\" />\n\t</Group>\n</Shop>\n";
  const platform::TemporaryFolder folder;
  root.SaveTo(folder / "Shop.xml");
  EXPECT_EQ(platform::ReadText(folder / "Shop.xml"), text);
  // Writing a saved file again changes nothing but the line ends: ToText() uses \r\n here, whereas
  // SaveTo follows the settings.
  EXPECT_EQ(PirrelXmlWriter::ToText(*XmlNode::Parse(text)), base::Replace(text, "\n", "\r\n"));
  EXPECT_EQ(PirrelXmlWriter::ToText(*XmlNode::Parse("<a><b/></a>")), "<a>\r\n\t<b />\r\n</a>\r\n");
}

}  // namespace
}  // namespace authoring
