/*
 * Edits a skin file while its screen is open and checks what changes on the spot, what is built
 * anew and what survives. The fixture compiles the same text as the class's skin and writes it to
 * a folder that LiveSkins watches. Save then applies one replacement after another to that text
 * and lets frames pass until the change is picked up. A separate test carries user input from one
 * gallery to the next through ScreenState.
 */
#include "ui/skins/LiveSkins.h"

#include <gmock/gmock.h>

#include "platform/storage/TemporaryFolder.h"
#include "ui/RegisterTypes.h"
#include "ui/controls/CheckBox.h"
#include "ui/controls/Slider.h"
#include "ui/controls/TextInput.h"
#include "ui/gallery/ControlsGallery.h"
#include "ui/layout/ScreenAddons.h"
#include "ui/lists/ScrollList.h"
#include "ui/lists/Stepper.h"
#include "ui/skins/ScreenState.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;

class NameScreen : public UiScreen {
 public:
  static void Describe(base::Description<NameScreen>& type) {
    type.Name("NameScreen").Base<UiScreen>().Field<&NameScreen::name>("name", {FilledBySkin});
  }
  std::shared_ptr<TextInput> name;
};

constexpr const char* Skin = R"(<NameScreen xmlns="Quorvix.PirrelUi.Controls" BaseType="UiScreen">
  <Style>#title { FontSize: 40; }</Style>
  <VerticalGroup Gap="10">
    <Label Id="title" Text="Name?"/>
    <TextInput Id="name" Width="200" Height="50"/>
  </VerticalGroup>
</NameScreen>)";

struct LiveSkinsTest : ::testing::Test {
  LiveSkinsTest() {
    RegisterTypes();
    base::RegisterTypes<NameScreen>();
    // The file must be there, with the same content as the compiled skin, before LiveSkins starts;
    // later saves are then the first differences.
    platform::WriteFile(folder / "NameScreen.xml", std::string_view(Skin));
    ClassSkins().Replace(base::TypeOf<NameScreen>(), SkinProgram::Compile(XmlParser::ParseUnsafe(Skin, "shipped")));
    live.emplace(folder.path);
    Screen()->name->SetText("Ada");
  }
  ~LiveSkinsTest() override {
    // LiveSkins goes first, then the skin is taken out of ClassSkins, which outlives the fixture
    // and would hand it on to later tests.
    live.reset();
    ClassSkins().Replace(base::TypeOf<NameScreen>(), nullptr);
  }

  // Returns the open screen if it is a NameScreen already, so comparing pointers shows whether it
  // was replaced.
  NameScreen* Screen() { return world.app->OpenScene<NameScreen>(); }

  // Saves the file with a change, and lets half a second pass.
  void Save(std::string_view what, std::string_view with) {
    // Changes add up in the text, so each save must name a piece as the saves before have left it.
    text = base::Replace(text, what, with);
    platform::WriteFile(folder / "NameScreen.xml", text);
    // Moves the file's time on by a full second per save, so two quick saves can't end up with the
    // same time.
    std::filesystem::last_write_time(folder / "NameScreen.xml", savedAt += std::chrono::seconds(1));
    world.Frame(0.25f);
    world.Frame(0.25f);
  }

  platform::TemporaryFolder folder;
  std::string text = Skin;
  std::filesystem::file_time_type savedAt = std::filesystem::file_time_type::clock::now();
  testing::UiWorld world;
  std::optional<LiveSkins> live;
};

TEST_F(LiveSkinsTest, ChangesValuesOfWhatIsThere) {
  NameScreen* const screen = Screen();
  Label& title = *screen->GetById<Label>("title");
  title.SetText("By code");
  Save("Width=\"200\"", "Width=\"300\"");
  Save("FontSize: 40", "FontSize: 50");
  Save("Gap=\"10\"", "Gap=\"10\" Alignment=\"BottomRight\"");
  EXPECT_EQ(Screen(), screen);
  EXPECT_EQ(screen->name->Width(), ScaledPixels(300));
  EXPECT_EQ(title.FontSize(), 50);
  // The skin's Text has not changed, so the value set by code is not overwritten by the other
  // edits.
  EXPECT_EQ(title.Text(), "By code");
  EXPECT_EQ(dynamic_cast<VerticalGroup&>(*title.Parent()).Alignment(), Alignment::BottomRight);
}

TEST_F(LiveSkinsTest, OpensScreensAnewWithWhatTheUserDid) {
  // Holding the old screen keeps its address from being used again, which could make a new screen
  // look like the old one.
  const auto old = Shared(Screen());
  Save("<Label", "<Image Source=\"a.png\"/><Label");
  EXPECT_NE(Screen(), old.get());
  EXPECT_EQ(Screen()->name->Text(), "Ada");
  Save(" Width=\"200\"", "");
  EXPECT_FALSE(Screen()->name->Width().IsSet());

  // With another screen in front, a change to NameScreen must not bring that screen back, even
  // though a popup of its class is open.
  const Control* const other = world.app->OpenScene<UiScreen>();
  world.app->Popups().AddChild<NameScreen>();
  Save("<Image Source=\"a.png\"/>", "");
  EXPECT_EQ(world.app->CurrentScreenRoot(), other);
}

TEST_F(LiveSkinsTest, ChangesPopupsWhileTheyStayOpen) {
  const auto popup = world.app->Popups().AddChild<NameScreen>();
  Control& group = *popup->name->Parent();
  popup->name->SetText("Ada");
  int clicks = 0;
  popup->name->Click() += [&clicks](EventArgument&) { ++clicks; };
  // Lists direct children only, so the icon inside "first" doesn't appear.
  const auto ids = [&] {
    std::string all;
    for (const auto& child : group.Children()) all += child->Id() + " ";
    return all;
  };

  Save("<Label Id", "<Group Id=\"first\"><Image Id=\"icon\"/></Group><Label Id");
  EXPECT_EQ(ids(), "first title name ");
  Save("</VerticalGroup>", "<Label Id=\"last\"/></VerticalGroup>");
  // Also drops the Width, which is why the input has none at the end.
  Save("<TextInput Id=\"name\" Width=\"200\"", "<Image Id=\"middle\"/><TextInput Id=\"name\"");
  EXPECT_EQ(ids(), "first title middle name last ");
  Save("<Label Id=\"title\" Text=\"Name?\"/>", "");
  Save("<Image Id=\"icon\"/>", "<Addons><SafeAreaAddon/></Addons><Image Id=\"icon\" Width=\"30\"/>");
  Save("<Label Id=\"last\"/>", "");
  Save("<Group Id", "<Label Id=\"last\"/><Group Id");
  EXPECT_EQ(ids(), "last first middle name ");
  EXPECT_EQ(popup->GetById("icon")->Width(), ScaledPixels(30));
  EXPECT_TRUE(popup->GetById("first")->HasComponent<SafeAreaAddon>());
  Save("<Addons><SafeAreaAddon/></Addons>", "");
  EXPECT_FALSE(popup->GetById("first")->HasComponent<SafeAreaAddon>());

  Save("<Image Id=\"middle\"/>", "<Image/><Button Id=\"#nobody\"/>");
  // The new skin fails because of "#nobody", so the popup keeps its children. "middle" goes only
  // with the next save, which is valid and no longer has it.
  EXPECT_EQ(ids(), "last first middle name ");
  Save("<Image/><Button Id=\"#nobody\"/>", "");
  EXPECT_EQ(ids(), "last first name ");

  // The handler was attached before the edits, so being called shows that the input is still the
  // same control.
  popup->name->Dispatch(MouseEvents::Click);
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(popup->name->Text(), "Ada");
  EXPECT_FALSE(popup->name->Width().IsSet());
  EXPECT_EQ(world.app->Popups().TopControl(), popup.get());
}

TEST(ScreenState, HoldsWhatTheUserDidWithAllKindsOfControls) {
  RegisterTypes();
  testing::UiWorld world;
  const auto open = [&] { return world.app->OpenScene<ControlsGallery>(true); };
  ControlsGallery* screen = open();
  screen->GetById<CheckBox>("box")->SetChecked(true);
  screen->GetById<Slider>("slider")->SetProgress(0.25f);
  screen->GetById<TextInput>("yourName")->SetText("Ada");
  screen->GetById<Stepper>("stepper")->SetSelectedIndex(2);
  screen->GetById<ScrollList>("list")->SetProgress({0, 0.5f});
  // Taken while the first gallery still holds the values; from here on the state alone carries
  // them to the second one.
  const ScreenState state(*screen);

  screen = open();
  state.Restore(*screen);
  EXPECT_TRUE(screen->GetById<CheckBox>("box")->Checked());
  EXPECT_EQ(screen->GetById<Slider>("slider")->Progress(), 0.25f);
  EXPECT_EQ(screen->GetById<TextInput>("yourName")->Text(), "Ada");
  EXPECT_EQ(screen->GetById<Stepper>("stepper")->SelectedIndex(), 2);
  EXPECT_FLOAT_EQ(screen->GetById<ScrollList>("list")->Progress().y, 0.5f);
}

TEST_F(LiveSkinsTest, KeepsWhatWasRightWhenAFileIsWrong) {
  NameScreen* const screen = Screen();
  // Drops earlier messages, so the next Take shows just what the save has logged.
  world.game.log.Take();
  Save("Width=\"200\"", "Width=\"wide\"");
  EXPECT_THAT(world.game.log.Take(), ElementsAre(HasSubstr("NameScreen.xml:5:26: Width: \"wide\" is no")));
  Save("wide", "250");
  EXPECT_THAT(world.game.log.Take(), IsEmpty());
  // Read through the pointer from before the error: the screen stayed open and took the corrected
  // value.
  EXPECT_EQ(screen->name->Width(), ScaledPixels(250));

  Save("<Label", "<Button Id=\"#nobody\"/><Label");  // known only when it runs
  EXPECT_THAT(world.game.log.Take(), ElementsAre(HasSubstr("There is no nobody")));
  Save("<Button Id=\"#nobody\"/>", "");
  EXPECT_EQ(Screen()->name->Width(), ScaledPixels(250));
}

}  // namespace
}  // namespace ui
