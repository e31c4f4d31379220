#include "screens/tutorials/ChallengeTargetRenderer.h"

#include "base/math/Scalar.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"

namespace screens {
namespace {

const char* PictureOf(ChallengeTargetRenderer::ChallengeRendererType type) {
  using enum ChallengeTargetRenderer::ChallengeRendererType;
  switch (type) {
    case Goal: return "UI/Match/InMatch/MatchTransitionPopup/Icon_Goal.png";
    case Target: return "UI/Match/Tutorial/Icon_Target.png";
    case Checkmark: return "UI/Match/Tutorial/Graphic_GreenCheck.png";
  }
  throw base::NotImplementedException();
}

}  // namespace

void ChallengeTargetRenderer::Describe(base::Description<ChallengeTargetRenderer>& type) {
  using Self = ChallengeTargetRenderer;
  type.Name("ChallengeTargetRenderer").Base<ListItem>();
  ui::SkinParts<&Self::image, &Self::circle>(type);
}

void ChallengeTargetRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* target = ui::FindData<ChallengeTargetRendererData>(Data());
  if (!target) return;
  image->SetSource(PictureOf(target->challengeRendererType));
  image->SetVisible(target->isAchieved);
}

base::Routine ChallengeTargetRenderer::ProgressAnimation() {
  circle->SetAlpha(0);
  image->SetAlpha(0);
  circle->SetVisible(true);
  image->SetVisible(true);
  co_await Phase(0.35f, [this](float way) {
    image->SetAlpha(SmoothStep(way));
    image->SetUniformScale(2 - SmoothStep(way));
  });
  co_await Phase(0.15f, [this](float way) {
    circle->SetAlpha(base::Lerp(0.5f, 1, SmoothStep(way)));
    circle->SetUniformScale(base::Lerp(0.8f, 1.2f, SmoothStep(way)));
  });
  co_await platform::Seconds(0.1f);
  co_await Phase(0.25f, [this](float way) { circle->SetAlpha(1 - SmoothStep(way)); });
}

}  // namespace screens
