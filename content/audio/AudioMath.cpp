#include "content/audio/AudioMath.h"

namespace content {
namespace {

constexpr size_t DecibelSteps = 100'000;  // down to -50
constexpr size_t PercentageSteps = 2'000;
constexpr float FactorOfStep = 0x1.fff874p-1f;  // the volume of -0.0005 dB

const std::vector<float>& DecibelPercentages() {
  static const std::vector<float> table = [] {
    std::vector<float> values(DecibelSteps + 1, 1);
    for (size_t i = 1; i < values.size(); ++i) values[i] = values[i - 1] * FactorOfStep;
    return values;
  }();
  return table;
}

const std::vector<float>& PercentageDecibels() {
  static const std::vector<float> table = [] {
    std::vector<float> values(PercentageSteps + 1);
    for (size_t i = 0; i < values.size(); ++i)
      values[i] = AudioMath::PercentageToDecibels(float(i) * AudioMath::PercentageStep);
    return values;
  }();
  return table;
}

float Interpolate(const std::vector<float>& table, float place) {
  const size_t below = std::min(size_t(place), table.size() - 1);
  const size_t above = std::min(below + 1, table.size() - 1);
  const float fraction = place - float(below);
  return fraction == 0 ? table[below] : table[below] + (table[above] - table[below]) * fraction;
}

}  // namespace

float AudioMath::GetPercentageFromDecibels(float decibels) {
  if (!(decibels > DecibelsLowerBoundary)) return 0;
  if (decibels >= DecibelsUpperBoundary) return 1;
  return Interpolate(DecibelPercentages(), -decibels / DecibelStep);
}

float AudioMath::GetDecibelsFromPercentage(float percentage) {
  if (percentage < 0) return DecibelsLowerBoundary;
  if (percentage > 1) return DecibelsUpperBoundary;
  const float decibels = Interpolate(PercentageDecibels(), percentage / PercentageStep);
  return std::isfinite(decibels) ? decibels : DecibelsLowerBoundary;
}

float AudioMath::PercentageToDecibels(float percentage) { return 20 * std::log10(percentage); }

}  // namespace content
