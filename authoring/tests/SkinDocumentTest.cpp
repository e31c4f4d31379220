/*
 * Reads a skin written in XML, edits it through typed attributes, applies its attributes to live
 * UI objects and turns attribute values into C# code. The wrappers for controls, addons, setters
 * and attributes are views of one XML document, so an edit through any wrapper used here shows up
 * in that document. Types and members are looked up in the registered UI types, which is why
 * RegisterTypes() is called in the fixture and in the tests that stand alone. The last test asks
 * which length units make sense for a property, given the control and the layout of its parent.
 */
#include "authoring/skins/SkinDocument.h"

#include <gmock/gmock.h>

#include "authoring/skins/AttributeCode.h"
#include "authoring/skins/LengthUnits.h"
#include "ui/RegisterTypes.h"
#include "ui/controls/Button.h"
#include "ui/layout/ScreenAddons.h"
#include "ui/lists/ListItemInstantiator.h"
#include "ui/tests/UiWorld.h"
#include "ui/tree/Bindings.h"

namespace authoring {
namespace {

using ::testing::ElementsAre;

// Holds one of each part a skin can have here, plus a comment and a namespace declaration on an
// inner element, which must not be taken for content or attributes.
constexpr const char* Skin = R"(<ShopPopup xmlns="Quorvix.PirrelUi.Controls" xmlns:p="Shop.Rows" BaseType="p:Popup"
    DataType="Shop.Player" Width="900" ContainerWidth="1000px">
  <!-- kept -->
  <Style>#title { Alpha: 1; }</Style>
  <Setter Property="ContainerSettings"><LinearContainerSettings xmlns:q="Q" Gap="12"/></Setter>
  <Addons><SafeAreaAddon Id="safe" TopOffsetMultiplier="0"/></Addons>
  <Label Id="#Title:private" Text="{data.Name}"/>
  <p:Button CssClass="buy"/>
</ShopPopup>)";

// Keeps the order of the document, so comparisons with ElementsAre check the order and what is
// left out as well as the names.
std::vector<std::string> NamesOf(const XmlElementWrapper& element) {
  std::vector<std::string> names;
  for (const auto& attribute : element.Attributes()) names.push_back(attribute.Name());
  return names;
}

// The root member is initialised before the constructor body runs, so the skin is parsed ahead of
// this RegisterTypes() call. A const root can still be edited, because the setters change the
// document behind it.
struct SkinDocumentTest : ::testing::Test {
  SkinDocumentTest() { ui::RegisterTypes(); }
  const RootXmlControl root = XmlParser::ParseUnsafe(Skin, "ShopPopup.xml");
};

TEST_F(SkinDocumentTest, ShowsWhatTheFileSays) {
  // An element without a prefix takes the default xmlns as its namespace, and "p:" stands for
  // Shop.Rows. DataType is given as a full name and needs no prefix.
  EXPECT_EQ(root.TypeDefinition().FullName(), "Quorvix.PirrelUi.Controls.ShopPopup");
  EXPECT_EQ(root.BaseType().FullName(), "Shop.Rows.Popup");
  EXPECT_EQ(root.DataType()->FullName(), "Shop.Player");
  EXPECT_EQ(root.Type().name, "Popup");  // there is no ShopPopup yet
  // xmlns declarations, BaseType and DataType describe the class itself and are not listed among
  // the attributes.
  EXPECT_THAT(NamesOf(root), ElementsAre("Width", "ContainerWidth"));
  EXPECT_TRUE(root.GetAttribute("ContainerWidth")->IsXmlOnlyAttribute());
  EXPECT_FALSE(root.GetAttribute("Width")->IsPrimary());

  const XmlControl label = root.Children().at(0);
  // The Id text carries more than the name: "#Title:private" shows as Title, while ToText() gives
  // back the whole of it.
  EXPECT_EQ(label.ToString(), "Label(Title)");
  EXPECT_EQ(label.Id().ToText(), "#Title:private");
  EXPECT_TRUE(label.GetAttribute("Text")->IsDataBinded());
  EXPECT_EQ(label.ParentXmlControl(), root);
  EXPECT_EQ(root.Children().at(1).FullClassName(), "Shop.Rows.Button");
  EXPECT_TRUE(root.Children().at(1).GetAttribute("CssClass")->IsPrimary());

  const XmlAddon addon = root.Addons().at(0);
  // The Id of an addon is not listed either, it is reached through Id().
  EXPECT_THAT(NamesOf(addon), ElementsAre("TopOffsetMultiplier"));
  EXPECT_EQ(addon.Id().rawValue, "safe");
  // The parent is the control, not the Addons element in between.
  EXPECT_EQ(addon.ParentXmlControl(), root);
  const XmlSetter setter = root.Setters().at(0);
  EXPECT_EQ(setter.MemberInfo().member->name, "ContainerSettings");
  EXPECT_THAT(NamesOf(setter.Value()), ElementsAre("Gap"));
  EXPECT_EQ(root.Styles().at(0).Raw().InnerText(), "#title { Alpha: 1; }");

  // A Namespace attribute overrides xmlns for the class of its own element, but the child is still
  // looked up in N. Underscores separate type arguments: Pair_A_B is Pair with the two arguments A
  // and B, hence the `2.
  const auto list = XmlParser::ParseUnsafe("<a xmlns='N' Namespace='M'><Pair_A_B/></a>", "");
  EXPECT_EQ(list.FullClassName(), "M.a");
  EXPECT_EQ(list.Children()[0].FullClassName(), "N.Pair`2[N.A,N.B]");
  // Text that is not well-formed XML gives nullopt, whereas well-formed XML with an empty Setter
  // throws.
  EXPECT_EQ(XmlParser::Parse("<a>", ""), std::nullopt);
  EXPECT_THROW(XmlParser::Parse("<a><Setter/></a>", ""), ui::SkinException);
}

TEST_F(SkinDocumentTest, EditsAttributesAsValues) {
  EXPECT_EQ(root.ContainerWidth().Value(), ui::UiDimension(1000));
  // There is no ContainerLayout attribute in the skin, so the default is read.
  EXPECT_EQ(root.ContainerLayout().Value(), ui::Layouts::Alignment);
  root.ContainerLayout().SetValue(ui::Layouts::Vertical);
  root.ShouldLocalize().SetValue(false);
  // An empty value removes the attribute.
  root.ContainerWidth().SetValue({});
  EXPECT_FALSE(root.ContainerWidth().HasAttribute());
  EXPECT_EQ(root.ContainerLayout().Value(), ui::Layouts::Vertical);
  EXPECT_THAT(NamesOf(root), ElementsAre("Width", "ContainerLayout", "ShouldLocalize"));
  // Setting a default value removes the attribute instead of writing it, so the document ends up
  // as it began, except for ContainerWidth. Both sides go through ToText(), which evens out
  // differences in formatting.
  root.ContainerLayout().SetValue(ui::Layouts::Alignment);
  root.ShouldLocalize().SetValue(true);
  const std::string rest = base::Replace(Skin, " ContainerWidth=\"1000px\"", "");
  EXPECT_EQ(root.RawDocument()->ToText(), XmlNode::Parse(rest)->ToText());
}

TEST_F(SkinDocumentTest, SetsMembersOfWhatHasThem) {
  ui::testing::UiWorld world;
  const auto button = world.app->AddChild<ui::Button>();
  const auto width = *root.GetAttribute("Width");
  // The attribute only tells which member to set. The value is the one passed in, so the button
  // gets 3 and not the 900 of the skin.
  width.SetMemberValue(*button, ui::UiDimension(3));
  EXPECT_EQ(button->Width(), ui::UiDimension(3));
  const auto top = *root.Addons()[0].GetAttribute("TopOffsetMultiplier");
  const auto addon = button->AddComponent<ui::SafeAreaAddon>();
  // An addon's attribute may be handed the control as well as the addon. The casts give both
  // pointers one type, which the braced list needs. The check afterwards reads the addon alone, so
  // the first pass just has to go through without throwing.
  for (ui::EntityObject* target :
       {static_cast<ui::EntityObject*>(button.get()), static_cast<ui::EntityObject*>(addon.get())})
    top.SetMemberValue(*target, 0.5f);
  EXPECT_EQ(addon->TopOffsetMultiplier(), 0.5f);

  std::set<std::string_view> names;
  for (const auto& each : GetSerializableProps(base::TypeOf<ui::Button>())) names.insert(each.member->name);
  for (const char* name : {"Width", "Text", "Layout", "CssClass"}) EXPECT_TRUE(names.contains(name)) << name;
  // Data is a member of the button that skins do not offer as a serializable property.
  EXPECT_FALSE(names.contains("Data"));
}

TEST(AttributeCode, StandsForValues) {
  ui::RegisterTypes();
  // Text in braces is code and is copied without quotes, whatever the type. A length without a
  // unit means scaled pixels. "-3 px" needs its parentheses because C# would read a minus right
  // after (UiDimension) as a subtraction. For lists, "null" gives null, blank text an empty list,
  // and both commas and a closing semicolon are accepted: "1, 2;" has two entries.
  const std::tuple<const base::Type&, const char*, const char*> cases[] = {
      {base::TypeOf<bool>(), "true", "true"},
      {base::TypeOf<int32_t>(), "12", "12"},
      {base::TypeOf<float>(), "-0.5", "-0.5f"},
      {base::TypeOf<std::string>(), R"(say "a"\nb)", R"("say \"a\"\nb")"},
      {base::TypeOf<std::string>(), "{data.Player.Name}", "data.Player.Name"},
      {base::TypeOf<float>(), "{UiConstants.Gap}", "UiConstants.Gap"},
      {base::TypeOf<ui::Alignment>(), "MiddleCenter", "Alignment.MiddleCenter"},
      {base::TypeOf<ui::Alignment>(), "3", "(Alignment) 3"},
      {base::TypeOf<ui::UiDimension>(), "12", "(UiDimension) new ScaledPixels(12f)"},
      {base::TypeOf<ui::UiDimension>(), "-3 px", "(UiDimension) (-3f)"},
      {base::TypeOf<ui::UiDimension>(), "*", "(UiDimension) new Relative(1f)"},
      {base::TypeOf<ui::UiDimension>(), "0.5mm", "(UiDimension) new Millimeters(0.5)"},
      {base::TypeOf<ui::UiDimension>(), "auto", "(UiDimension) new AutoSize()"},
      {base::TypeOf<ui::UiDimension>(), "null", "(UiDimension) null"},
      {base::TypeOf<ui::UiDimensionOffsets>(), "1px, 50%",
       "new UiDimensionOffsets((UiDimension) 1f, (UiDimension) new Percents(50f))"},
      {base::TypeOf<ui::UiColor>(), "#DAFA2480", "new UiColor(0xDA, 0xFA, 0x24, 0x80)"},
      {base::TypeOf<ui::UiColor>(), "rgb(1, 2, 3)", "new UiColor(1, 2, 3)"},
      {base::TypeOf<ui::UiColor>(), "Magenta", "UiColor.Magenta"},
      {base::TypeOf<ui::UiVector2>(), "1 2.5", "new UiVector2(1f, 2.5f)"},
      {base::TypeOf<ui::UiVector3>(), "2", "new UiVector3(2f)"},
      {base::TypeOf<const ui::ILayout*>(), "Grid", "Layouts.Get(\"Grid\")"},
      {base::TypeOf<const base::Type*>(), "Shop.Row", "typeof(Row)"},
      {base::TypeOf<std::shared_ptr<ui::Button>>(), "#buy", "buy"},
      {base::TypeOf<ui::Property<float>>(), "2", "2f"},
      {base::TypeOf<std::optional<float>>(), "null", "null"},
      {base::TypeOf<std::optional<float>>(), "2", "2f"},
      {base::TypeOf<std::vector<int32_t>>(), "null", "null"},
      {base::TypeOf<std::vector<int32_t>>(), " ", "new List<Int32>(0)"},
      {base::TypeOf<std::vector<int32_t>>(), "1, 2;", "new List<Int32>()\r\n{\r\n\t1,\r\n\t2,\r\n}"},
  };
  for (const auto& [type, value, code] : cases) {
    // The default line ends stay in place here, so the list case expects \r\n.
    ExpressionBuilder builder;
    GenerateParseCode(type, value).WriteToBuilder(builder);
    EXPECT_EQ(builder.ToCode(false), code);
  }
  // An unknown colour name already fails while the code is generated.
  EXPECT_THROW(GenerateParseCode(base::TypeOf<ui::UiColor>(), "Pink"), base::FormatException);
}

TEST(AttributeCode, SetsMembersOfElements) {
  ui::RegisterTypes();
  // ItemInstantiator has a small syntax of its own: the first entry names the control for rows,
  // and each "data => control" pair adds a Map call. Of the Id, only the name without ":private"
  // reaches the code.
  const auto root = XmlParser::ParseUnsafe(
      "<Group xmlns='Ui' xmlns:r='Rows'><ScrollList Id='list:private' ItemInstantiator='r:Row; Data.Head => r:Head;'"
      " Width='{UiConstants.Gap}'/></Group>",
      "");
  std::vector<std::string> lines;
  ExpressionBuilder builder;
  for (const auto& attribute : root.Children()[0].Attributes()) {
    GenerateApplyValueCode(attribute).WriteToBuilder(builder);
    lines.push_back(builder.ToCode(false));
    // Clear() keeps the usings, so after the loop the builder knows the namespaces of all
    // attributes, in the order in which they were first named.
    builder.Clear();
  }
  EXPECT_THAT(lines, ElementsAre("Id = \"list\"", "ItemInstantiator = ListItemInstantiator.Get<Row>().Map<Head,Head>()",
                                 "Width = UiConstants.Gap"));
  EXPECT_THAT(builder.Usings().All(), ElementsAre("Quorvix.PirrelUi.Controls", "Rows", "Data"));
}

TEST(LengthUnit, IsOfferedWhereItMeansSomething) {
  ui::RegisterTypes();
  ui::testing::UiWorld world;
  const auto parent = world.app->AddChild<ui::Group>();
  const auto label = parent->AddChild<ui::Label>();
  const auto alone = ui::Create<ui::Group>();
  // Tries the units in a fixed order and joins the suffixes of those that fit. "sp ts x auto "
  // thus means that only Relative, written "*", was turned down.
  const auto offered = [](const ui::Control& control, const char* property) {
    std::string all;
    for (const auto unit : {ui::UiUnit::ScaledPixels, ui::UiUnit::Relative, ui::UiUnit::TextSize,
                            ui::UiUnit::AspectRatio, ui::UiUnit::AutoSize})
      if (LengthUnit::Of(unit).IsMeaningfulFor(control, property))
        all += std::string(LengthUnit::Of(unit).suffix) + " ";
    return all;
  };
  const std::tuple<const ui::ILayout*, const char*, const char*> cases[] = {
      {ui::Layouts::Alignment, "Width", "sp ts x auto "},
      {ui::Layouts::Grid, "Width", "sp * ts x auto "},
      {ui::Layouts::Grid, "Gap", "sp "},
      {ui::Layouts::Vertical, "Gap", "sp * "},
      {ui::Layouts::Vertical, "MaxWidth", "sp * x "},
  };
  // The label stays the same and just the layout of its parent changes, so the differences between
  // the rows come from the layout and the property.
  for (const auto& [layout, property, units] : cases) {
    parent->SetLayout(layout);
    EXPECT_EQ(offered(*label, property), units);
  }
  // Without a parent a relative width is still offered. Text size is missing since this is a group
  // and not a label.
  EXPECT_EQ(offered(*alone, "Width"), "sp * x auto ");
  EXPECT_EQ(offered(*alone, "Top"), "sp ");
}

}  // namespace
}  // namespace authoring
