/*
 * Runs the start menu, from which matches, replays and tests are opened. Most buttons end in the
 * same path: CreateMatchData resets the traits from the teams' ratings and makes the match, the
 * caller adds the highlight data, and Open hands a model of it to a new screen. The teams, the
 * simulation settings and the active replay are shared objects that outlive this screen. So the
 * active replay has to be set or cleared before each match, and the teams have to be filled before
 * a rating is read.
 */
#include "screens/start/VeskHomeScreen.h"

#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "match/clash/CardClashDataMocker.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "match/data/ReplayHistory.h"
#include "match/matchtests/PassingTest.h"
#include "match/scenarios/MatchDirector.h"
#include "match/settings/SimulationSettings.h"
#include "model/languages/LanguageModel.h"
#include "model/traits/TraitsModel.h"
#include "platform/Services.h"
#include "screens/app/TellmarApp.h"
#include "screens/match/FullMatchScreen.h"
#include "screens/match/MatchTestScreen.h"
#include "screens/start/PrepareTraitsPopup.h"
#include "screens/usertests/VeskUserTestScreen.h"

namespace screens {
namespace {

using match::GoalkeeperDefendingMode;
using match::MatchDataHelper;
using match::MatchDirector;
using match::MatchType;
using match::ReplayHistory;
using match::SimulationSettings;
using match::VodaRarezedaSettings;

// The preference that OnSelectedScenario writes and SetScenarioDropDown reads.
constexpr const char* SelectedScenario = "Login_SelectedAttackingScenario";
constexpr int32_t AverageAiDifficulty = 4;
// The entries of the dropdown, in order. A choice is turned into a mode by its place here, while
// the current mode is shown by its enum number, so the two orders have to agree.
constexpr GoalkeeperDefendingMode GoalkeeperModes[] = {GoalkeeperDefendingMode::JoystickPrediction,
                                                       GoalkeeperDefendingMode::JoystickReaction};

// Reads the ratings at the time of the call, so what was changed in the teams popup counts from
// the next match on.
void SetDefaultTraits() {
  const auto& teams = VodaRarezedaSettings::I();
  model::TraitsModel::Instance().SetDefaultValues(teams.homeTeam.Ovr(), teams.awayTeam.Ovr());
}

// Gives the setting itself and not a copy: an assignment to the result changes it for the matches
// that follow.
GoalkeeperDefendingMode& GoalkeeperMode() { return SimulationSettings::I().goalkeeperSettings.goalkeeperDefendingMode; }

}  // namespace

void VeskHomeScreen::Describe(base::Description<VeskHomeScreen>& type) {
  using Self = VeskHomeScreen;
  type.Name("VeskHomeScreen").Base<UiScreen>();
  ui::SkinParts<&Self::serbianButton, &Self::englishButton, &Self::attackOnlyButton, &Self::defenseOnlyButton,
                &Self::fullMatchButton, &Self::replayButton, &Self::playAttackButton, &Self::playDefenseButton,
                &Self::scenarioDropDown, &Self::goalkeeperDropDown, &Self::singlePassAndShootCheckbox,
                &Self::setTeamsButton, &Self::passingTestButton, &Self::userTestButton>(type);
}

void VeskHomeScreen::OnStartInRuntime() {
  UiScreen::OnStartInRuntime();
  SafeSubscribe(attackOnlyButton->Click(), [this] { PlaySession(true); });
  SafeSubscribe(defenseOnlyButton->Click(), [this] { PlaySession(false); });
  SafeSubscribe(fullMatchButton->Click(), {this, &VeskHomeScreen::FullMatchPlay});
  SafeSubscribe(replayButton->Click(), {this, &VeskHomeScreen::ReplayClick});
  SafeSubscribe(passingTestButton->Click(), {this, &VeskHomeScreen::PassingTestPlay});
  SafeSubscribe(playAttackButton->Click(), [this] { PlaySelectedScenario(true); });
  SafeSubscribe(playDefenseButton->Click(), [this] { PlaySelectedScenario(false); });
  SafeSubscribe(setTeamsButton->Click(), [this] { App()->Popups().Open<PrepareTraitsPopup>(); });
  SafeSubscribe(userTestButton->Click(), {this, &VeskHomeScreen::OnUserTestButtonClick});
  SafeSubscribe(serbianButton->Click(), [this] { ChangeLanguage(content::LanguageInfo::Serbian); });
  SafeSubscribe(englishButton->Click(), [this] { ChangeLanguage(content::LanguageInfo::English); });
  SafeSubscribe(scenarioDropDown->SelectionChanged(), {this, &VeskHomeScreen::OnSelectedScenario});
  SafeSubscribe(goalkeeperDropDown->SelectionChanged(), {this, &VeskHomeScreen::OnSelectedGoalkeeperDefendingType});
  // The setting may have been changed earlier in the run, so the box starts from it and not from
  // its own default.
  singlePassAndShootCheckbox->SetCheckedSilently(SimulationSettings::I().enableSinglePassAndShootMode);
  SafeSubscribe(singlePassAndShootCheckbox->CheckedChanged(), [this] {
    SimulationSettings::I().enableSinglePassAndShootMode = singlePassAndShootCheckbox->Checked();
  });
  SimulationSettings::I().enableDebugButtons = true;  // whoever plays from here may leave a match at any time
  SetScenarioDropDown();
  SetGoalkeeperDropDown();
  SetTeams();
}

void VeskHomeScreen::SetScenarioDropDown() {
  MatchDirector::Names names = MatchDirector::TestingDefenseScenarios();
  for (std::string& name : MatchDirector::AllGeneratedScenarios()) names.push_back(std::move(name));
  // The choice is stored by name, so it still holds when the list is reordered. With nothing
  // stored Easy_0 is looked for, and a name that is no longer listed falls back to the first
  // entry.
  const auto wanted = std::ranges::find(names, platform::Preferences().GetText(SelectedScenario, "Easy_0"));
  // In this order it isn't taken for the user's choice.
  scenarioDropDown->SetSelectedIndex(wanted == names.end() ? 0 : int(wanted - names.begin()));
  scenarioDropDown->SetDataProvider(ui::MakeDataList(names));
}

void VeskHomeScreen::SetGoalkeeperDropDown() {
  std::vector<std::string> names;
  for (const GoalkeeperDefendingMode mode : GoalkeeperModes) names.emplace_back(base::ToText(mode));
  // The index goes before the data here too, as with the scenarios, so that filling the list
  // doesn't count as a choice.
  goalkeeperDropDown->SetSelectedIndex(int(GoalkeeperMode()));
  goalkeeperDropDown->SetDataProvider(ui::MakeDataList(names));
}

void VeskHomeScreen::SetTeams() {
  auto& teams = VodaRarezedaSettings::I();
  // Two filled teams are kept, and with them the changes made in the teams popup. If either is
  // empty both are drawn anew.
  if (!teams.homeTeam.players.empty() && !teams.awayTeam.players.empty()) return;
  teams.homeTeam = match::CardClashDataMocker::GetRandomTeamData(true);
  teams.awayTeam = match::CardClashDataMocker::GetRandomTeamData(false);
}

// --- Matches ---------------------------------------------------------------------------------------------------------

void VeskHomeScreen::PlaySession(bool isUserAttacking) {
  Play({.matchType = MatchType::PlaySession, .isUserAttacking = isUserAttacking});
}

// The match type is the same as for a single session. What makes it a full match is the second
// argument, which has Open choose FullMatchScreen.
void VeskHomeScreen::FullMatchPlay() { Play({.matchType = MatchType::PlaySession}, true); }

void VeskHomeScreen::PlaySelectedScenario(bool isUserAttacking) {
  const base::Value selected = scenarioDropDown->SelectedData();
  // An empty list has no selected data, and there would be no name to play.
  if (!selected) return core::ToastManager::Show("There is no scenario");
  Play({.matchType = MatchType::Practice,
        .isUserAttacking = isUserAttacking,
        .scenarioName = selected.As<std::string>(),
        .shouldRepeatScenarios = true});
}

void VeskHomeScreen::Play(const MatchDataHelper::LocalMatch& match, bool withClash) {
  // A replay watched earlier would otherwise still be the active one while a new match is played.
  ReplayHistory::I().activeReplay = nullptr;
  const auto matchData = CreateMatchData(match.matchType);
  // One call makes both parts, and they are stored in the match together before it is opened.
  std::tie(matchData->highlightData, matchData->tutorialState) = MatchDataHelper::CreateHighlightData(match);
  Open(matchData, withClash);
}

void VeskHomeScreen::ReplayClick() {
  ReplayHistory& replays = ReplayHistory::I();
  // Comes before the check, so that a match just played can be found in the history even if
  // nothing was stored there until now.
  ReplayHistory::SaveLastReplaysToHistory(1);
  if (replays.history.empty()) return core::ToastManager::Show("No replay is stored");
  // The last entry of the history is played, through a new object and not the entry itself. This
  // path doesn't go through Play, which would clear the active replay again.
  replays.activeReplay = std::make_shared<match::ReplayData>(replays.history.back());
  const auto matchData = CreateMatchData(MatchType::PlaySession);
  replays.activeReplay->PrepareMatch(*matchData);
  // Set after PrepareMatch, so that this highlight data is what the match opens with.
  matchData->highlightData = MatchDirector::CreateHighlightDataForReplay(
      *replays.activeReplay, MatchDataHelper::HomeFormation, MatchDataHelper::AwayFormation);
  Open(matchData);
}

void VeskHomeScreen::PassingTestPlay() {
  // This path makes no match data, and so misses the traits that CreateMatchData sets. Traits that
  // are already there are left as they are.
  if (model::TraitsModel::Instance().movementStats.empty()) SetDefaultTraits();  // no match was set up in this run
  const auto& movements = match::MovementTests::I().tests;
  // Copies the movement tests, since the list is added to and then given away. They come first,
  // and the passing tests of each generator follow.
  MatchTestScreen::Tests tests(movements.begin(), movements.end());
  for (const auto& [name, generator] : match::PassingTests::I().generators)
    for (auto& test : generator.GenerateTests()) tests.push_back(std::move(test));
  base::Deref(App()->OpenScene<MatchTestScreen>(true)).Initialize(std::move(tests));
}

std::shared_ptr<match::MatchData> VeskHomeScreen::CreateMatchData(MatchType matchType) {
  // Runs for each match, so traits left over from the one before are replaced by those that follow
  // from the teams.
  SetDefaultTraits();
  return MatchDataHelper::CreateDummyMatchData(matchType, {}, AverageAiDifficulty, false);
}

void VeskHomeScreen::Open(std::shared_ptr<match::MatchData> matchData, bool withClash) {
  const base::Type& type = withClash ? base::TypeOf<FullMatchScreen>() : base::TypeOf<VeskMatchScreen>();
  // The type is chosen at run time, so the scene comes back as a more general one. Both candidates
  // have to derive from VeskMatchScreen, or the cast gives null and there is nothing to
  // initialize.
  auto* screen = dynamic_cast<VeskMatchScreen*>(base::Deref(TellmarApp::Instance()).OpenScene(type, true));
  base::Deref(screen).Initialize(std::make_shared<match::MatchModel>(std::move(matchData)));
}

// --- Switches --------------------------------------------------------------------------------------------------------

void VeskHomeScreen::OnSelectedScenario() {
  // Without a selection the stored name stays, to be looked for the next time.
  if (const base::Value selected = scenarioDropDown->SelectedData())
    platform::Preferences().SetText(SelectedScenario, selected.As<std::string>());
}

void VeskHomeScreen::OnSelectedGoalkeeperDefendingType() {
  // Turns the place in the list back into a mode and writes it through the reference into the
  // shared settings.
  GoalkeeperMode() = base::At(GoalkeeperModes, goalkeeperDropDown->SelectedIndex());
}

// From then on matches lead there, until the game starts anew.
void VeskHomeScreen::OnUserTestButtonClick() {
  // Set before the scene is opened, so that the new screen already finds it.
  SimulationSettings::I().isUserTestVersion = true;
  App()->OpenScene<VeskUserTestScreen>();
}

void VeskHomeScreen::ChangeLanguage(const content::LanguageInfo& language) {
  const content::IVocabulary* current = content::QvLocalization::CurrentLanguage();
  // Languages are compared by address, which works as long as each has one shared LanguageInfo
  // object. The current language chosen again does nothing; with none loaded yet the change goes
  // ahead.
  if (current && current->LanguageInfo() == &language) return;
  // The app has to listen before the change is made, or it could miss the event.
  App()->StartListeningForLanguageChangeEvent();
  model::LanguageModel::Instance().ChangeLanguage(language);
}

}  // namespace screens
