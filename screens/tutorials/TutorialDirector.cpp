/*
 * Leads a user through the introductory matches, with popups around the chances, and with texts,
 * input limits and a pointing hand inside them. The routines for before and after a chance or
 * match wait until their popup is destroyed. Update works frame by frame: it notices when a chance
 * begins or ends, and within it a new input mode or number of inputs. Such a change goes to
 * OnMoment, which clears the last hints and chooses the next. InitializeAll has to come first, as
 * the model it stores is read almost everywhere.
 */
#include "screens/tutorials/TutorialDirector.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "content/text/QvLocalization.h"
#include "core/storage/PlayerPrefVariables.h"
#include "match/flow/MatchModel.h"
#include "match/highlight/HighlightContext.h"
#include "match/input/FingerGestures.h"
#include "match/mechanics/InterceptSystem.h"
#include "model/user/UserIds.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "screens/tutorials/Lessons.h"
#include "screens/tutorials/TutorialDialog.h"
#include "screens/tutorials/TutorialErrorMessage.h"
#include "screens/tutorials/TutorialGoalkeeperPopup.h"
#include "screens/tutorials/TutorialHandController.h"
#include "screens/tutorials/TutorialInfoPopups.h"
#include "screens/tutorials/TutorialIntroOutroPopup.h"
#include "screens/tutorials/TutorialPopupMessage.h"
#include "screens/tutorials/TutorialProgressDialog.h"
#include "screens/tutorials/TutorialQuest.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using content::QvLocalization;
using match::HighlightContextBase;
using match::HighlightOutcome;
using match::IntroType;
using match::MatchEvents;
using match::MatchType;
using match::PlayerId;
using match::Vector3;
using enum Lesson::Gesture;

constexpr int64_t First = 0, Second = 1, Third = 2;
constexpr int32_t MostAttempts = 3;  // nobody is kept by one lesson

// How far a user came in his first match, for the case that he leaves it.
core::PlayerPrefsVariable<int32_t>& ReachedPhase() {
  // The user's id is part of the key, so that users who share a device each keep their own
  // progress.
  return core::PlayerPrefVariables::GetInt("ReachedTutorialPhase_" + std::to_string(model::MyUserId()));
}

bool IsInView(Vector3 place) {
  constexpr float Margin = 0.05f;
  const platform::Camera* camera = platform::Camera::Main();
  if (!camera) return true;
  const Vector3 point = camera->WorldToViewportPoint(place);
  return point.z > 0 && std::min(point.x, point.y) > Margin && std::max(point.x, point.y) < 1 - Margin;
}

// A finger may have turned the view away from it. Then it turns back.
void KeepInView(Vector3 place) {
  constexpr float DegreesPerSecond = 180;
  match::CameraMount* camera = match::CameraHolder::GetCamera(match::CameraType::Passing);
  if (!camera || IsInView(place)) return;
  const float step = DegreesPerSecond * platform::Time().UnscaledDelta();
  // The finger's turn is cancelled first, or it would work against the way back.
  camera->orbit.input = 0;
  // At 60 frames a second the step is 3 degrees, so an orbit of 7 goes to 4, 1 and 0. The clamp
  // takes no more than what is left, so it doesn't swing past zero, from either side.
  camera->orbit.degrees -= std::clamp(camera->orbit.degrees, -step, step);
}

}  // namespace

void TutorialDirector::Describe(base::Description<TutorialDirector>& type) {
  using Self = TutorialDirector;
  type.Name("TutorialDirector").Base<Control>();
  ui::SkinParts<&Self::dialog, &Self::progressDialog, &Self::message, &Self::quest, &Self::errorMessage, &Self::hand>(
      type);
}

bool TutorialDirector::IsNeededFor(const match::MatchData& matchData) {
  // The first stadium matches get a director too, but IsMatch is false for them, so the lessons
  // and popups chosen by match index stay out.
  return matchData.type == MatchType::Tutorial || (matchData.type == MatchType::Stadium && matchData.matchIndex <= 1);
}

bool TutorialDirector::IsMatch(int64_t index) const {
  return model->Data()->type == MatchType::Tutorial && model->Data()->matchIndex == index;
}

void TutorialDirector::InitializeAll(match::MatchModel& matchModel, UserInputManager& inputManager) {
  model = &matchModel;
  input = &inputManager;
  const auto& data = model->Data();
  // In the first match a user who left it early goes on at the phase he had reached.
  if (IsMatch(First)) model->RewindHighlightsToTutorialPhase(match::TutorialPhase(ReachedPhase().Value()));
  dialog->InitializeAll();
  errorMessage->InitializeAll(data);
  hand->InitializeAll(*data);
  if (auto* fingers = match::FingerGestures::Instance())
    fingers->OnFingerDown += base::Callback<void()>(this, &TutorialDirector::GoOn);
}

void TutorialDirector::OnDestroy() {
  // Callbacks are matched by object and method, so this removes the one that InitializeAll added.
  // Left in place, it would call a destroyed director.
  if (auto* fingers = match::FingerGestures::Instance())
    fingers->OnFingerDown -= base::Callback<void()>(this, &TutorialDirector::GoOn);
  // Popups are opened through the application, not as children of this control, so they are closed
  // here by hand.
  for (const std::weak_ptr<ui::Control>& popup : {std::weak_ptr<ui::Control>(lesson), reading})
    if (const auto open = popup.lock()) open->Destroy();
  Control::OnDestroy();
}

// --- Between the chances ---------------------------------------------------------------------------------------------

template <class Popup, class... Args>
base::Routine TutorialDirector::Read(Args... args) {
  const auto popup = App()->Popups().Open<Popup>(args...);
  // HoldsMatch looks at this reference, so the match is held for as long as the routine waits.
  reading = popup;
  while (!popup->IsDestroyed()) co_await base::NextFrame();
}

base::Routine TutorialDirector::BeforeMatch() {
  if (!IsMatch(First)) co_return;
  co_await Read<TutorialIntroOutroPopup>(IntroType::Welcome);
}

base::Routine TutorialDirector::BeforeHighlight(const match::Highlight& highlight) {
  // True also for a user who plays away while the away team attacks, as both sides are then false.
  const bool isAttacking = highlight.isHomeAttacking == model->Data()->isUserHome;
  // The counter stands last in the condition, so it goes up only for the user's own attacks in the
  // second match.
  if (IsMatch(Second) && isAttacking && attacks++ == 0) co_await Read<TutorialIntroOutroPopup>(IntroType::Attacking);
  if (!IsMatch(Second) || isAttacking) co_return;
  // The count before the increment selects the popup: the first three defences have one each,
  // later ones none.
  switch (defences++) {
    case 0: co_await Read<TutorialIntroOutroPopup>(IntroType::Defending); break;
    case 1: co_await Read<TutorialSwitchPlayerPopup>(); break;
    case 2: co_await Read<TutorialTackleChancePopup>(); break;
    default: break;
  }
}

bool TutorialDirector::PlaysAgain(match::Highlight& highlight) {
  auto& state = model->Data()->tutorialState;
  if (state.allPhases.empty()) return false;
  // A goal ends the lesson without counting. Otherwise the first and second failures give 1 and 2
  // and the chance is repeated; the third gives 3, which isn't below the limit, and the match
  // moves on.
  if (highlight.highlightOutcome != HighlightOutcome::Goal && ++attempts < MostAttempts) {
    // The highlight is put back to its unplayed state. Old actions would otherwise be mixed with
    // those of the next attempt.
    highlight.highlightState = match::HighlightState::NotStarted;
    highlight.highlightOutcome = HighlightOutcome::Invalid;
    highlight.highlightActions.clear();
    return true;
  }
  attempts = 0;
  const bool isFinished = highlight.highlightOutcome == HighlightOutcome::Goal;
  // Raised before the phase changes, so that it names the phase just played. After three failures
  // it goes out with isFinished false.
  MatchEvents::I().OnMatchTutorialPhaseEnd({state.CurrentPhase(), highlight.highlightIndex, {}, isFinished});
  if (state.allPhases.size() > 1) model->NextTutorialPhase();  // until its end it is a match of lessons
  // Saved after the step to the next phase, so a user who leaves now resumes with the new lesson
  // and not with the one he has done.
  ReachedPhase().SetValue(int32_t(state.CurrentPhase()));
  return false;
}

base::Routine TutorialDirector::AfterMatch() {
  if (!IsMatch(First)) co_return;
  // Cleared before the popup is awaited, so that leaving while it is open doesn't bring back an
  // old phase.
  ReachedPhase().SetValue(0);
  co_await Read<TutorialIntroOutroPopup>(IntroType::ClaimRewards);
}

// --- In a chance -----------------------------------------------------------------------------------------------------

void TutorialDirector::Begin(const match::Highlight& highlight) {
  isPlaying = true;
  // The last chance's moment is forgotten, so that it isn't compared with the first one of this
  // chance.
  now = {};
  errorMessage->SubscribeToEvents();
  // The first touch is limited from the start, before OnMoment has seen an input mode.
  if (IsMatch(First)) input->SetLimits(LimitsOf(LessonOf(model->Data()->tutorialState.CurrentPhase()), true));
  if (IsMatch(Third) && highlight.isHomeAttacking == model->Data()->isUserHome)
    quest->Show(QvLocalization::Get("Tutorial_ScoreGoal"), TutorialQuest::EventToWaitFor::Goal);
}

void TutorialDirector::End(const match::Highlight& highlight) {
  isPlaying = false;
  CloseLesson();
  hand->Reset();
  if (dialog->Visible()) dialog->Hide();
  input->SetLimits({});
  if (highlight.highlightOutcome == HighlightOutcome::Goal) errorMessage->HideMessage();
  // Without a quest there is nothing left to settle. With one, a goal is reported before the quest
  // is hidden.
  if (quest->AwaitedEvent() == TutorialQuest::EventToWaitFor::None) return;
  if (highlight.highlightOutcome == HighlightOutcome::Goal) quest->OnAction();
  quest->Hide();
}

bool TutorialDirector::HoldsMatch() const {
  const auto open = reading.lock();
  // The routine that waits may still own a popup that is already destroyed, so a successful lock
  // alone doesn't mean that it is open.
  return message->ShouldBlockControls() || (open && !open->IsDestroyed());
}

float TutorialDirector::StartOfTip() const { return errorMessage->Start(); }

void TutorialDirector::Update(float) {
  // The cast gives null for no context as well as for one of another kind, and Update then does
  // nothing.
  const auto* context = dynamic_cast<const match::HighlightContext*>(HighlightContextBase::I());
  if (!model || !context) return;
  progressDialog->Tick(*model->Data());
  errorMessage->Tick();
  hand->Tick();
  // The two are equal in just two cases: playing and finished, which ends the chance, or not
  // playing and not finished, which begins one. After Begin the same frame goes on to its first
  // moment.
  if (context->IsFinished() == isPlaying) isPlaying ? End(context->Highlight()) : Begin(context->Highlight());
  if (!isPlaying) return;
  const Moment moment = {input->InputMode(), context->NumberOfInputs()};
  if (moment != now) OnMoment(moment);
  GuideHand();
  EndShotThatComesBack();
}

void TutorialDirector::OnMoment(const Moment& moment) {
  // Stored first, so that the next frame sees no change and the hints aren't set up again.
  now = moment;
  secondsWaited = 0;
  hand->Reset();
  pointedAt.reset();
  CloseLesson();
  if (moment.mode == UserInputMode::None) return;
  if (IsMatch(First)) return Teach(moment);
  // The exchange comes last, so the flag is spent only when the user really keeps goal, and the
  // popup opens once.
  if (IsMatch(Second) && moment.mode == UserInputMode::Goalkeeping && !std::exchange(hasSaved, true)) TeachSaving();
}

// At the first touch just the lesson's own gesture is allowed: a pass lesson forbids shots and
// runs and has each pass checked by IsGoodPass. After that only passing is forbidden. A lesson
// that takes anything has no limits.
UserInputManager::Limits TutorialDirector::LimitsOf(const Lesson& subject, bool isFirst) {
  if (subject.gesture == Anything) return {};
  if (!isFirst) return {.canPass = false};  // now it asks for a shot
  const bool isShot = subject.gesture == Shoot, isRun = subject.gesture == Lesson::Gesture::Run;
  UserInputManager::Limits limits = {.canShoot = isShot, .canPass = !isShot && !isRun, .canMove = isRun};
  if (limits.canPass) limits.isGoodPass = {this, &TutorialDirector::IsGoodPass};
  return limits;
}

void TutorialDirector::Teach(const Moment& moment) {
  const Lesson& subject = LessonOf(model->Data()->tutorialState.CurrentPhase());
  const bool isShooting = moment.mode == UserInputMode::Shooting;
  const bool isFirst = moment.inputs == 0;
  auto limits = LimitsOf(subject, isFirst);
  // Tells whether this moment is the one the lesson is about. In a pass lesson that is the first
  // touch; later touches fall back on the general texts for shooting or tapping the ball.
  const bool isAboutShot = subject.gesture == Shoot ? isShooting : isFirst && !isShooting;
  const bool isExplained = isAboutShot && subject.popup && ShowLesson(*subject.popup);
  // While the popup explains, the hand stays away; GoOn allows it again once the popup closes.
  limits.showsHand = !isExplained && subject.gesture != Anything;  // there he finds the way to the goal himself
  limits.curvesShot = subject.popup == PopupType::CurvedShooting;
  input->SetLimits(limits);
  instruction = QvLocalization::Get(isAboutShot || subject.gesture == Anything ? subject.textKey
                                    : isShooting                               ? "TutorialLesson_Shoot"
                                                                               : "TutorialLesson_TapBall");
  // The popup and the band aren't shown together. The text is kept in instruction, so that GoOn
  // can show it afterwards.
  if (isExplained)
    dialog->Hide();
  else
    dialog->Show(instruction);
}

// From a wall the ball rolls far. Rather than run after it he tries again.
void TutorialDirector::EndShotThatComesBack() {
  constexpr float Clearly = 1;  // metres
  HighlightContextBase& context = *HighlightContextBase::I();
  const auto& shot = context.ShootContext();
  if (!IsMatch(First) || !shot || !context.IsMyPlayer(shot->playerId)) return;
  const Vector3 goal = context.GetGoalPosition(HighlightContextBase::GetOpponentTeamId());
  // For a shot from 20 metres, a ball 21.5 metres from the goal ends the chance as a miss, while
  // one at 20.8 is still within the tolerance.
  if (Distance(context.BallPosition(), goal) > Distance(shot->kickPosition, goal) + Clearly)
    context.EndHighlight(HighlightOutcome::Miss, 0);
}

// Whoever has read it has all the time that the shot is announced.
void TutorialDirector::TeachSaving() {
  const auto popup = App()->Popups().Open<TutorialGoalkeeperPopup>(QvLocalization::Get("Tutorial_GoalkeeperMessage"),
                                                                   QvLocalization::Get("Tutorial_Okay"));
  reading = popup;
  SafeSubscribe(popup->Closed(), [this] {
    // The user may have left goalkeeping before the popup closed, and then there is no freeze to
    // start again.
    if (now.mode != UserInputMode::Goalkeeping) return;
    input->OnFreezeTimeEnd();
    input->OnFreezeTimeStart();
  });
}

bool TutorialDirector::ShowLesson(PopupType type) {
  // Each kind of lesson is explained once per director, so a repeated chance doesn't open it
  // again. False tells Teach to show the band instead.
  if (std::ranges::count(shownLessons, type)) return false;
  shownLessons.push_back(type);
  // A through ball is aimed at free ground, the other lessons at the player who should get the
  // ball.
  const Vector3 target =
      type == PopupType::ThroughBall ? SpaceAhead() : HighlightContextBase::I()->GetPlayerPosition(Receiver());
  lesson = App()->Popups().Open<TutorialMatchPopup>(type, target);
  return true;
}

void TutorialDirector::CloseLesson() {
  if (const auto open = lesson.lock()) open->Close();
  lesson.reset();
}

// The match is bright again.
void TutorialDirector::GoOn() {
  // Bound to each finger that goes down, so a touch puts off the pointing hand by another second
  // even when no popup is open.
  secondsWaited = 0;
  if (!lesson.lock()) return;
  CloseLesson();
  dialog->Show(instruction);
  // Starts from the current limits, so that the checks on passes and the curved shot set by Teach
  // stay in force.
  auto limits = input->CurrentLimits();
  limits.showsHand = true;
  input->SetLimits(std::move(limits));
}

// --- The hand --------------------------------------------------------------------------------------------------------

// Near the goal, but nobody who is marked while another one is free, and first of all somebody whom the user sees.
PlayerId TutorialDirector::Receiver() const {
  constexpr float Free = 5;
  const HighlightContextBase& context = *HighlightContextBase::I();
  const int32_t opponents = HighlightContextBase::GetOpponentTeamId();
  const Vector3 goal = context.GetGoalPosition(opponents);
  const auto cost = [&](PlayerId player) {
    const Vector3 place = context.GetPlayerPosition(player);
    const PlayerId marker = context.GetClosestPlayerId(opponents, place);
    const bool isMarked = marker.IsValid() && Distance(context.GetPlayerPosition(marker), place) < Free;
    // Tuples compare from left to right and false comes before true. A visible free player 30
    // metres from the goal beats a visible marked one at 10, and both beat one out of view.
    return std::tuple(!IsInView(place), isMarked, Distance(place, goal));
  };
  PlayerId best;
  for (const PlayerId player : HighlightContextBase::GetAllPlayersForTeam(HighlightContextBase::GetMyTeamId()))
    if (context.IsPlayerActive(player) && player != context.VeskDesignatedPlayerId())
      if (!best.IsValid() || cost(player) < cost(best)) best = player;
  // Not valid if no other team mate is active.
  return best;
}

const match::PropItemWrapper* TutorialDirector::MarkedArea() {
  const auto& context = dynamic_cast<const match::HighlightContext&>(*HighlightContextBase::I());
  if (const auto& scenario = context.Highlight().highlightScenario)
    for (const match::PropItemWrapper& prop : scenario->props)
      if (prop.type == match::PropItemType::MARKED_AREA) return &prop;
  return nullptr;
}

// As far and as straight ahead as he gets there well before any opponent, and nobody stands on the ball's way.
Vector3 TutorialDirector::SpaceAhead() const {
  constexpr float Farthest = 8, Step = 2, WellBefore = 2;  // metres
  constexpr float Directions[] = {0, 15, -15, 30, -30, 45, -45};
  // An area laid out in the scenario takes precedence over the search.
  if (const match::PropItemWrapper* area = MarkedArea()) return area->position;

  const HighlightContextBase& context = *HighlightContextBase::I();
  const Vector3 place = context.GetPlayerPosition(Receiver());
  const Vector3 passer = context.GetPlayerPosition(context.VeskDesignatedPlayerId());
  const auto isFree = [&](Vector3 target, float run) {
    const auto way = match::InterceptSystem::CalculateInterceptTriangle(passer, {target.x, target.z});
    for (const PlayerId player :
         HighlightContextBase::GetAllPlayersForTeam(HighlightContextBase::GetOpponentTeamId())) {
      if (!context.IsPlayerActive(player)) continue;
      const Vector3 opponent = context.GetPlayerPosition(player);
      // An opponent inside the triangle between passer and target could reach the ball, so this
      // test also covers those who wait.
      if (way.Contains({opponent.x, opponent.z})) return false;
      // For a run of 8 metres, an opponent who isn't waiting must be at least 10 metres from the
      // target.
      if (!context.IsWaiting(player) && Distance(opponent, target) < run + WellBefore) return false;
    }
    return true;
  };
  // Tries 8, 6, 4 and 2 metres, each in all directions from straight ahead outwards, so 8 metres
  // at 45 degrees wins over 6 straight ahead.
  for (float run = Farthest; run > 0; run -= Step)
    for (const float degrees : Directions) {
      const float angle = degrees * base::DegreesToRadians;
      // Zero degrees lies along positive x, the direction that the lessons treat as forward.
      const Vector3 target = place + Vector3{std::cos(angle), 0, std::sin(angle)} * run;
      if (IsInView(target) && isFree(target, run)) return target;
    }
  // If no place passes the tests, a short run straight ahead is taken unchecked, so the hand still
  // has a target.
  return place + Vector3{Step, 0, 0};
}

// On the pitch, where the first touch of a lesson belongs.
void TutorialDirector::GuideHand() {
  constexpr float SecondsToRead = 4, Patience = 1, Run = 9;
  if (!IsMatch(First) || now.mode != UserInputMode::PassingAndMovement || now.inputs > 0) return;
  const float before = secondsWaited;
  // Unscaled, so that the user's waiting counts even while the match is slowed down.
  secondsWaited += platform::Time().UnscaledDelta();
  // Runs before the returns below, so the view is corrected in each frame and not just when the
  // hand appears.
  if (pointedAt) KeepInView(*pointedAt);
  // A popup left untouched closes after four seconds. GoOn sets the wait back to zero, so the hand
  // follows a second later.
  if (lesson.lock()) return secondsWaited > SecondsToRead ? GoOn() : void();
  // Lets through just the one frame that crosses the limit, for example from 0.98 to 1.01.
  // Otherwise the animation would start again in each frame.
  if (before >= Patience || secondsWaited < Patience) return;

  const HighlightContextBase& context = *HighlightContextBase::I();
  const Vector3 passer = context.GetPlayerPosition(context.VeskDesignatedPlayerId());
  const Lesson::Gesture gesture = LessonOf(model->Data()->tutorialState.CurrentPhase()).gesture;
  const Vector3 target = gesture == Lesson::Gesture::Run ? passer + Vector3{Run, 0, 0}
                         : gesture == PassAhead          ? SpaceAhead()
                                                         : context.GetPlayerPosition(Receiver());
  // Shooting and free lessons get no hand on the pitch, so the view isn't turned for them either.
  if (gesture != Shoot && gesture != Anything) pointedAt = target;
  switch (gesture) {
    case Pass:
    case PassAhead: return hand->DoTapAnimation(target, true);
    case Lob: return hand->DoDoubleTapAnimation(target, true);
    case Lesson::Gesture::Run: return hand->DoDragAnimation(passer, target);
    case Shoot:
    case Anything: return;
  }
}

bool TutorialDirector::IsGoodPass(Vector3 target) const {
  constexpr float NearHim = 6, OnHisWay = 14, WidthOfAFinger = 2;
  const bool isAhead = LessonOf(model->Data()->tutorialState.CurrentPhase()).gesture == PassAhead;
  const HighlightContextBase& context = *HighlightContextBase::I();
  match::ReleaseIntoMarkedAreaEvent release = {.hasTeammates = !isAhead};
  // Covering the area, widened by a finger's breadth, is enough but not required: a target near a
  // suitable team mate passes too.
  if (const match::PropItemWrapper* area = isAhead ? MarkedArea() : nullptr;
      area && area->Covers(target, WidthOfAFinger)) {
    release.isInsideArea = true;
    release.playerId = Receiver();
  }
  for (const PlayerId player : HighlightContextBase::GetAllPlayersForTeam(HighlightContextBase::GetMyTeamId())) {
    if (player == context.VeskDesignatedPlayerId() || !context.IsPlayerActive(player)) continue;
    const Vector3 place = context.GetPlayerPosition(player);
    // In a through ball lesson the target may be up to 14 metres away but not behind the runner:
    // from x = 10 a ball to 20 counts and one to 8 doesn't. In other lessons 6 metres in any
    // direction will do.
    if (Distance(place, target) > (isAhead ? OnHisWay : NearHim) || (isAhead && target.x < place.x)) continue;
    release.isInsideArea = true;
    // The loop doesn't stop at a match, so with several the last in team order is reported, also
    // in place of the area's receiver.
    release.playerId = player;
  }
  // Raised for a refused pass as well, with isInsideArea false, so listeners hear of both results.
  MatchEvents::I().OnReleaseIntoMarkedAreaEvent(release);
  return release.isInsideArea;
}

}  // namespace screens
