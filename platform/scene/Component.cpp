#include "platform/scene/Component.h"

#include "platform/Console.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Scenes.h"

namespace platform {

void Component::SetEnabled(bool value) {
  isEnabled = value;
  RefreshActive();
}

void Component::RefreshActive() {
  const bool shouldBe = isEnabled && !isEnding && node->IsActive();
  if (isActive != shouldBe) {
    isActive = shouldBe;
    Guard([this] { isActive ? OnEnabled() : OnDisabled(); });
  }
  if (!node->IsActive()) RestWithNode();
}

void Component::Destroy() {
  if (isLeaving || isEnding) return;
  isLeaving = true;
  Scenes().leavingComponents.push_back(this);
}

void Component::DestroyNow() {
  if (isEnding || node->isEnding) return;
  End();
  auto& owners = node->components;
  const auto self =
      std::find_if(owners.begin(), owners.end(), [this](const auto& owner) { return owner.get() == this; });
  Scenes().goneComponents.push_back(std::move(*self));
  owners.erase(self);
}

void Component::End() {
  if (isEnding) return;
  isEnding = true;
  RefreshActive();
  Guard([this] { OnDestroyed(); });
  RestWithNode();
  EndHandles();
}

base::Routine Behaviour::StartRoutine(base::Routine routine) {
  if (!Node().IsActive()) throw base::InvalidOperationException(Node().Path() + " is inactive and runs no routines");
  if (!routines)
    routines = std::make_unique<base::RoutineRunner>([](const base::Exception& error) { WriteToConsole(error); });
  return routines->Start(std::move(routine), Time().FrameCount());
}

void Behaviour::StopRoutines() {
  if (routines) routines->StopAll();
}

}  // namespace platform
