#pragma once

#include "screens/kit/NotchControls.h"
#include "screens/popups/EmptyDrawer.h"
#include "ui/overlays/Popup.h"

namespace screens {

// The last two begin expanded and are never collapsed.
enum class AnimatedDrawerSize : int32_t { Default, Smaller, Medium, Big, ExpandedToHeader, Expanded };
constexpr auto EnumNames(AnimatedDrawerSize) {
  using enum AnimatedDrawerSize;
  return std::to_array<base::EnumName<AnimatedDrawerSize>>({{Default, "Default"},
                                                            {Smaller, "Smaller"},
                                                            {Medium, "Medium"},
                                                            {Big, "Big"},
                                                            {ExpandedToHeader, "ExpandedToHeader"},
                                                            {Expanded, "Expanded"}});
}

// A drawer that slides in when it starts and dims what lies behind it. A tap beside it closes it, and one on its header
// changes its size.
class AnimatedDrawer : public EmptyDrawer {
 public:
  static void Describe(base::Description<AnimatedDrawer>& type);

  bool DisableBackgroundDisabler = false;  // nothing is dimmed, and what lies behind can be touched
  screens::AnimatedDrawerSize AnimatedDrawerSize = screens::AnimatedDrawerSize::Default;

  void StartIntro() override;
  void StartOutro() override;

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

  float CollapsedSize() const override;
  float ExpandedSize() const override;
  void OnProgressChanged(float progress) override;
  void OnDragEnded(float movement) override;

 private:
  bool IsAlwaysExpanded() const;
  void SetIsDimming(bool value);
  void OnBackgroundClick();
  void OnHeaderHolderClick();

  std::shared_ptr<ui::BackgroundDisabler> backgroundDisabler;
  std::shared_ptr<BottomNotchControl> bottomNotchControl;
  float backgroundAlpha = 0;
};

}  // namespace screens
