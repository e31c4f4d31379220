#include "screens/clash/ClashPitch.h"

#include "base/Checked.h"
#include "base/math/Scalar.h"
#include "core/helpers/RandomUtil.h"
#include "match/settings/SimulationSettings.h"

namespace screens {

using match::FlankType;
using match::ZoneType;

namespace {

struct Range {
  float from, to;
};

float Draw(Range range) { return core::RandomUtil::GetRandomFloat(range.from, range.to); }

constexpr Range ProgressOf(ZoneType zone) {
  switch (zone) {
    case ZoneType::FriendlyBox: return {0.1f, 0.22f};
    case ZoneType::FriendlyClose: return {0.23f, 0.32f};
    case ZoneType::FriendlyLong: return {0.33f, 0.43f};
    case ZoneType::Middle: return {0.45f, 0.55f};
    case ZoneType::OpponentLong: return {0.57f, 0.67f};
    case ZoneType::OpponentClose: return {0.68f, 0.77f};
    case ZoneType::OpponentBox: return {0.78f, 0.9f};
  }
  throw base::ArgumentOutOfRangeException("zone: " + base::ToText(zone));
}

constexpr Range BandOf(FlankType flank, bool isHome) {
  constexpr Range Far = {-100, -50}, Middle = {-25, 25}, Near = {50, 100};
  if (flank == FlankType::Center) return Middle;
  return (flank == FlankType::Left) == isHome ? Far : Near;
}

}  // namespace

float ClashPitch::GetPerspectiveXPosition(float x, float y) {
  constexpr float InsetAtFarEdge = 130.5f;
  const float inset = base::Lerp(InsetAtFarEdge, 0, y / Height);
  return inset + (Width - 2 * inset) * (x / Width);
}

float ClashPitch::GetBallYPosition(FlankType flank, bool isHome) { return Draw(BandOf(flank, isHome)); }

float ClashPitch::FixForSmallMovement(float y, FlankType flank, bool isHome) {
  constexpr float Least = 20;
  const auto [from, to] = BandOf(flank, isHome);
  return (from + to) / 2 > y ? Draw({std::max(from, y + Least), to}) : Draw({from, std::min(to, y - Least)});
}

float ClashPitch::GenerateCheckPoint(ZoneType zone, bool isHome) {
  const float progress = Draw(ProgressOf(zone));
  return isHome ? progress : 1 - progress;
}

ui::UiVector2 ClashPitch::GetFlightPosition(ui::UiVector2 start, ui::UiVector2 end, float way) {
  const auto& settings = match::SimulationSettings::I();
  const ui::UiVector2 line = end - start;
  const ui::UiVector2 up = (line.x > 0 ? ui::UiVector2{line.y, -line.x} : ui::UiVector2{-line.y, line.x}).Normalized();
  const float height =
      settings.vodaRarezedaBallHeightCurve.Evaluate(std::abs(line.x)) * settings.vodaRarezedaBallCurve.Evaluate(way);
  return start + line * way + up * height;
}

}  // namespace screens
