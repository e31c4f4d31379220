#include "match/settings/DisplayUserClick.h"

#include <imgui/imgui.h>

#include "match/settings/SimulationSettings.h"
#include "platform/Services.h"
#include "platform/debug/DebugGui.h"
#include "platform/input/Input.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"

namespace match {

void DisplayUserClick::Initialize() {
  auto* const shown = platform::Scenes().First<DisplayUserClick>();
  const bool isWanted = SimulationSettings::I().shouldDisplayClick;
  if (shown && !isWanted) shown->Node().Destroy();
  if (shown || !isWanted) return;
  platform::SceneNode& node = platform::Scenes().Create("TestingTap");
  node.KeepAcrossLoads();
  node.AddComponent<DisplayUserClick>();
}

void DisplayUserClick::OnCreated() {
  texture = platform::Resources().Load<platform::Texture>("UI/TestingTap.png");
  platform::DebugGui().Drawing += {this, &DisplayUserClick::Draw};
}

void DisplayUserClick::OnDestroyed() { platform::DebugGui().Drawing -= {this, &DisplayUserClick::Draw}; }

void DisplayUserClick::Draw() {
  constexpr int32_t Frames = 20;
  constexpr float HalfSize = 20;
  if (const auto touches = platform::Input().Touches(); !touches.empty()) {
    place = touches.front().position;
    framesToDraw = Frames;
  }
  if (framesToDraw == 0) return;
  --framesToDraw;
  const float size = HalfSize * platform::DebugGui().Scale();
  ImGui::GetForegroundDrawList()->AddImage(platform::DebugGui().ImageOf(texture), {place.x - size, place.y - size},
                                           {place.x + size, place.y + size});
}

}  // namespace match
