#include "tools/blends/TimeLineBar.h"

#include <imgui/imgui.h>

#include "platform/debug/DebugGui.h"

namespace football {
namespace {

constexpr float Height = 26;
constexpr ImU32 SegmentColors[] = {IM_COL32(125, 130, 140, 255), IM_COL32(60, 120, 215, 255),
                                   IM_COL32(205, 70, 60, 255)};
constexpr ImU32 FadeColor = IM_COL32(235, 200, 60, 255);
constexpr ImU32 Shade = IM_COL32(15, 18, 24, 165);  // over what is still to come
constexpr ImU32 MarkColor = IM_COL32(255, 255, 255, 255);
constexpr ImU32 OriginalMarkColor = IM_COL32(255, 255, 255, 110);

}  // namespace

void TimeLineBar::Draw(VisualVerification& verification, float width) {
  const float scale = platform::DebugGui().Scale();
  const VisualVerification::TimeLine& line = verification.ActiveTimeLine();
  const ImVec2 from = ImGui::GetCursorScreenPos();
  const ImVec2 to = {from.x + width, from.y + Height * scale};
  const auto at = [&](float time) { return from.x + width * std::min(time / line.duration, 1.0f); };

  ImGui::InvisibleButton("Time line", {width, to.y - from.y},
                         ImGuiButtonFlags_MouseButtonLeft | ImGuiButtonFlags_MouseButtonRight);
  platform::DebugGui().Remember("Time line", {(from.x + to.x) / 2, (from.y + to.y) / 2});

  ImDrawList& drawing = *ImGui::GetWindowDrawList();
  const auto paint = [&](float start, float end, ImU32 color) {
    drawing.AddRectFilled({at(start), from.y}, {at(end), to.y}, color);
  };
  const auto mark = [&](float time, ImU32 color, float thickness) {
    drawing.AddLine({at(time), from.y}, {at(time), to.y}, color, thickness * scale);
  };
  paint(0, line.duration, SegmentColors[0]);
  for (size_t i = 0; i < line.markers.size(); ++i) {
    paint(line.markers[i].time, line.duration, SegmentColors[i + 1]);
    paint(line.markers[i].time, line.markers[i].time + VisualVerification::FadeTime, FadeColor);
  }
  paint(line.targetTime, line.duration, Shade);
  for (const VisualVerification::Marker& marker : line.markers) {
    mark(marker.originalTime, OriginalMarkColor, 1);
    mark(marker.time, MarkColor, 3);
  }
  const float loop = at(line.loopTime), size = 7 * scale;
  drawing.AddTriangleFilled({loop - size, from.y}, {loop + size, from.y}, {loop, from.y + 1.6f * size}, MarkColor);

  const float pointed = (ImGui::GetMousePos().x - from.x) / width * line.duration;
  if (ImGui::IsItemActive() && ImGui::IsMouseDown(ImGuiMouseButton_Right)) verification.SetLoopTime(pointed);
  if (ImGui::IsItemActivated() && ImGui::IsMouseDown(ImGuiMouseButton_Left)) {
    const float reach = 6 * scale / width * line.duration;
    dragged = Time;
    for (size_t i = 0; i < line.markers.size(); ++i)
      if (std::abs(pointed - line.markers[i].time) < reach) dragged = int(i);
  }
  if (dragged == Nothing) return;
  const bool isReleased = !ImGui::IsMouseDown(ImGuiMouseButton_Left);
  if (dragged != Time)
    verification.SetMarkerTime(size_t(dragged), pointed, !isReleased);
  else if (!isReleased)
    verification.SetTime(pointed);
  if (isReleased) dragged = Nothing;
}

}  // namespace football
