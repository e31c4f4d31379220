#pragma once

#include <string>
#include <vector>

#include "football/animation/FootballerAnimationCommand.h"
#include "platform/scene/Component.h"

namespace football {

class DravelFootballerAnimationController;
class FootballerAnimationNode;
struct DravelFootballerStateMachineContext;

// What a player did while he carried out commands: a line whenever another entry came into force or another clip began,
// and for each touch of the ball.
class ExecutionLog {
 public:
  void Add(float time, int32_t commandEntryIndex, const DravelFootballerStateMachineContext& context);
  void AddTouch(float time, Vector3 touch, Vector3 ball);

  const std::vector<std::string>& States() const { return states; }
  bool ErrorLogged() const { return errorLogged; }  // a touch has missed the ball

 private:
  std::vector<std::string> states;
  bool errorLogged = false;
};

// Has a footballer carry out a command that a developer wrote, whenever the key J is pressed. Its times count from then
// on.
class DravelCustomCommandTestController final : public platform::Behaviour {
 public:
  DravelFootballerAnimationCommand command;

  void Play();
  const ExecutionLog& Log() const { return log; }

 private:
  void OnUpdate() override;
  void LogChanges(float now);

  DravelFootballerAnimationController& Body() const;  // throws where he is no field player

  ExecutionLog log;
  int32_t loggedEntry = -1;
  const FootballerAnimationNode* loggedClip = nullptr;
};

}  // namespace football
