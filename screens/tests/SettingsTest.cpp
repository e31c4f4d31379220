#include <gtest/gtest.h>

#include "content/text/LocalizationSettingsClean.h"
#include "model/user/UserModel.h"
#include "screens/kit/LanguageListItem.h"
#include "screens/profile/SettingsSidePopup.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

struct OpenSettings : testing::ScreenWorld {
  OpenSettings() { LogIn<model::UserModel>(); }

  SettingsSidePopup& Open() {
    popup = app->Popups().Open<SettingsSidePopup>();
    Frame(1);
    return *popup;
  }
  template <class T>
  T& Part(const char* id) {
    return base::Deref(popup->GetById<T>(id));
  }

  std::shared_ptr<SettingsSidePopup> popup;
};

TEST(SettingsSidePopup, SavesNamesThatTheRulesAllow) {
  OpenSettings world;
  model::UserDataWrapper& user = *model::UserModel::Instance().Data();
  user.userName = "A name that is older than its limit";
  world.Open();
  auto& name = world.Part<ui::TextInput>("nameInput");
  EXPECT_EQ(name.Text(), user.userName);

  const auto save = [&] { world.Part<ui::Button>("saveButton").Dispatch(ui::MouseEvents::Click); };
  save();
  EXPECT_FALSE(world.popup->IsClosing());
  name.SetText("Ščepan Šćepanović the Second");
  EXPECT_EQ(name.Text(), "Ščepan Šćepanović t");
  world.Part<ui::TextInput>("teamNameInput").SetText("Rovers");
  ui::KeyboardEventContext enter;
  enter.keyCode = ui::KeyCode::Return;
  name.Dispatch(ui::KeyboardEvents::Down, enter);
  EXPECT_TRUE(world.popup->IsClosing());
  EXPECT_EQ(user.userName + "/" + user.clubData.name, "Ščepan Šćepanović t/Rovers");
}

TEST(SettingsSidePopup, OffersTurkishSecondAndMarksTheCurrentLanguage) {
  OpenSettings world;
  using content::LanguageInfo;
  content::LocalizationSettings::I().supportedLanguages = {&LanguageInfo::English, &LanguageInfo::Italian,
                                                           &LanguageInfo::Turkish};
  world.Open();
  auto& languages = world.Part<ui::ListControl>("languagesList");
  const auto language = [&](int index) {
    return dynamic_cast<LanguageListItem&>(base::Deref(languages.GetListItem(index))).Language().name;
  };
  ASSERT_EQ(languages.ItemCount(), 3);
  EXPECT_EQ(language(1), LanguageInfo::Turkish.name);
  EXPECT_EQ(language(languages.SelectedIndex()), LanguageInfo::English.name);
}

}  // namespace
}  // namespace screens
