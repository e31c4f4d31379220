#pragma once

#include "match/events/PerFrameEvents.h"
#include "match/feedback/Feedback.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/scene/MatchSceneReferences.h"

// The kinds of feedback, for Feedback.cpp.
namespace match {

// A command that has begun, and where goes what it shows.
struct StartedCommand {
  HighlightContextBase& context;
  const std::shared_ptr<IntentCommand>& command;
  IMatchToast& toast;
  Feedbacks& feedbacks;

  template <class Kind, class... Args>
  void Show(Args&&... args) const {
    feedbacks.push_back(std::make_unique<Kind>(context, std::forward<Args>(args)...));
  }
};

// Each shows what belongs to its commands, and nothing for others.
void ShowForPassOrRun(const StartedCommand& started);
void ShowForShot(const StartedCommand& started);
void ShowForOpponentsShot(const StartedCommand& started);
void ShowForGoalkeeper(const StartedCommand& started);
void ShowForSpecialMove(const StartedCommand& started);

// The time until somebody who has the ball can act again, as a ring at his feet.
std::unique_ptr<Feedback> CreateFreezeTimeFeedback(HighlightContextBase& context, PlayerId player, float seconds);

inline MatchSceneReferences& Scene() { return base::Deref(MatchSceneReferences::Instance()); }

// A mark of the scene, where there still is one.
inline void SetActive(base::Handle<platform::SceneNode> MatchSceneReferences::*mark, bool isActive) {
  MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->*mark) (scene->*mark)->SetActive(isActive);
}

}  // namespace match
