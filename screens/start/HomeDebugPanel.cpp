/*
 * Drives a panel of shortcuts for developers, which change the user's progress on the server or in
 * the models. Most buttons come from the Commands table, which ties a button's id to a plain
 * function; the rest are wired in OnStartInRuntime because they need the panel's own controls.
 * Requests to the server end in a callback that updates the models, and the screens follow from
 * there. Those callbacks don't refer to the panel, so an answer may arrive after it has gone.
 */
#include "screens/start/HomeDebugPanel.h"

#include <charconv>

#include "base/Checked.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/Training.h"
#include "communication/settings/VersionSettings.h"
#include "content/text/LanguageInfo.h"
#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "core/QvLog.h"
#include "core/commands/Commands.h"
#include "core/storage/PlayerPrefVariables.h"
#include "match/flow/MatchStarter.h"
#include "match/settings/SimulationSettings.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/user/UserIds.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/frame/FrameTime.h"
#include "screens/profile/SettingsSidePopup.h"
#include "screens/start/ConsolePopup.h"
#include "services/quality/QualityController.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"
#include "wire/messages/Login.h"
#include "wire/messages/MatchRequests.h"

namespace screens {
namespace {

using Communication::FinishMatchResultType;
namespace Handlers = communication::Handlers;
using Communication::NewFeatureType;
using match::MatchModel;
using match::SimulationSettings;
using model::ChampionsLeagueModel;
using model::CupModel;
using model::LeagueModel;

constexpr int32_t LowestOvr = 50;
constexpr float OvrRange = 80;
constexpr int FastFrames = 60;

void TellFailure() { core::ToastManager::Show("The server didn't answer"); }

// Asks the server to change something, and the model then for what has become of it. No content comes back.
void Ask(const communication::HandlerDefinition<Communication::EmptyMessage, Communication::EmptyMessage>& definition,
         void (*refresh)()) {
  // The reply isn't looked at: whenever the callback runs, refresh runs. As refresh is a plain
  // function pointer, it can't hold on to the panel.
  definition.Send({}, [refresh](const auto&) { refresh(); });
}

void TellOfSeasonDay() {
  core::QvLog::Error("SEASON DAY PROCESSED!", "UI");
  core::ToastManager::Show("SEASON DAY PROCESSED!");
}

void GetLeague() { LeagueModel::Instance().GetLeague(); }
void GetCup() { CupModel::Instance().GetCup(); }
void GetChampionsLeague() { ChampionsLeagueModel::Instance().GetChampionsLeague(); }

// Once, when the user model hears of a new feature. The panel may be gone by then.
void GetOpenedLeague() {
  model::UserModel& user = model::UserModel::Instance();
  // Takes itself off before anything else, so one subscription leads to one look, whether or not
  // the league is open by then.
  user.ModelUpdated -= &GetOpenedLeague;
  if (user.IsFeatureUnlocked(NewFeatureType::LeagueFeature)) GetLeague();
}

void UnlockLeague() {
  // Subscribed before the unlock is asked for, so that an update caused by it isn't missed.
  model::UserModel::Instance().ModelUpdated += &GetOpenedLeague;
  model::TrophyRoadModel::UnlockNewFeature(NewFeatureType::LeagueFeature);
}

void AddFans() {
  // The added fans may open the league too, so the next update of the user model is checked in the
  // same way.
  model::UserModel::Instance().ModelUpdated += &GetOpenedLeague;
  model::TrophyRoadModel::AddFans(20'000);
}

void UnlockAuctions() {
  // Nothing is sent if the feature is open already.
  if (!model::UserModel::Instance().IsFeatureUnlocked(NewFeatureType::TransferCenterFeature))
    model::TrophyRoadModel::UnlockNewFeature(NewFeatureType::TransferCenterFeature);
}

// An empty answer counts as a failure and is told in a toast; the training model then keeps what
// it has.
void GetTxpCards() {
  Handlers::GetTxpCards.Send(
      {}, [](const auto& cards) { cards ? model::TrainingModel::Instance().UpdateData(*cards) : TellFailure(); });
}

// Builds the request for the user's next Champions League match from the downloaded league, and
// starts it. It stops with a toast if there is no league data or no match left.
void ForceStartChampionsLeagueMatch() {
  const auto league = ChampionsLeagueModel::Instance().CLData();
  if (!league)
    return core::ToastManager::Show("ChampionsLeague is not opened and downloaded - open it first and then click this");
  MatchModel::MatchRequest request = {.matchType = match::MatchType::ChampionsLeague};
  auto next = league->nextMatch;
  // In the knockout phase the next match is taken from the user's own tie, if he has one, in place
  // of the league's next match.
  if (league->IsKnockoutPhase() && league->myTieInCurrentRound) {
    const auto& tie = *league->myTieInCurrentRound;
    next = tie.NextMatchToPlay();
    // When the first leg isn't the one to play, it goes along as the previous match, for the
    // second leg to refer to.
    if (next != tie.firstLeg) request.previousMatch = tie.firstLeg;
    request.isFinalRound = tie.isFinalRound;
    request.isKnockoutMatch = true;
  }
  // Both sources can come up empty, so the check stands after them and before next is used.
  if (!next) return core::ToastManager::Show("There is no match left");
  request.matchId = next->matchId;
  // Without a current division the level is 0.
  request.matchLevel = league->currentDivision ? league->currentDivision->divisionId : 0;
  // The user plays at home if the home participant's id is his own.
  request.isUserHome = model::UserIdOf(*next->homeParticipant) == model::UserModel::Instance().Data()->userId;
  match::MatchStarter::StartMatch(request);
}

// A stadium match that is won 4-0 without being played. One at a time, however many panels there are.
class ExpressMatch {
 public:
  // Start, Finish and End run one after the other, each as the callback of the request before. End
  // is reached on success and on failure alike, and gives the way free for the next match.
  static void Start() {
    // Reads the flag and sets it in one step: the first click gets false and goes on, a second one
    // during the match gets true and stops.
    if (std::exchange(isInProgress, true)) return;
    Handlers::StartStadiumMatch.Send({}, &ExpressMatch::Finish);
    // Finish reports the players and the formation of the squad model, so a lineup held apart for
    // a single match is given up here.
    model::SquadModel::Instance().ClearSquadNotReadyMode();
  }

 private:
  static void Finish(const std::shared_ptr<Communication::StartStadiumMatchResponse>& started) {
    // Goes through End and not just back, because the flag would otherwise stay set and block
    // later clicks.
    if (!started) return End(nullptr);
    const auto& stadium = model::TrophyRoadModel::Instance().CurrentArenaMilestone();
    const auto& squad = model::SquadModel::Instance();
    // The score of 4-0 is fixed here. The stadium's level comes from the current arena milestone,
    // or is 1 if there is none.
    Handlers::FinishMatch.Send(
        {.matchId = started->matchId,
         .matchResultType = FinishMatchResultType::Won,
         .stadiumLevel = stadium && stadium->Stadium() ? stadium->Stadium()->level : 1,
         .matchType = match::MatchType::Stadium,
         .matchResult = Communication::New<Communication::MatchResult>({.goalsHome = 4, .goalsAway = 0}),
         .playersWhoPlayedIds = squad.OnlySeniorPlayerIds(),
         .squadFormation = squad.Formation()},
        &ExpressMatch::End);
  }

  static void End(const std::shared_ptr<Communication::FinishStadiumMatchResponse>& response) {
    // Cleared before the response is checked, so that a failed match can be tried again.
    isInProgress = false;
    if (!response) return TellFailure();
    model::WalletModel::Instance().UpdateWallet(response->wallet);
    // The squad and the training data are optional in the response, and what is left out stays as
    // it was in its model. The wallet and the trophy road are updated with each response.
    if (response->squadData) model::SquadModel::Instance().UpdateData(*response->squadData);
    if (response->trainingData) model::TrainingModel::Instance().UpdateData(*response->trainingData);
    model::TrophyRoadModel::Instance().UpdateTrophyRoadProgress(response->trophyRoadProgress);
  }

  static inline bool isInProgress = false;
};

// Buttons by their ids, and what they do.
struct ButtonCommand {
  // Must be the id of a button in the panel's skin, as the panel dereferences what it finds for
  // it.
  const char* id;
  // A plain function pointer, so a lambda in the table can't capture anything, and a command
  // doesn't depend on the panel that started it.
  void (*run)();
};

template <class Popup>
void Open() {
  base::Deref(ui::Application::CurrentApp()).Popups().Open<Popup>();
}

// Calls a command of the models.
void Run(const char* command) {
  // A command that fails is told in a toast, so its base::Exception doesn't leave the click
  // handler.
  try {
    core::ExecuteCommand(command);
  } catch (const base::Exception& error) {
    core::ToastManager::Show(error.Message());
  }
}

// A new button needs an entry here and a button with the same id in the skin, but no member in the
// panel. The crash button throws directly and not through Run, since Run would turn the exception
// into a toast.
constexpr ButtonCommand Commands[] = {
    {"clearDataButton", [] { Run("UserStateModel.ClearData"); }},
    {"consoleButton", &Open<ConsolePopup>},
    {"settingsButton", &Open<SettingsSidePopup>},
    {"unlockLeagueBtn", &UnlockLeague},
    {"finishLeagueRound", [] { Ask(Handlers::FinishLeagueRound, &GetLeague); }},
    {"unlockCupBtn", [] { Ask(Handlers::CreateCup, &GetCup); }},
    {"finishCupRound", [] { Ask(Handlers::FinishCupRound, &GetCup); }},
    {"unlockCLBtn", [] { Ask(Handlers::CreateChampionsLeague, &GetChampionsLeague); }},
    {"finishCLRoundBtn", [] { Ask(Handlers::FinishChampionsLeagueRound, &GetChampionsLeague); }},
    {"forceStartCHLMatch", &ForceStartChampionsLeagueMatch},
    {"unlockAuctionButton", &UnlockAuctions},
    {"processSeasonDayBtn", [] { Ask(Handlers::ProcessSeasonDay, &TellOfSeasonDay); }},
    {"addTokensBtn", [] { Run("WalletModel.AddCurrency Hard 10000"); }},
    {"addMoneyBtn", [] { Run("WalletModel.AddCurrency Soft 100000"); }},
    {"addGoalsButton", [] { Run("WalletModel.AddCurrency Goals 4"); }},
    {"addFansButton", &AddFans},
    {"forceCrashButton", [] { throw base::Exception("force crash - test exception, please ignore"); }},
    {"reduceStamina", [] { Run("SquadModel.LowerStaminaForWholeSquad"); }},
    {"lowerContracts", [] { Run("SquadModel.LowerContractMatchesForRandomPlayer"); }},
    {"clearQuestProgressButton", [] { Run("QuestsModel.ClearUserProgress"); }},
    {"unlockFreePack", [] { Run("PackModel.UnlockFreePack"); }},
    {"unlockGoalsPack", [] { Run("PackModel.UnlockGoalsPack"); }},
    {"getTxpCardsButton", &GetTxpCards},
    {"expressMatch", &ExpressMatch::Start},
};

}  // namespace

void HomeDebugPanel::Describe(base::Description<HomeDebugPanel>& type) {
  using Self = HomeDebugPanel;
  // HideBottomButtons is described as a field, so it can be set from outside the code; it is read
  // once, at start.
  type.Name("HomeDebugPanel").Base<Control>().Field<&Self::HideBottomButtons>("HideBottomButtons");
  ui::SkinParts<&Self::clearDataButton, &Self::settingsButton, &Self::randomizeClassesButton,
                &Self::changeSquadOvrButton, &Self::localizationVersionChange, &Self::ovrSlider, &Self::ovrLabel,
                &Self::fastMatchType, &Self::fpsCheckBox, &Self::localizationVersionInput>(type);
}

void HomeDebugPanel::OnStartInRuntime() {
  Control::OnStartInRuntime();
  for (const ButtonCommand& command : Commands)
    SafeSubscribe(base::Deref(GetById<ui::Button>(command.id)).Click(), command.run);
  randomizeClassesButton->SetEnabled(false);  // players have no classes
  // These two are members as well as entries in Commands: the table handles their clicks, the
  // members let them be hidden.
  for (const auto& button : {clearDataButton, settingsButton}) button->SetVisibleAndIncludeInLayout(!HideBottomButtons);

  SetFastMatchTypes();
  // The box stands for 60 frames against 30, so any other target rate shows as unchecked. It is
  // set silently, because showing the present rate isn't a choice by the user.
  fpsCheckBox->SetCheckedSilently(platform::Time().TargetFrameRate() == FastFrames);
  SafeSubscribe(fpsCheckBox->CheckedChanged(), [this] {
    services::QualityController::I().ChangeSetting("TargetFps", fpsCheckBox->Checked() ? "60" : "30");
  });

  localizationVersionInput->SetText(std::to_string(communication::VersionSettings::I().Localization()));
  SafeSubscribe(localizationVersionChange->Click(), {this, &HomeDebugPanel::OnLocaleVersionChange});
  SafeSubscribe(changeSquadOvrButton->Click(), {this, &HomeDebugPanel::OnChangeSquadOvrClicked});
  // The label follows the slider, but nothing is sent until the button is clicked.
  ovrSlider->OnProgressChanged += [this] { ovrLabel->SetText(std::to_string(ChosenOvr())); };
  // The label starts at 50, the value for a slider at 0, and changes with the slider's first move.
  ovrLabel->SetText(std::to_string(LowestOvr));
}

void HomeDebugPanel::SetFastMatchTypes() {
  std::vector<std::string> names;
  for (const auto& entry : EnumNames(match::FastMatchEndResultType())) names.emplace_back(entry.name);
  fastMatchType->SetDataProvider(ui::MakeDataList(names));
  // The present setting is selected before the subscription below, so that showing it doesn't
  // write it back. Index and enum value are taken as equal, which needs values from 0 without
  // gaps, in the order of the names.
  fastMatchType->SetSelectedIndex(int(SimulationSettings::I().fastMatchEndResult));
  SafeSubscribe(fastMatchType->SelectionChanged(), [this] {
    SimulationSettings::I().fastMatchEndResult = match::FastMatchEndResultType(fastMatchType->SelectedIndex());
  });
}

// Maps the slider's progress to a rating and cuts off the fraction: 0 gives 50, 0.5 gives 90 and 1
// gives 130, while 0.33 gives 76.4 and so 76.
int32_t HomeDebugPanel::ChosenOvr() const { return int32_t(LowestOvr + ovrSlider->Progress() * OvrRange); }

void HomeDebugPanel::OnChangeSquadOvrClicked() {
  // The rating is read at the click. The answer carries the changed squad, which goes into the
  // model; an empty answer is told as a failure.
  Handlers::SetOvrForLineup.Send({.ovr = ChosenOvr()}, [](const auto& squad) {
    squad ? model::SquadModel::Instance().UpdateData(*squad) : TellFailure();
  });
}

void HomeDebugPanel::OnLocaleVersionChange() {
  const std::string& text = localizationVersionInput->Text();
  int32_t version = 0;
  // The whole text has to be a number. "12a" stops before the letter and is refused, and so are an
  // empty text, a leading space and a number too large for 32 bits. "-5" passes, as the sign isn't
  // checked.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), version);
  if (error != std::errc() || end != text.data() + text.size())
    return core::ToastManager::Show("The version is a whole number");

  // The version is stored in the preferences and also set in the running settings, before the
  // update below is asked for.
  core::PlayerPrefVariables::GetInt("LastLocalizationVersion").SetValue(version);
  communication::VersionSettings::I().SetLocalization(version);
  const content::IVocabulary* current = content::QvLocalization::CurrentLanguage();
  // The default language counts as none, and American English is then fetched in its place.
  const bool hasLanguage = current && current->LanguageInfo() != &content::LanguageInfo::Default;
  // Comes before the update, so that a language change caused by it is heard.
  App()->StartListeningForLanguageChangeEvent();
  content::QvLocalization::UpdateLocalizationsFromWeb(
      hasLanguage ? *current->LanguageInfo() : content::LanguageInfo::AmericanEnglish, std::nullopt);
}

}  // namespace screens
