/*
 * Checks how skins, XML with a block of CSS, become trees of controls, and what is reported when
 * they are wrong. A text passes through XmlParser and then goes either to SkinProgram::Compile,
 * whose program is set for a type and runs when such a control is made, or to
 * ReflectionInstantiator, which builds a child at once. The sample controls have to be registered
 * first, because skins name them by text. The readers of attributes, braces and CSS are also
 * tested by themselves.
 */
#include <gmock/gmock.h>

#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"
#include "ui/RegisterTypes.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/lists/ListItemInstantiator.h"
#include "ui/lists/ScrollList.h"
#include "ui/lists/TextListItem.h"
#include "ui/overlays/OpenAddons.h"
#include "ui/skins/AttributeParsers.h"
#include "ui/skins/CssParser.h"
#include "ui/skins/ReflectionInstantiator.h"
#include "ui/skins/SkinLibrary.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tests/UiWorld.h"
#include "ui/tree/Bindings.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using testing::UiWorld;

// A control as the game has hundreds: its skin makes what it holds, and fills its fields.
class OfferCard : public Control {
 public:
  static void Describe(base::Description<OfferCard>& type) {
    type.Name("OfferCard").Base<Control>();
    // Names the fields the skin has to fill with controls whose Id is the field's name. A missing
    // one, or one of the wrong type, is an error when the skin is compiled.
    SkinParts<&OfferCard::buy, &OfferCard::title>(type);
  }
  std::shared_ptr<Button> buy;
  std::shared_ptr<Label> title;

 protected:
  // Uses title without a check, so the skin's parts have to be in place by now. The text set here
  // wins over the one in the skin.
  void OnConstructed() {
    Control::OnConstructed();
    title->SetText("Gold");
  }
};

// Names another control in its skin.
class Arrow : public Control {
 public:
  static void Describe(base::Description<Arrow>& type) {
    // Makes the field an attribute; for a control its value is an Id with a hash, as in
    // Target="#buy".
    type.Name("Arrow").Base<Control>().Field<&Arrow::target>("Target");
  }
  std::shared_ptr<Button> target;
};

// Error tests below expect lines and columns of this text, so one more space or line here shifts
// them. The Arrow stands before the button it names, which makes its target a reference forward.
constexpr const char* Skin =
    R"(<OfferCard xmlns="Quorvix.PirrelUi.Controls" Width="300" Paddings="12 4px" Layout="Vertical">
  <Style>
    #title { FontSize: 44; }
    Button:pressed { Alpha: 0.5; BackgroundColor: UiConstants.CtaAcid; }
    #buy #label { FontSize: 33; }
  </Style>
  <Group Width="*" Height="50%">
    <Addons><SafeAreaAddon/></Addons>
    <Label Id="title" Width="ts" Height="auto" Text="{0}\nagain"/>
  </Group>
  <Arrow Id="arrow" Target="#buy"/>
  <Button Id="buy:private" Width="{UiConstants.Gap}" Height="80" Text="Buy">
    <Image Id="#icon" Source="coin.png"/>
  </Button>
</OfferCard>)";

struct SkinTest : ::testing::Test {
  // The members exist before this body runs, so the world is already there when the types are
  // registered.
  SkinTest() {
    RegisterTypes();
    base::RegisterTypes<OfferCard, Arrow>();
  }

  static std::shared_ptr<const SkinProgram> Compile(std::string text) {
    return SkinProgram::Compile(XmlParser::ParseUnsafe(text, "OfferCard.xml"));
  }
  // Compiles Skin with one text replaced by another and returns the message, or an empty string
  // when it compiles.
  static std::string Error(std::string_view what, std::string_view with) {
    const std::string text = base::Replace(Skin, what, with);
    // Catches a text to replace that no longer occurs in Skin, which would leave the case testing
    // nothing.
    EXPECT_NE(text, Skin);
    try {
      Compile(text);
    } catch (const base::Exception& error) {
      return error.Message();
    }
    return "";
  }

  UiWorld world;
};

TEST_F(SkinTest, BuildsWhatTheFileSays) {
  static const auto program = Compile(Skin);
  const auto overrides = std::make_shared<AppSkin>();
  overrides->Add(base::TypeOf<OfferCard>(), program);
  // Set before the card is made, since the skin is applied while a control is created.
  world.app->SetAppSkin(overrides);
  const auto card = world.app->AddChild<OfferCard>();
  world.Frame();

  EXPECT_EQ(card->Width(), ScaledPixels(300));
  // A bare number means scaled pixels, while px means plain ones.
  EXPECT_EQ(card->Paddings(), UiDimensionOffsets(ScaledPixels(12), 4));
  // From OnConstructed, not from the skin.
  EXPECT_EQ(card->title->Text(), "Gold");
  EXPECT_EQ(card->title->FontSize(), 44);
  EXPECT_EQ(card->buy->Width(), ScaledPixels(25));
  // The style addresses the label inside the button, and the button reports its label's size.
  EXPECT_EQ(card->buy->FontSize(), 33);
  EXPECT_EQ(card->buy->GetById<Image>("icon")->Source(), "coin.png");
  // The title sits inside the Group and still fills a field of the card: parts may lie at any
  // depth.
  EXPECT_EQ(card->title->Parent()->Parent(), card.get());
  EXPECT_EQ(card->buy->XmlParent(), card.get());
  // The same object, though the button comes after the arrow in the file.
  EXPECT_EQ(card->GetById<Arrow>("arrow")->target, card->buy);
}

TEST_F(SkinTest, ChangesOnlyWhatItNamesOfPlacesAndSettings) {
  const auto group = ReflectionInstantiator::InstantiateChild(*world.app, XmlParser::ParseUnsafe(R"(<Group>
    <Button Id="corner" Width="10" Height="10" Right="12" Bottom="0">
      <Setter Property="ItemSettings"><AlignmentItemSettings Top="3"/></Setter>
    </Button>
    <ScrollList Id="rows">
      <Group Id="#ContentHolder">
        <Setter Property="ContainerSettings"><GridContainerSettings VerticalGap="7"/></Setter>
      </Group>
    </ScrollList>
  </Group>)",
                                                                                                 "Group.xml"));
  // A cast to a reference throws when the settings are of another kind. Right and Bottom came as
  // attributes and Top from the Setter, so the Setter added to the settings and did not replace
  // them.
  const auto& place = dynamic_cast<AlignmentItemSettings&>(*group->GetById("corner")->ItemSettings());
  EXPECT_EQ(place.Right(), ScaledPixels(12));
  EXPECT_EQ(place.Bottom(), ScaledPixels(0));
  EXPECT_EQ(place.Top(), ScaledPixels(3));
  EXPECT_FALSE(place.Left().IsSet());
  // The hash in "#ContentHolder" addresses the control the list already has, rather than making a
  // new one.
  const auto& rows =
      dynamic_cast<GridContainerSettings&>(*group->GetById<ScrollList>("rows")->ContentHolder().ContainerSettings());
  EXPECT_EQ(rows.VerticalGap(), ScaledPixels(7));
  // The skin named only the gap; one cell per line is what the list had set itself.
  EXPECT_EQ(rows.CellsPerLine(), 1);
}

TEST_F(SkinTest, RefinesTextStylesWhereverTheyStand) {
  platform::TemporaryFolder folder;
  std::filesystem::create_directories(folder.path / "shipped/Resources/UI");
  platform::WriteFile(folder.path / "shipped/Resources/UI/TextStyles.json",
                      std::string_view(R"([{"Name": "Title", "Font": "Bold", "FontSize": 60}])"));
  const platform::Services services(platform::FolderPaths::Under(folder.path / "shipped", folder.path));
  // Forgets styles read earlier, so that they are read from this folder; the second Clear keeps
  // Title from reaching later tests.
  TextStyles::Clear();
  const auto label = std::dynamic_pointer_cast<Label>(ReflectionInstantiator::InstantiateChild(
      *world.app, XmlParser::ParseUnsafe("<Label FontSize='50' TextStyleName='Title'/>", "Label.xml")));
  TextStyles::Clear();
  EXPECT_EQ(label->Font(), "Bold");
  // The label's own size wins over the 60 of the style, although it is written before the style's
  // name. The font, which the label does not set, comes from the style.
  EXPECT_EQ(label->FontSize(), 50);
}

TEST_F(SkinTest, SaysWhatIsWrongAndWhere) {
  const std::tuple<const char*, const char*, const char*> cases[] = {
      {"Group", "Groop", "OfferCard.xml:7:4: Type not found: Quorvix.PirrelUi.Controls.Groop"},
      {"Text=\"Buy\"", "Words=\"Buy\"", "OfferCard.xml:12:66: Button has no Words"},
      {"Height=\"80\"", "Height=\"80zz\"", "OfferCard.xml:12:54: Height: \"80zz\" is no length"},
      {"Height=\"80\"", "OverrideParentLayout=\"Fil\"", "OverrideParentLayout: \"Fil\" is none of"},
      {"FontSize: 44", "FontSize: big", "OfferCard.xml:3:14: FontSize: \"big\" is no"},
      {"Id=\"title\"", "Id=\"name\"", "Nothing fills OfferCard.title"},
      {"<Label Id=\"title\" ", "<Image Id=\"title\" ", "OfferCard.title can't hold a Image"},
      {"buy:private", "sell:private", "OfferCard has no field for sell"},
      {"#label { FontSize", "#label { FontSise", "OfferCard.xml:5:19: No control has a FontSise"},
      {"#label { FontSize: 33", "#label { Data: 33", "OfferCard.xml:5:19: Data"},
      {"{UiConstants.Gap}", "{UiConstants.Gep}", "There is no constant"},
      {"Text=\"Buy\"", "Texd=\"{data.Name}\"", "Button has no Texd"},
      {"#buy", "buy", "OfferCard.xml:11:21: Target names a control: #buy"},
      {"Id=\"#icon\"", "Id=\"#icon\" CssClass=\"a\"", "CssClass of icon"},
      {"</OfferCard>", "", "OfferCard.xml:14:12"},
      {"<Arrow", "<Setter Property=\"Layout\"/><Arrow", "OfferCard.xml:11:4: A Setter without a value"},
      {"Width=\"300\"", "BaseType=\"a:b:c\"", "OfferCard.xml:1:46: Bad type definition: a:b:c"},
  };
  for (const auto& [what, with, message] : cases) EXPECT_THAT(Error(what, with), HasSubstr(message)) << with;
}

TEST_F(SkinTest, NamesAllMistakesInTheirOrder) {
  // Makes seven mistakes in one text. The closing tag is renamed along with the opening one, so
  // that the XML stays well formed and the mistakes are left to the compiler.
  std::string text = Skin;
  for (const auto& [what, with] : {std::pair("44;", "big;"),
                                   {"Alpha:", "Alfa:"},
                                   {"<Group", "<Groop"},
                                   {"\"ts\"", "\"tz\""},
                                   {"</Group", "</Groop"},
                                   {"\"title\"", "\"name\""},
                                   {"<Image", "<Image X=\"a\" Y=\"b\""}})
    text = base::Replace(text, what, with);
  try {
    Compile(text);
    // Reached when nothing is thrown, which would otherwise pass unnoticed.
    FAIL();
  } catch (const SkinException& error) {
    // The exception's own place is that of the first mistake in the text; a field that stays empty
    // is reported at the root element.
    EXPECT_EQ(error.place.line, 1);
    // One line for each mistake, in the order of the text and not of their discovery. The bad
    // Width at 9:22 lies inside the unknown Groop, so the compiler goes on within elements it
    // can't resolve.
    EXPECT_THAT(base::Split(error.Message(), "\n"),
                ElementsAre(HasSubstr(":1:2: Nothing fills OfferCard.title"), HasSubstr(":3:14: FontSize"),
                            HasSubstr(":4:22: Button has no Alfa"), HasSubstr(":7:4: Type not found"),
                            HasSubstr(":9:22: Width"), HasSubstr(":13:12: X"), HasSubstr(":13:18: Y")));
  }
}

TEST_F(SkinTest, RefusesToHoldItselfWithoutEnd) {
  // Compiling this skin succeeds; the endless nesting shows when an Arrow is made, and ends in an
  // exception instead of an overflowing stack.
  ClassSkins().Replace(base::TypeOf<Arrow>(),
                       SkinProgram::Compile(XmlParser::ParseUnsafe("<Arrow><Arrow/></Arrow>", "")));
  EXPECT_THROW(Create<Arrow>(), SkinException);
  // Class skins outlive the test, so the Arrow gets its old state back.
  ClassSkins().Replace(base::TypeOf<Arrow>(), nullptr);
}

TEST_F(SkinTest, ComesOutOfThePackedFileAsLongAsThatIsHeld) {
  // Makes a zip in memory with Skin as its single entry, under the given name.
  const auto pack = [](const char* name) {
    const auto text = std::as_bytes(std::span(std::string_view(Skin)));
    return platform::PackZip({{name, {text.begin(), text.end()}}});
  };
  {
    SkinLibrary skins(pack("offers/OfferCard.xml"));
    // Compiles one skin per call and says whether there was one; the archive holds a single entry,
    // so the second call returns false.
    EXPECT_TRUE(skins.CompileNext());
    EXPECT_FALSE(skins.CompileNext());
    EXPECT_EQ(world.app->AddChild<OfferCard>()->buy->Text(), "Buy");
  }
  // The library is gone and its skins with it, and an OfferCard can't be made without one.
  EXPECT_THROW(Create<OfferCard>(), base::InvalidOperationException);
  // The file's name has to be that of a known class; this is refused on construction, before
  // anything is compiled.
  EXPECT_THROW(SkinLibrary(pack("offers/OfferCart.xml")), SkinException);
}

TEST_F(SkinTest, ShowsWhatIsNoPartOfTheGameYet) {
  using Instantiator = ReflectionInstantiator;
  platform::TemporaryFolder folder;
  const std::string text = base::Replace(Skin, "Width=\"300\"", "Width=\"400\" Id=\"offer\"");
  platform::WriteFile(folder / "Known.xml", text);
  // Renames the root element to a class nobody registered.
  platform::WriteFile(folder / "New.xml", base::Replace(text, "OfferCard", "NewCard"));

  Control& parent = *world.app->AddChild<Group>();
  const auto known = Instantiator::InstantiateChild(parent, folder / "Known.xml");
  EXPECT_EQ(std::dynamic_pointer_cast<OfferCard>(known)->title->Text(), "Gold");
  // The index puts it before the first child.
  const auto unknown = Instantiator::InstantiateChild(parent, folder / "New.xml", 0);
  // An unknown root becomes a plain Control, but its attributes, styles and children are applied
  // as usual.
  EXPECT_EQ(unknown->GetType().name, "Control");
  EXPECT_EQ(unknown->Width(), ScaledPixels(400));
  EXPECT_EQ(unknown->GetById<Label>("title")->FontSize(), 44);
  EXPECT_THAT(parent.Children(), ElementsAre(unknown, known));
  // Both children carry this Id; the first in order is found.
  EXPECT_EQ(parent.GetById("offer"), unknown.get());

  RootXmlControl skin = XmlParser::ParseUnsafe(Skin, "OfferCard.xml");
  // The base type decides here what is made in place of the root's own class; an unknown one gives
  // null and no exception.
  skin.baseType.name = "Group";
  EXPECT_EQ(Instantiator::InstantiateChildWithBaseType(parent, skin)->GetType().name, "Group");
  skin.baseType.name = "Groop";
  EXPECT_EQ(Instantiator::InstantiateChildWithBaseType(parent, skin), nullptr);

  XmlSkinElement addon{.type = {"", "OpenPopupAddon"}, .attributes = {{"PassData", "true"}}};
  Instantiator::AddComponent(parent, addon);
  // The same addon a second time changes the one already there: PassData stays true while
  // PopupToOpen is added.
  addon.attributes = {{"PopupToOpen", "Shop"}};
  Instantiator::AddComponent(parent, addon);
  EXPECT_TRUE(parent.GetComponent<OpenPopupAddon>()->PassData);
  EXPECT_EQ(parent.GetComponent<OpenPopupAddon>()->PopupToOpen, "Shop");
}

// Picks the parser by the reflected type and unwraps the result; text that does not fit throws a
// FormatException.
template <class T>
T Parsed(std::string_view text) {
  return AttributeParsers::Parse(base::TypeOf<T>(), text).template As<T>();
}

TEST(AttributeParsers, ReadWhatTheyWrite) {
  // Each of these texts comes back exactly as it was written.
  const std::pair<const char*, UiDimension> lengths[] = {{"12sp", ScaledPixels(12)},  {"-3px", -3},
                                                         {"*", Relative(1)},          {"2.5*", Relative(2.5f)},
                                                         {"50%", Percents(50)},       {"0.5mm", Millimeters(0.5f)},
                                                         {"1.5x", AspectRatio(1.5f)}, {"null", UiDimension()}};
  for (const auto& [text, length] : lengths) {
    EXPECT_EQ(Parsed<UiDimension>(text), length) << text;
    EXPECT_EQ(AttributeParsers::ToXml(length), text);
  }
  // Reads as scaled pixels and would be written as "7sp", so it is no case for the table above.
  EXPECT_EQ(Parsed<UiDimension>("7"), ScaledPixels(7));
  EXPECT_EQ(AttributeParsers::ToXml(Parsed<UiDimension>("auto")), "auto");
  // Commas, semicolons and spaces all separate. Where opposite sides are equal, four lengths are
  // written as two.
  EXPECT_EQ(AttributeParsers::ToXml(Parsed<UiDimensionOffsets>("1, 2px;1 2px")), "1sp 2px");
  EXPECT_EQ(AttributeParsers::ToXml(Parsed<UiDimensionOffsets>("1 2 3 4")), "1sp 2sp 3sp 4sp");
  EXPECT_EQ(AttributeParsers::ToXml(Parsed<UiColor>("#ff000080")), "#FF000080");
  EXPECT_EQ(Parsed<UiColor>("rgb(255, 0, 255)"), UiColor::Magenta);
  // A single number fills all three components.
  EXPECT_EQ(Parsed<UiVector3>("2").z, 2);
  EXPECT_EQ(Parsed<std::vector<int32_t>>("1, 2 ;3"), (std::vector<int32_t>{1, 2, 3}));
  EXPECT_EQ(AttributeParsers::ToXml(std::vector<int32_t>{1, 2, 3}), "1,2,3");
  for (const char* text : {"null", "2.5"}) EXPECT_EQ(AttributeParsers::ToXml(Parsed<std::optional<float>>(text)), text);

  for (const char* wrong : {"", "True", "1.2.3"}) EXPECT_THROW(Parsed<bool>(wrong), base::FormatException);
  // One beyond each end of the 32-bit range, and an exponent, which integers don't take.
  for (const char* wrong : {"2147483648", "-2147483649", "1e3"})
    EXPECT_THROW(Parsed<int32_t>(wrong), base::FormatException);
  // Five digits, a missing component, one above 255, and a name that isn't known.
  for (const char* wrong : {"#12345", "rgb(1, 2)", "rgb(1, 2, 300)", "Pink"})
    EXPECT_THROW(Parsed<UiColor>(wrong), base::FormatException) << wrong;
  // Units are case sensitive, and three lengths are no set of offsets, while two and four are.
  for (const char* wrong : {"12SP", "3auto", "1 2 3"})
    EXPECT_THROW(Parsed<UiDimensionOffsets>(wrong), base::FormatException);
}

TEST(DataInterpolationUtil, TakesTextsInBracesApart) {
  using Util = DataInterpolationUtil;
  // The columns are: one data binding, one constant binding, any braces to fill in. A binding has
  // to be the whole text; even a leading space leaves only the last.
  const std::tuple<const char*, bool, bool, bool> cases[] = {
      {"{data.Player.Name}", true, false, true},
      {" {data.Name}", false, false, true},
      {"{UiConstants.Gap}", false, true, true},
      {"a {data.Name} b", false, false, true},
      {"{data", false, false, false},
      {"data.Name}", false, false, false},
  };
  for (const auto& [text, isData, isConstant, isEither] : cases) {
    EXPECT_EQ(Util::IsDataBindingString(text), isData) << text;
    EXPECT_EQ(Util::IsConstantBindingString(text), isConstant) << text;
    EXPECT_EQ(Util::IsDataInterpolatedString(text), isEither) << text;
  }
  // Several bindings come back joined by a carriage return.
  EXPECT_EQ(Util::StripCurlyBraces("{data.Name}{data.Age}"), "data.Name\rdata.Age");
  EXPECT_EQ(Util::ExtractFieldName("{data.Player.Name}"), "Name");
  EXPECT_EQ(Util::ExtractFieldName("{data}"), "data");
  for (const char* wrong : {"", "{data}.", "data"}) EXPECT_THROW(Util::ExtractFieldName(wrong), base::FormatException);
  // Constants without a proper name give an empty value, while ExtractFieldName throws on what it
  // can't read.
  for (const char* wrong : {"{UiConstants}", "{UiConstants.}", "{UiConstantsGap}"})
    EXPECT_FALSE(Util::GetConstantBindingValue(wrong)) << wrong;
}

template <class T>
class RowOf : public Control {
 public:
  static void Describe(base::Description<RowOf>& type) {
    // The type is called RowOfLabel for a Label, while skins write it as Row_Label, from the "Row"
    // given here.
    type.Name("RowOf" + base::TypeOf<T>().name).template Base<Control>().template InstanceOf<T>("Row");
    type.template Field<&RowOf::gap>("Gap");
  }
  Property<float> gap;
};

TEST_F(SkinTest, KnowsClassesThatAreMadeForOthers) {
  base::RegisterTypes<RowOf<Image>, RowOf<Label>>();
  const auto row =
      ReflectionInstantiator::InstantiateChild(*world.app, XmlParser::ParseUnsafe("<Row_Label Gap='2.5'/>", "Row.xml"));
  EXPECT_EQ(dynamic_cast<RowOf<Label>&>(*row).gap, 2.5f);
  EXPECT_EQ(AttributeParsers::ToXml(Property<float>(2.5f)), "2.5");
  // Only the rows of Image and Label were registered, so the name is well formed but finds no
  // type.
  EXPECT_EQ((TypeDefinition{"", "Row_Button"}.Find()), nullptr);
}

TEST_F(SkinTest, NamesTheRowsOfLists) {
  const auto parse = [](const char* text) { return Parsed<std::shared_ptr<ListItemInstantiator>>(text); };
  EXPECT_TRUE(dynamic_cast<TextListItem*>(parse("TextListItem")->Instantiate(1).get()));
  // The entry without an arrow is the default, the other applies to data of its type. The prefix
  // "ui:" and the last semicolon are accepted; the number 1 matches no entry and gets the default.
  const auto mixed = parse("TextListItem; UiVector2 => ui:TabItem ;");
  EXPECT_EQ(mixed->GetItemType(UiVector2()).name, "TabItem");
  EXPECT_EQ(mixed->GetItemType(1).name, "TextListItem");
  EXPECT_EQ(AttributeParsers::ToXml(Parsed<const base::Type*>("Some.Namespace.Button")), "Button");
  // A control that is no list item, an unknown name, nothing at all, two defaults, and a mapping
  // to something that is no list item.
  for (const char* wrong : {"Button", "Nothing", "", "TextListItem; TabItem", "TextListItem; UiVector2 => Button"})
    EXPECT_THROW(parse(wrong), base::FormatException);
  // An empty message means that the skin compiled with this attribute.
  EXPECT_EQ(Error("<Label", "<ScrollList ItemInstantiator=\"TextListItem\"/><Label"), "");
}

TEST(CssParser, ReadsBlocksAndDropsComments) {
  const RawCssFile file = CssParser::ParseUnsafe("/* a } */\n #a:b { X: 1; /* ; */ Y : \"http://c\" }\n.d{}");
  ASSERT_EQ(file.size(), 2u);
  EXPECT_EQ(file[0].header, "#a:b");
  // Offsets count in the text as given, comments included: the first comment fills 0 to 8, then
  // come a line break and a space, so the header is at 11.
  EXPECT_EQ(file[0].at, 11u);
  // The semicolon in the comment ends no property, and the slashes in quotes start no comment. The
  // quotes themselves are taken off.
  EXPECT_THAT(file[0].properties, ElementsAre(RawCssProperty{"X", "1", 18}, RawCssProperty{"Y", "http://c", 32}));
  EXPECT_THROW(CssParser::ParseUnsafe("a { b }"), base::FormatException);
  EXPECT_THROW(CssParser::ParseUnsafe("a {} b"), base::FormatException);
}

}  // namespace
}  // namespace ui
