/*
 * Shows three counts as adjoining parts of one bar, labelled with either numbers or percentages.
 * SetData decides widths, edges, labels, gaps and balls; AnimateProgress changes only the fill and
 * the labels' alpha, so the data should be set first. Both reach the controls through Parts, whose
 * order of green, yellow, red is also that of the counts.
 */
#include "screens/interlude/ChancesDistributionRenderer.h"

#include <numeric>

#include "base/Rounding.h"
#include "content/text/QvLocalization.h"
#include "core/HostraProxy.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"

namespace screens {

void ChancesDistributionRenderer::Describe(base::Description<ChancesDistributionRenderer>& type) {
  using Self = ChancesDistributionRenderer;
  type.Name("ChancesDistributionRenderer").Base<Control>();
  type.Field<&Self::LeftEdgeSource>("LeftEdgeSource").Field<&Self::RightEdgeSource>("RightEdgeSource");
  type.Field<&Self::BothEdgeSource>("BothEdgeSource").Field<&Self::NoneEdgeSource>("NoneEdgeSource");
  ui::SkinParts<&Self::greenPartGroup, &Self::leftGap, &Self::yellowPartGroup, &Self::rightGap, &Self::redPartGroup,
                &Self::greenBallsList, &Self::yellowBallsList, &Self::redBallsList, &Self::greenProgressImage,
                &Self::yellowProgressImage, &Self::redProgressImage, &Self::greenPercentage, &Self::greenText,
                &Self::yellowPercentage, &Self::yellowText, &Self::redPercentage, &Self::redText>(type);
}

void ChancesDistributionRenderer::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetData({3, 4, 1}, false, {2, 1, 0});
  // Kept in a member so that OnDestroy can stop it before it touches parts that are gone.
  preview = core::HostraProxy::StartFrameRoutine(AnimateProgress());
}

void ChancesDistributionRenderer::OnDestroy() {
  Control::OnDestroy();
  preview.Stop();
}

// The result refers to the controls without owning them, so it must not outlive this one.
std::array<ChancesDistributionRenderer::Part, 3> ChancesDistributionRenderer::Parts() const {
  return {{{*greenPartGroup, *greenBallsList, *greenProgressImage, *greenPercentage, *greenText},
           {*yellowPartGroup, *yellowBallsList, *yellowProgressImage, *yellowPercentage, *yellowText},
           {*redPartGroup, *redBallsList, *redProgressImage, *redPercentage, *redText}}};
}

void ChancesDistributionRenderer::SetData(Counts chances, bool isPercentage, Counts goals) {
  const int32_t all = std::accumulate(chances.begin(), chances.end(), 0);
  const auto parts = Parts();
  for (size_t i = 0; i < parts.size(); ++i) {
    const auto& [group, balls, bar, percentage, text] = parts[i];
    const bool isThere = chances[i] > 0;
    // Empty parts don't count as neighbours. In {0, 4, 1} yellow is first and gets the left edge,
    // in {0, 4, 0} it gets both, and in {3, 4, 1} neither.
    const bool isFirst = std::accumulate(chances.begin(), chances.begin() + i, 0) == 0;
    const bool isLast = std::accumulate(chances.begin() + i + 1, chances.end(), 0) == 0;
    group.SetWidth(ui::Relative(float(chances[i])));
    if (isThere)
      bar.SetSource(isFirst && isLast ? BothEdgeSource
                    : isFirst         ? LeftEdgeSource
                    : isLast          ? RightEdgeSource
                                      : NoneEdgeSource);
    percentage.SetVisibleAndIncludeInLayout(isThere && isPercentage);
    text.SetVisibleAndIncludeInLayout(isThere && !isPercentage);
    // Avoids dividing by zero when there are no chances. Halves go to the even number: {3, 4, 1}
    // gives 37.5, 50 and 12.5, shown as 38, 50 and 12.
    if (all > 0)
      percentage.SetText(
          content::QvLocalization::Get("percentage", base::ToNearestEven(100.f * float(chances[i]) / float(all))));
    text.SetText(std::to_string(chances[i]));
    // Only the length of the list matters, one entry for each ball. Negative goals count as none,
    // and percentages go without balls.
    balls.SetDataProvider(ui::MakeDataList(std::vector<int32_t>(size_t(isPercentage ? 0 : std::max(goals[i], 0)))));
  }
  // A gap needs something on both sides. If yellow is missing, as in {3, 0, 1}, only the left gap
  // stays, so green and red aren't parted twice.
  leftGap->SetVisibleAndIncludeInLayout(chances[0] > 0 && chances[1] + chances[2] > 0);
  rightGap->SetVisibleAndIncludeInLayout(chances[1] > 0 && chances[2] > 0);
}

base::Routine ChancesDistributionRenderer::AnimateProgress() {
  constexpr float SecondsForAPart = 0.6f;
  const auto parts = Parts();
  const auto show = [](const Part& part, float shown) {
    part.bar.SetProgress(shown);
    part.percentage.SetAlpha(shown);
    part.text.SetAlpha(shown);
  };
  // All parts are emptied first, or the later ones would stand there full while the first is
  // filling.
  for (const Part& part : parts) show(part, 0);
  // The parts take their turns, 1.8 seconds in all. An empty part uses up its 0.6 seconds as well.
  for (const Part& part : parts) co_await RealPhase(SecondsForAPart, [&](float way) { show(part, SmoothStep(way)); });
}

}  // namespace screens
