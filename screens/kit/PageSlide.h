#pragma once

#include "ui/lists/ScrollView.h"
#include "ui/motion/Animation.h"

namespace screens {

// Turns pages that lie side by side in a scroll view. A swipe by a fifth of a page is enough for the next one:
//
//   slide.SlideTo(selected = slide.PageAfterSwipe(selected));  // when the finger leaves
//
// The scroll view must outlive it.
class PageSlide {
 public:
  explicit PageSlide(ui::ScrollView& pages);

  float Step() const;  // of the progress, from one page to the next; 0 where there is no next one
  int PageAfterSwipe(int current) const;
  void SlideTo(int page);
  void JumpTo(int page);
  void Stop() { slide->Stop(); }

 private:
  ui::ScrollView& pages;
  std::shared_ptr<ui::Animation> slide;
};

}  // namespace screens
