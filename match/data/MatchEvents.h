/*
 * Passes typed notices between the parts of a match through one shared object. Each record struct
 * is what one event carries: the teller fills it and calls the event, and the handlers read it by
 * const reference. OnExitMatchImmediately alone carries no record. Initialize() swaps the whole
 * object, so handlers have to be added after it, in each match anew.
 */
#pragma once

#include "base/Event.h"
#include "match/data/MatchTutorialState.h"
#include "model/tutorials/TutorialTrackingStep.h"

namespace match {

class BaseProp;

struct HighlightStarted {
  // Shared ownership, so a handler that copies the pointer may keep the highlight after the event.
  std::shared_ptr<Highlight> activeHighlight;
};
struct HighlightEnded {
  std::shared_ptr<Highlight> activeHighlight;
  int32_t secondsLeft = 0;  // 0 for one that nobody played
};
struct HighlightActionAdded {
  std::shared_ptr<Highlight> activeHighlight;
  HighlightAction highlightAction;
};
struct BaseTargetScoredEvent {
  // Borrowed: the record doesn't own the prop, so a handler that keeps the pointer has to know how
  // long the prop lives.
  BaseProp* baseProp = nullptr;
  PlayerId playerId;
};
struct MarkedAreaEvent {
  bool isEntry = false;  // or he left it
  PlayerId playerId;     // who has the ball
};
// Empty, as the whole message is that it happened.
struct DragGestureTooFastEvent {};
struct ShootingNotAccurateEvent {
  bool disablePingPongShooting = false;
};
struct ReleaseIntoMarkedAreaEvent {
  bool isInsideArea = false;
  PlayerId playerId;
  PropItemWrapper markedArea;
  bool hasTeammates = false;
};
struct MatchTutorialPhaseEnd {
  TutorialPhase tutorialPhase = TutorialPhase::None;
  int32_t highlightIndex = 0;
  HighlightActionType highlightActionType = HighlightActionType::NoneAction;
  bool isFinished = false;
};
enum class IntroType : int32_t { Welcome, Defending, Attacking, ClaimRewards };
struct TutorialIntroOutroPopupClosed {
  IntroType type = IntroType::Welcome;
};
struct MatchTutorialActionEvent {
  model::TutorialTrackingStep tutorialTrackingStep = {};
  HighlightActionType highlightActionType = HighlightActionType::NoneAction;
  bool isFinished = false;
  std::string matchId;
};
struct CorrectionToastShow {
  std::string correctionToastName;
};
struct TutorialAssistanceShow {
  std::string assistanceType;
  std::string trigger;
};
struct TutorialDialogUpdate {
  bool isShow = false;
};
struct MatchUiStatePhaseFinished {};

// Where the parts of a match that don't know each other tell what happened:
//
//   MatchEvents::I().OnHighlightEnded += {this, &MatchAnalyticsForwarder::OnHighlightEnded};
//   MatchEvents::I().OnHighlightEnded({highlight, secondsLeft});
//
// Handlers aren't guarded: what one throws reaches whoever told. Main thread only.
class MatchEvents {
 public:
  static MatchEvents& I();
  // Destroys the old object, so a reference kept from I() dangles afterwards; call I() again each
  // time.
  static void Initialize();  // for a new match: nobody listens any more

  // The record may be a temporary, as in the usage above, so a handler has to copy what must
  // outlast the call.
  template <class Record>
  using Event = base::Event<const Record&>;

  base::Event<> OnExitMatchImmediately;
  Event<HighlightStarted> OnHighlightStarted;
  Event<HighlightEnded> OnHighlightEnded;
  Event<BaseTargetScoredEvent> OnBaseTargetScoredEvent;
  Event<MarkedAreaEvent> OnMarkedAreaEvent;
  Event<DragGestureTooFastEvent> OnDragGestureTooFastEvent;
  Event<ShootingNotAccurateEvent> OnShootingNotAccurateEvent;
  Event<ReleaseIntoMarkedAreaEvent> OnReleaseIntoMarkedAreaEvent;
  Event<HighlightActionAdded> OnHighlightActionAdded;
  Event<MatchTutorialPhaseEnd> OnMatchTutorialPhaseEnd;
  Event<TutorialIntroOutroPopupClosed> OnTutorialIntroOutroPopupClosed;
  Event<MatchTutorialActionEvent> OnMatchTutorialActionEvent;
  Event<CorrectionToastShow> OnCorrectionToastShow;
  Event<TutorialAssistanceShow> OnTutorialAssistanceShow;
  Event<TutorialDialogUpdate> OnTutorialDialogUpdate;
  Event<MatchUiStatePhaseFinished> OnMatchUiStatePhaseFinished;
};

}  // namespace match
