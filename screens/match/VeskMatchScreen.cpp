#include "screens/match/VeskMatchScreen.h"

#include "base/Rounding.h"
#include "core/HostraProxy.h"
#include "core/QvLog.h"
#include "match/data/MatchEvents.h"
#include "match/data/ReplayHistory.h"
#include "match/events/EventBus.h"
#include "match/flow/MatchAnalyticsForwarder.h"
#include "match/highlight/HighlightFlowGraph.h"
#include "match/highlight/ReplayPlayer.h"
#include "match/scene/CameraHolder.h"
#include "match/scene/MatchScene.h"
#include "match/scene/SoundManager.h"
#include "match/settings/SimulationSettings.h"
#include "match/usertests/UserTestTracking.h"
#include "platform/Services.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "screens/app/TellmarApp.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/match/IntentFeedbackManager.h"
#include "screens/match/MatchToastMessage.h"
#include "screens/match/MatchUiController.h"
#include "screens/match/UserInputManager.h"
#include "screens/popups/NotificationPopup.h"
#include "screens/start/VeskHomeScreen.h"
#include "screens/tutorials/TutorialDirector.h"
#include "screens/usertests/VeskUserTestScreen.h"
#include "services/device/PlatformInfo.h"

namespace screens {

using match::EventBus;
using match::HighlightState;
using match::MatchSceneReferences;
using match::ReplayHistory;

void VeskMatchScreen::Describe(base::Description<VeskMatchScreen>& type) {
  using Self = VeskMatchScreen;
  type.Name("VeskMatchScreen").Base<UiScreen>();
  ui::SkinParts<&Self::uiController, &Self::inputManager, &Self::intentFeedbackManager, &Self::toast,
                &Self::scenarioName, &Self::replayInputButton, &Self::btnGroup, &Self::btnExit, &Self::debugButton>(
      type);
}

void VeskMatchScreen::OnConstructed() {
  UiScreen::OnConstructed();
  SafeSubscribe(replayInputButton->Click(), {this, &VeskMatchScreen::OnReplayInputClick});
  SafeSubscribe(scenarioName->Click(), {this, &VeskMatchScreen::OnScenarioNameClicked});
  SafeSubscribe(btnExit->Click(), {this, &VeskMatchScreen::LeaveMatch});
  SafeSubscribe(debugButton->Click(), {this, &VeskMatchScreen::OnDebugButtonClicked});
  const bool isForDevelopers =
      !services::PlatformInfo::I().IsProduction() && match::SimulationSettings::I().enableDebugButtons;
  for (ui::Control* control : {static_cast<ui::Control*>(btnGroup.get()), static_cast<ui::Control*>(debugButton.get()),
                               static_cast<ui::Control*>(scenarioName.get())})
    control->SetVisibleAndIncludeInLayout(isForDevelopers);
}

void VeskMatchScreen::OnDestroy() {
  UiScreen::OnDestroy();
  DisposeAll();
  focusWait.reset();
}

void VeskMatchScreen::Initialize(std::shared_ptr<match::MatchModel> model) {
  matchModel = std::move(model);
  focusWait.emplace();
  match::MatchEvents::Initialize();
  if (matchModel->Data()->id != match::MatchData::LocalId)
    analytics = std::make_shared<match::MatchAnalyticsForwarder>(matchModel->Data());
  EventBus& bus = EventBus::I();
  bus.OnFreezeTimeStart += {this, &VeskMatchScreen::OnFreezeStart};
  bus.OnFreezeTimeEnd += base::Callback<void()>(this, &VeskMatchScreen::OnFreezeEnd);
  bus.OnCommandStarted += {this, &VeskMatchScreen::OnCommandStarted};
  bus.OnCommandFinished += {this, &VeskMatchScreen::OnCommandFinished};

  platform::Scenes().Register(ScenePath, [data = matchModel->Data()] { match::BuildMatchScene(data); });
  const auto scene = ui::Create<ui::Scene3D>();
  scene->SetSource(ScenePath);
  scene->SetEnabled(false);
  scene->SetClickable(false);
  SafeSubscribe(*scene, scene->SceneLoaded, {this, &VeskMatchScreen::OnSceneLoaded});
  AddChild(scene);
}

void VeskMatchScreen::OnSceneLoaded() {
  if (!MatchSceneReferences::Instance()) return LeaveMatch();  // it couldn't be built, as has been reported
  if (platform::Scene* scene = platform::Scenes().FindScene(ScenePath)) platform::Scenes().SetActive(*scene);
  matchFrameRoutine = core::HostraProxy::StartFrameRoutine(MatchController());
}

// --- The match -------------------------------------------------------------------------------------------------------

base::Routine VeskMatchScreen::MatchController() {
  InitializeAll();
  co_await MatchIntro();
  if (tutorial) co_await tutorial->BeforeMatch();
  while (const HighlightRef highlight = NextHighlight()) {
    co_await HighlightIntro(highlight);
    if (tutorial) co_await tutorial->BeforeHighlight(*highlight);
    co_await HighlightPlay(highlight);
    co_await HighlightOutro(highlight);
    if (!tutorial || !tutorial->PlaysAgain(*highlight)) FinishHighlight(highlight);
  }
  co_await MatchOutro();
  if (tutorial) co_await tutorial->AfterMatch();
  co_await Farewell();
  ReturnToRootScene();
}

VeskMatchScreen::HighlightRef VeskMatchScreen::NextHighlight() {
  return matchModel->Data()->highlightData.NextHighlight();
}

void VeskMatchScreen::FinishHighlight(const HighlightRef& highlight) {
  highlight->highlightState = HighlightState::Finished;
}

void VeskMatchScreen::InitializeAll() {
  match::CameraHolder::Initialize();
  if (auto& sounds = MatchSceneReferences::Instance()->soundManager) sounds->InitializeAll();
  uiController->InitializeAll(*matchModel->Data());
  inputManager->InitializeAll(*this);
  intentFeedbackManager->InitializeAll(*toast, *uiController, *inputManager);
  if (!TutorialDirector::IsNeededFor(*matchModel->Data())) return;
  tutorial = AddChild<TutorialDirector>();
  tutorial->InitializeAll(*matchModel, *inputManager);
}

base::Routine VeskMatchScreen::MatchIntro() { co_await uiController->FadeOut(false); }

base::Routine VeskMatchScreen::HighlightIntro(const HighlightRef& highlight) {
  highlight->highlightState = HighlightState::Intro;
  if (highlight->isPenalty) co_await uiController->AnnouncePenalty(*highlight, *matchModel->Data());
}

base::Routine VeskMatchScreen::HighlightPlay(const HighlightRef& highlight) {
  constexpr float SecondsToSettle = 0.15f;
  highlight->highlightState = HighlightState::InProgress;
  highlightContext = std::make_shared<match::HighlightContext>(highlight, matchModel->Data());
  highlightContext->Initialize();
  const auto replay = ReplayHistory::I().activeReplay;
  if (replay && replay->IsExact()) highlightContext->Replay(replay);
  if (!replay) ReplayHistory::I().CreateReplayData(*highlight, *matchModel->Data());
  MatchSceneReferences& scene = *MatchSceneReferences::Instance();
  scene.highlightFlowGraph = std::make_shared<match::HighlightFlowGraph>();
  scene.highlightFlowGraph->Initialize(*highlightContext);
  co_await platform::Seconds(SecondsToSettle);

  highlightContext->StartHighlight();
  scenarioName->SetText(highlight->scenarioId);
  match::MatchEvents::I().OnHighlightStarted({highlight});
  OnHighlightStarted();
  while (highlight->highlightState == HighlightState::InProgress) co_await base::NextFrame();
  const float secondsLeft = float(highlight->duration) - highlightContext->HighlightTimePassed();
  match::MatchEvents::I().OnHighlightEnded({highlight, std::max(base::Truncate(secondsLeft), 0)});
  auto* stadium = platform::Scenes().First<match::Stadium>();
  if (stadium && highlight->highlightOutcome == match::HighlightOutcome::Goal) stadium->OnGoalScored();
  if (!replay) ReplayHistory::I().CurrentReplay().timeOutTick = highlightContext->TimeOutTick();
  inputManager->OnHighlightFinished();
  match::UserTestTracking::TrackHighlightActionEvent(*highlightContext);
}

base::Routine VeskMatchScreen::HighlightOutro(const HighlightRef& highlight) {
  highlight->highlightState = HighlightState::Outro;
  toast->HideMessage();  // the result stands in its place
  match::MatchData& data = *matchModel->Data();
  MatchUiController::UpdateScoreIfNeeded(*highlight, data);
  co_await uiController->PreviousHighlightResultAnimation(*highlight, data, tutorial ? tutorial->StartOfTip() : 1);
  co_await CoverPitch();
  inputManager->OnHighlightOutroEnd();
  intentFeedbackManager->OnHighlightEnded();
  inputManager->OnHighlightEnded();
  MatchSceneReferences::Instance()->highlightFlowGraph = nullptr;
  std::exchange(highlightContext, nullptr)->Dispose();
}

base::Routine VeskMatchScreen::CoverPitch() { co_await uiController->FadeOut(true); }

base::Routine VeskMatchScreen::MatchOutro() { co_await base::NextFrame(); }

base::Routine VeskMatchScreen::Farewell() { co_return; }

void VeskMatchScreen::OnHighlightStarted() {
  if (auto* stadium = platform::Scenes().First<match::Stadium>()) stadium->OnHighlightStart();
  uiController->OnHighlightStarted(*matchModel->Data());
  intentFeedbackManager->OnHighlightStarted();
  inputManager->OnHighlightStarted();
}

// Lessons are read first. And whoever waits for the connection, or reads that it is lost, can't reach the pitch.
bool VeskMatchScreen::IsHeld() const {
  if (tutorial && tutorial->HoldsMatch()) return true;
  return SpinnerControl::IsSpinning() || App()->Popups().TopControl<NotificationPopup>();
}

// What fails in one frame must not end the match.
void VeskMatchScreen::Update(float deltaSeconds) {
  if (!highlightContext || IsHeld()) return;
  const auto context = highlightContext;
  const auto guarded = [](const char* what, const auto& step) {
    try {
      step();
    } catch (...) {
      core::QvLog::FatalError(what, base::Exception::Current(), "Match");
    }
  };
  guarded("The highlight failed", [&] { context->Tick(deltaSeconds); });
  if (context != highlightContext) return;  // it was left
  guarded("The match's display failed", [&] { uiController->Tick(*matchModel->Data()); });
  guarded("The match's input failed", [&] { inputManager->Tick(deltaSeconds); });
  guarded("The match's feedback failed", [&] { intentFeedbackManager->Tick(deltaSeconds); });
  const auto& replay = ReplayHistory::I().activeReplay;
  replayInputButton->SetVisibleAndIncludeInLayout(replay && !replay->IsExact() && context->IsTimeFrozen() &&
                                                  context->NumberOfInputs() < int32_t(replay->inputOrder.size()));
  match::CameraHolder::SetPriority(match::CameraType::Default, 20 + platform::Time().FrameCount() % 2);
}

void VeskMatchScreen::DisposeAll() {
  analytics = nullptr;
  match::CameraHolder::ResetState();
  ForgetUnfinishedReplay();
  ReplayHistory::I().activeReplay = nullptr;
  if (highlightContext) highlightContext->Dispose();
  matchFrameRoutine.Stop();
  EventBus& bus = EventBus::I();
  bus.OnFreezeTimeStart -= {this, &VeskMatchScreen::OnFreezeStart};
  bus.OnFreezeTimeEnd -= base::Callback<void()>(this, &VeskMatchScreen::OnFreezeEnd);
  bus.OnCommandStarted -= {this, &VeskMatchScreen::OnCommandStarted};
  bus.OnCommandFinished -= {this, &VeskMatchScreen::OnCommandFinished};
}

void VeskMatchScreen::ForgetUnfinishedReplay() {
  auto& replays = ReplayHistory::I();
  if (highlightContext && !highlightContext->IsFinished() && !replays.activeReplay && !replays.recentReplays.empty())
    replays.recentReplays.pop_back();
}

void VeskMatchScreen::ReturnToRootScene() {
  constexpr const char* TutorialFlow = "TutorialFlow";
  platform::Preferences().SetInt(TutorialFlow, platform::Preferences().GetInt(TutorialFlow, 0) + 1);
  TellmarApp& app = base::Deref(TellmarApp::Instance());
  app.SceneHolder().DestroyCurrentScene();
  OpenRootScreen();
}

void VeskMatchScreen::OpenRootScreen() {
  if (match::SimulationSettings::I().isUserTestVersion)
    TellmarApp::Instance()->OpenScene<VeskUserTestScreen>();
  else
    TellmarApp::Instance()->OpenScene<VeskHomeScreen>();
}

// --- What happens in it ----------------------------------------------------------------------------------------------

void VeskMatchScreen::SetInputData(match::PlayerId player, const std::shared_ptr<const match::IInputData>& inputData) {
  if (!highlightContext || IsHeld()) return;
  ReplayHistory& replays = ReplayHistory::I();
  if (replays.activeReplay && replays.activeReplay->IsExact()) return;  // which has its own
  if (!replays.activeReplay) replays.AddInputToReplay(*inputData, match::MomentOfInput(*highlightContext, player));
  highlightContext->AddInputData(player, inputData);
  highlightContext->SetUserInput({{{player, inputData}}});
}

void VeskMatchScreen::ShowFeedbackImmediately(std::unique_ptr<match::Feedback> feedback) {
  intentFeedbackManager->ShowFeedbackImmediately(std::move(feedback));
}

void VeskMatchScreen::OnReplayInputClick() {
  if (const auto& replay = ReplayHistory::I().activeReplay)
    SetInputData(highlightContext->VeskDesignatedPlayerId(), replay->GetNextInput(highlightContext->NumberOfInputs()));
}

void VeskMatchScreen::OnFreezeStart() { inputManager->OnFreezeTimeStart(); }

void VeskMatchScreen::OnFreezeEnd() { inputManager->OnFreezeTimeEnd(); }

void VeskMatchScreen::OnCommandStarted(const std::shared_ptr<match::IntentCommand>& command) {
  intentFeedbackManager->OnCommandStarted(command);
  if (const auto& graph = MatchSceneReferences::Instance()->highlightFlowGraph) graph->OnCommandStarted(command);
}

void VeskMatchScreen::OnCommandFinished(const std::shared_ptr<match::IntentCommand>& command) {
  intentFeedbackManager->OnCommandFinished(command);
  if (const auto& graph = MatchSceneReferences::Instance()->highlightFlowGraph) graph->OnCommandFinished(command);
}

void VeskMatchScreen::OnDebugButtonClicked() { platform::Input().SetClipboard(ReplayHistory::GetRecentReplaysJson()); }

void VeskMatchScreen::OnScenarioNameClicked() { platform::Input().SetClipboard(scenarioName->Text()); }

}  // namespace screens
