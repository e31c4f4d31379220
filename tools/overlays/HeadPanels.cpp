/*
 * Collects texts with Add(), which turns heads into screen points, and lays them out and paints
 * them in Draw(). Draw() first picks a font and measures every panel, then has Arrange() place
 * them, since that needs the sizes, and paints last. ParseText() splits the markup into coloured
 * runs and is called twice per panel, for measuring and for painting, so both see the same lines.
 * Draw() does not empty the list.
 */
#include "tools/overlays/HeadPanels.h"

#include <imgui/imgui.h>

#include <charconv>

#include "base/Rounding.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Gizmos.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"

namespace football {
namespace {

constexpr ImU32 Ink = IM_COL32(13, 18, 26, 190);
constexpr ImU32 White = IM_COL32(255, 255, 255, 255);
constexpr ImU32 TeamColors[] = {IM_COL32(90, 170, 255, 230), IM_COL32(255, 140, 90, 230)};

// Text of one colour within a line.
struct Run {
  // Points into the text that was parsed, which must outlive the runs.
  std::string_view text;
  ImU32 color;
};
using Line = std::vector<Run>;

ImU32 ParseColor(std::string_view hex) {
  uint32_t value = 0xFFFFFF;
  // Reads at most six digits and stops at the first character that is not hexadecimal. If there is
  // none at the start, the value stays white. "FF8000" gives 255, 128 and 0, which are then
  // lightened.
  std::from_chars(hex.data(), hex.data() + std::min<size_t>(hex.size(), 6), value, 16);
  const auto part = [value](int shift) { return float(value >> shift & 255) / 255; };
  const base::Color color = platform::Lightened({part(16), part(8), part(0), 1});
  return ImGui::ColorConvertFloat4ToU32({color.r, color.g, color.b, 1});
}

// Bold type would be another font; the colour that comes with it is enough.
std::vector<Line> ParseText(std::string_view text) {
  constexpr std::string_view Color = "<color=#";
  std::vector<Line> lines(1);
  std::vector<ImU32> colors = {White};
  while (!text.empty()) {
    if (text.starts_with(Color)) {
      colors.push_back(ParseColor(text.substr(Color.size())));
      text.remove_prefix(std::min(text.find('>') + 1, text.size()));
    } else if (text.starts_with("</color>")) {
      // The white at the bottom is never taken off, so a stray closing tag does no harm and
      // colors.back() exists.
      if (colors.size() > 1) colors.pop_back();
      text.remove_prefix(8);
    } else if (text.starts_with("<b>") || text.starts_with("</b>")) {
      text.remove_prefix(text.find('>') + 1);
    } else if (text.starts_with('\n')) {
      lines.emplace_back();
      text.remove_prefix(1);
    } else {
      // The search starts at 1, so that a '<' which opens no known tag is taken as text instead of
      // stopping the loop. "a<3" becomes the runs "a" and "<3".
      const size_t length = std::min(text.find_first_of("<\n", 1), text.size());
      lines.back().push_back({text.substr(0, length), colors.back()});
      text.remove_prefix(length);
    }
  }
  while (lines.size() > 1 && lines.back().empty()) lines.pop_back();
  // Empty lines at the end are gone by now and add no height, but one line is left even for an
  // empty text.
  return lines;
}

struct Type {
  const ImFont* font;
  float size;

  float WidthOf(std::string_view text) const {
    return font->CalcTextSizeA(size, std::numeric_limits<float>::max(), 0, text.data(), text.data() + text.size()).x;
  }
  // As wide as the widest line, and one type size high per line: three lines of size 20 take 60
  // pixels.
  Vector2 SizeOf(const std::vector<Line>& lines) const {
    Vector2 measured = {0, size * float(lines.size())};
    for (const Line& line : lines) {
      float width = 0;
      for (const Run& run : line) width += WidthOf(run.text);
      measured.x = std::max(measured.x, width);
    }
    return measured;
  }
};

void DrawText(ImDrawList& list, const Type& type, const std::vector<Line>& lines, Vector2 min, Vector2 max) {
  float y = min.y;
  for (const Line& line : lines) {
    float x = (min.x + max.x - type.SizeOf({line}).x) / 2;
    for (const Run& run : line) {
      list.AddText(type.font, type.size, {x, y}, run.color, run.text.data(), run.text.data() + run.text.size());
      x += type.WidthOf(run.text);
    }
    y += type.size;
  }
}

}  // namespace

float HeadPanels::CalculateFontSize() {
  constexpr float ShareOfScreen = 0.02125f;
  // The longer side counts, so turning the screen does not change the size. 1920 pixels give 40.8
  // before rounding.
  return float(
      base::ToNearestEven(float(std::max(platform::Screen().Width(), platform::Screen().Height())) * ShareOfScreen));
}

void HeadPanels::Add(Vector3 head, int32_t team, std::string text) {
  if (text.empty()) return;
  const Vector3 point = camera.WorldToScreenPoint(head);
  if (point.z <= 0) return;
  // Screen points count y from the bottom, panels from the top: 800 on a screen 1080 high becomes
  // 280.
  panels.push_back({{point.x, float(platform::Screen().Height()) - point.y}, point.z, team, std::move(text)});
}

// The nearest ones keep their places.
void HeadPanels::Arrange() {
  std::ranges::stable_sort(panels, {}, &Panel::distance);
  for (auto panel = panels.begin(); panel != panels.end(); ++panel) {
    panel->min = {panel->head.x - panel->size.x / 2, panel->head.y - panel->size.y};
    // A box that would stick out at the top is pushed down as long as its head is on the screen.
    // With the head above the edge, it stays outside.
    if (panel->head.y > 0) panel->min.y = std::max(panel->min.y, 0.0f);
    const auto isInTheWay = [&](const Panel& nearer) {
      return panel->min.x < nearer.min.x + nearer.size.x && nearer.min.x < panel->min.x + panel->size.x &&
             panel->min.y < nearer.min.y + nearer.size.y && nearer.min.y < panel->min.y + panel->size.y;
    };
    // Looks only at panels already placed. After each move the search starts again, as the new
    // place may hit another one; since the box only ever moves up, this ends. A box 40 high that
    // meets one starting at 200 goes to 159, and may leave the screen this way.
    for (auto nearer = std::find_if(panels.begin(), panel, isInTheWay); nearer != panel;
         nearer = std::find_if(panels.begin(), panel, isInTheWay))
      panel->min.y = nearer->min.y - panel->size.y - 1;
  }
}

void HeadPanels::Draw() {
  const ImFont* large = ImGui::GetIO().Fonts->Fonts.back();
  const Type type =
      panels.size() == 1 ? Type{large, CalculateFontSize()} : Type{ImGui::GetFont(), ImGui::GetFontSize()};
  const Vector2 margin = {type.size * 0.3f, type.size * 0.3f};
  for (Panel& panel : panels) panel.size = type.SizeOf(ParseText(panel.text)) + margin * 2;
  Arrange();

  ImDrawList& list = *ImGui::GetBackgroundDrawList();
  // From the farthest to the nearest, so that nearer panels are painted on top.
  for (auto panel = panels.rbegin(); panel != panels.rend(); ++panel) {
    const Vector2 min = panel->min, max = panel->min + panel->size;
    // The lowest bit keeps the index within the two colours, whatever the number of the team.
    const ImU32 color = TeamColors[panel->team & 1];
    // An unmoved box ends exactly at the head and needs no line.
    if (max.y < panel->head.y - 1) list.AddLine({panel->head.x, max.y}, {panel->head.x, panel->head.y}, color, 1);
    list.AddRectFilled({min.x, min.y}, {max.x, max.y}, Ink, margin.x);
    list.AddLine({min.x + margin.x, max.y}, {max.x - margin.x, max.y}, color, std::max(1.0f, type.size / 10));
    DrawText(list, type, ParseText(panel->text), min + margin, max - margin);
    platform::DebugGui().RememberText(panel->text);
  }
}

}  // namespace football
