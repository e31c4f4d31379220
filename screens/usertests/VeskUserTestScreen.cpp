/*
 * Runs the home screen of the play test. At the start it settles the language, fills in everything
 * shown and then connects the buttons. Init is the one place that draws the user and his team, and
 * it runs again after a change of language or a dispatch of RefreshLabels. What has to outlast the
 * screen, such as the name, the language and the matches played, is read from the stored
 * preferences each time and not kept in members.
 */
#include "screens/usertests/VeskUserTestScreen.h"

#include "base/Text.h"
#include "communication/login/LoginModel.h"
#include "communication/settings/UserTestSettings.h"
#include "content/text/LanguageUtil.h"
#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/helpers/StringFormat.h"
#include "match/settings/SimulationSettings.h"
#include "match/usertests/UserTestTracking.h"
#include "match/usertests/UserTestUtil.h"
#include "model/languages/LanguageModel.h"
#include "platform/device/AddressOpener.h"
#include "platform/device/DeviceFacts.h"
#include "screens/start/OptionsPopup.h"
#include "screens/tutorials/TutorialPopup.h"
#include "screens/usertests/OpponentTeam.h"
#include "screens/usertests/UserTestPopups.h"
#include "ui/tree/Application.h"
#include "wire/messages/Packs.h"

namespace screens {

using content::LanguageInfo;
using content::QvLocalization;
using match::UserTestPlayerPrefsKeys;
using match::UserTestTracking;
using match::VeskLanguageUtil;

namespace {

// The settings of the survey. They are another class than match::UserTestSettings, from which Init
// takes the team.
const communication::UserTestSettings& Survey() { return communication::UserTestSettings::I(); }

// The values in braces follow the order of the fields in PlayerListItemData. The nationality comes
// from the team, so all its players get the same one.
PitchControlData GetPitchData(const match::TeamSetting& team) {
  PitchControlData data;
  for (const auto& player : team.players)
    data.players.push_back({int32_t(player->id), player->name, player->Ovr(), player->position, team.nationalityId});
  return data;
}

// Compares addresses, not ids: a copy of a LanguageInfo would not count as the current language.
// Without a current language the answer is false.
bool IsCurrent(const LanguageInfo& language) {
  const content::IVocabulary* current = QvLocalization::CurrentLanguage();
  return current && current->LanguageInfo() == &language;
}

// Goes through the whole tree below the control and gives each label its own key anew, by way of
// another value, so that the text is looked up in the new language. The key is copied first, since
// the label holds another one in between.
void Localize(ui::Control& control) {
  if (auto* label = dynamic_cast<ui::Label*>(&control)) {
    const std::string key = label->Key();
    label->SetKey("");
    label->SetKey(key);
  }
  for (const auto& child : control.Children()) Localize(*child);
}

}  // namespace

void VeskUserTestScreen::Describe(base::Description<VeskUserTestScreen>& type) {
  using Self = VeskUserTestScreen;
  type.Name("VeskUserTestScreen").Base<UiScreen>();
  ui::SkinParts<&Self::teamOvr, &Self::userName, &Self::teamName, &Self::assistantMessage, &Self::teamEmblem,
                &Self::pitch, &Self::bigSurveyGroup, &Self::letsDoItButton, &Self::playButton, &Self::infoButton,
                &Self::languageDropDown>(type);
}

void VeskUserTestScreen::OnStartInRuntime() {
  UiScreen::OnStartInRuntime();
  // Has to come before Init, which looks up its texts in the current language.
  ChooseLanguage();
  Init();
  SafeSubscribe(playButton->Click(), {this, &VeskUserTestScreen::OnPlayButton});
  SafeSubscribe(teamEmblem->Click(), {this, &VeskUserTestScreen::OnEmblemClicked});
  SafeSubscribe(letsDoItButton->Click(), {this, &VeskUserTestScreen::OnLetsDoItButton});
  SafeSubscribe(infoButton->Click(), [this] { App()->Popups().Open<TutorialPopup>(); });
  if (match::SimulationSettings::I().enableDebugButtons)
    SafeSubscribe(teamOvr->Click(), {this, &VeskUserTestScreen::OnTeamOvrClicked});
  SafeSubscribe(RefreshLabels, {this, &VeskUserTestScreen::Init});
  if (!UserTestPlayerPrefsKeys::MyUsername().HasValue()) App()->Popups().Open<WelcomePopup>();
}

void VeskUserTestScreen::OnStartInIsolationMode() {
  UiScreen::OnStartInIsolationMode();
  Init();
}

// --- The language ----------------------------------------------------------------------------------------------------

void VeskUserTestScreen::ChooseLanguage() {
  // Used only as long as the user has no stored language; a stored one wins over that of the
  // device.
  const int32_t usual = VeskLanguageUtil::GetLanguageInfoBySystemLanguage(platform::Device().language).id;
  const LanguageInfo& language =
      content::LanguageUtil::GetLanguageInfoById(UserTestPlayerPrefsKeys::MyLanguage().GetValueOrDefault(usual));
  // Subscribed before the language is changed below, so that this change also reaches the labels.
  SafeSubscribe(QvLocalization::LanguageChanged(), {this, &VeskUserTestScreen::OnLanguageChanged});
  if (!IsCurrent(language)) model::LanguageModel::Instance().ChangeLanguage(language);
  // The indexes match the list that Init builds: the user's language at 0, English at 1.
  languageDropDown->SetSelectedIndex(IsCurrent(LanguageInfo::English) ? 1 : 0);
}

// Also in the popups that are open meanwhile.
void VeskUserTestScreen::OnLanguageChanged() {
  // Localize reaches only what labels show by a key. Init follows for the texts that it composes
  // and sets directly, such as the name of the team.
  Localize(*App());
  Init();
}

// --- What it shows ---------------------------------------------------------------------------------------------------

void VeskUserTestScreen::Init() {
  const match::TeamSetting& team = match::UserTestSettings::I().UserTeam();
  userName->SetText(UserTestPlayerPrefsKeys::MyUsername().GetValueOrDefault("USER"));
  teamName->SetText(QvLocalization::Get("VeskUserTestScreen_" + ("TeamName" + base::ToText(team.teamName))));
  teamOvr->SetText(std::to_string(team.TeamOvr()));
  teamEmblem->SetSource(team.emblem);
  pitch->SetData(GetPitchData(team));
  SetAssistantMessage();
  infoButton->SetVisible(UserTestPlayerPrefsKeys::TutorialPlayed().Value());
  languageDropDown->SetDataProvider(ui::MakeDataList(
      std::vector<std::string>{content::ToUpper(std::string(VeskLanguageUtil::GetLanguageOfUser().name)),
                               content::ToUpper(std::string(LanguageInfo::English.name))}));
}

// Chooses between the assistant's message and the survey. With 3 matches as the threshold, 2
// matches still show the message, 3 show the survey and track it as shown, and 4 show it without
// tracking. Without a name or an address for the survey, the message stays however many matches
// there were.
void VeskUserTestScreen::SetAssistantMessage() {
  auto& name = UserTestPlayerPrefsKeys::MyUsername();
  const int32_t matches = UserTestPlayerPrefsKeys::MatchIndex(), enough = Survey().numberOfMatchesBeforeBigSurvey;
  const bool isSurveyDue = name.HasValue() && matches >= enough && !Survey().surveyURL.empty();
  ShowSurvey(isSurveyDue);
  if (isSurveyDue && matches == enough) UserTestTracking::TrackMainSurveyShown();
  assistantMessage->SetText(name.HasValue()
                                ? QvLocalization::Get("UserTest_HomeScreen_AssistantMessage_2", name.Value())
                                : QvLocalization::Get("UserTest_HomeScreen_AssistantMessage_1"));
}

// The two take the same place, so exactly one is visible. The hidden one is also left out of the
// layout and takes up no room.
void VeskUserTestScreen::ShowSurvey(bool value) {
  bigSurveyGroup->SetVisibleAndIncludeInLayout(value);
  assistantMessage->SetVisibleAndIncludeInLayout(!value);
}

// --- What one can do -------------------------------------------------------------------------------------------------

void VeskUserTestScreen::OnPlayButton() {
  // The flag is stored, so the event for the first press isn't sent again after a restart.
  if (auto& pressed = UserTestPlayerPrefsKeys::PlayButtonPressed(); !pressed.Value()) {
    pressed.SetValue(true);
    UserTestTracking::TrackFunnelEvent(match::FunnelEventType::PlayButtonPressedForTheFirstTime);
  }
  App()->Popups().Open<UserTestChooseOpponentPopup>();
  // Opened after the choice of an opponent, which is therefore already there when the name has
  // been entered.
  if (!UserTestPlayerPrefsKeys::MyUsername().HasValue()) App()->Popups().Open<UserTestNamePopup>();
}

void VeskUserTestScreen::OnLetsDoItButton() {
  UserTestTracking::TrackMainSurveyOpened();
  // The user's id is put into the address, by which an answer can be matched to the user.
  platform::Addresses().OpenWebPage(
      core::Substitute(Survey().surveyURL, communication::LoginModel::Instance().UserId()));
}

// Five taps make the device that of a new user, from the next start on.
void VeskUserTestScreen::OnEmblemClicked() {
  constexpr int32_t ClicksForNewUser = 5;
  // The taps needn't be quick, as nothing but the fifth sets the count back. Taps one to four do
  // nothing else.
  if (++emblemClicks < ClicksForNewUser) return;
  emblemClicks = 0;
  UserTestPlayerPrefsKeys::CreateNewUser();
}

void VeskUserTestScreen::OnTeamOvrClicked() { App()->Popups().Open<OptionsPopup>(); }

}  // namespace screens
