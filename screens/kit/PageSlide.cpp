#include "screens/kit/PageSlide.h"

#include <algorithm>
#include <cmath>

namespace screens {
namespace {

constexpr float SlideSeconds = 0.3f;
constexpr float ShareThatTurns = 0.2f;  // of a page; a shorter swipe slides back
constexpr float Noise = 0.001f;         // of a page that was reached exactly

}  // namespace

PageSlide::PageSlide(ui::ScrollView& pages) : pages(pages), slide(std::make_shared<ui::Animation>()) {
  slide->duration = SlideSeconds;
  slide->easing = [](float time) { return std::sqrt(time); };
  slide->onProgress = [&pages](float progress) { pages.SetProgress({progress, 0}); };
  pages.AutoDispose(slide);
}

float PageSlide::Step() const {
  const int count = pages.ContentHolder().ChildCount();
  return count < 2 ? 0 : 1.0f / float(count - 1);
}

int PageSlide::PageAfterSwipe(int current) const {
  if (Step() == 0) return current;
  const float moved = pages.Progress().x / Step() - float(current);  // in pages
  if (std::abs(moved) < ShareThatTurns) return current;
  const int turned = int(std::copysign(std::ceil(std::abs(moved) - Noise), moved));
  return std::clamp(current + turned, 0, pages.ContentHolder().ChildCount() - 1);
}

void PageSlide::SlideTo(int page) {
  slide->startValue = pages.Progress().x;
  slide->endValue = Step() * float(page);
  slide->Start();
}

void PageSlide::JumpTo(int page) {
  Stop();
  pages.SetProgress({Step() * float(page), 0});
}

}  // namespace screens
