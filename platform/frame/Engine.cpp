#include "platform/frame/Engine.h"

#include "base/Exception.h"
#include "platform/debug/DebugLayer.h"

namespace platform {
namespace {

Engine* current = nullptr;

Engine& Current() {
  if (!current) throw base::InvalidOperationException("No game is running: make a platform::HeadlessHost first");
  return *current;
}

}  // namespace

Engine::Engine() : debug(std::make_unique<DebugLayer>()) {
  if (current) throw base::InvalidOperationException("A game is running already");
  current = this;
}

Engine::~Engine() {
  scenes.Clear();
  current = nullptr;
}

bool Engine::IsRunning() { return current != nullptr; }

FrameTime& Time() { return Current().time; }
ScreenState& Screen() { return Current().screen; }
InputState& Input() { return Current().input; }
AudioMixer& Audio() { return Current().audio; }
SceneTree& Scenes() { return Current().scenes; }
FrameLoop& Frames() { return Current().frames; }
Gizmos& DebugGizmos() { return Current().debug->gizmos; }
DebugPanels& DebugGui() { return Current().debug->panels; }

}  // namespace platform
