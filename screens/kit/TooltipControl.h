#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/motion/Animation.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// Where a tooltip stands, seen from what it explains. The last two leave it where its settings put it, without an
// arrow.
enum class TooltipPositionType : int32_t { Left, Right, Top, Bottom, AutoHorizontal, AutoVertical };
constexpr auto EnumNames(TooltipPositionType) {
  using enum TooltipPositionType;
  return std::to_array<base::EnumName<TooltipPositionType>>({{Left, "Left"},
                                                             {Right, "Right"},
                                                             {Top, "Top"},
                                                             {Bottom, "Bottom"},
                                                             {AutoHorizontal, "AutoHorizontal"},
                                                             {AutoVertical, "AutoVertical"}});
}

// A speech bubble that explains a control, wherever that moves. It goes after a while, at a tap, or when it is asked
// for again.
//
//   TooltipControl::ShowTooltip(*reward, QvLocalization::Get("Quest_Reward"), TooltipPositionType::Top, 0,
//                               -reward->Size().height / 2);
class TooltipControl : public ui::Control, public ui::IUiUpdatable {
 public:
  using TextCallback = base::Callback<std::string()>;
  static constexpr float DefaultDuration = 10;  // seconds
  static float ShortDuration();                 // for those that show at a tap

  static void Describe(base::Description<TooltipControl>& type);

  // Offsets count from the middle of `target`, in its own pixels, as the width does. Of the tooltips with one tag, only
  // the last stays. None where nothing can be shown.
  static TooltipControl* ShowTooltip(ui::Control& target, const std::string& text, TooltipPositionType position,
                                     float horizontalOffset = 0, float verticalOffset = 0,
                                     float duration = DefaultDuration, const std::string& tag = {},
                                     float tooltipWidth = 0);
  static void HideAllTooltips();  // they fade out
  static void DestroyAllTooltips();

  // --- For tooltips that a skin places
  void ToggleTooltip();
  bool IsTooltipShown() const { return isTooltipShown; }
  void SetTooltip(const std::string& text, std::string tag = {});
  // Asked whenever it shows, and in each frame if it is to follow; it goes when there is no text any more.
  void SetTooltipCallback(TextCallback callback, bool callOnUpdate);
  TooltipPositionType TooltipPosition() const { return tooltipPosition; }
  void SetTooltipPosition(TooltipPositionType value);
  void SetTooltipWidth(const ui::UiDimension& value) { SetWidth(value); }
  void SetTopArrowHorizontalOffset(float percents);  // from the middle, in parts of the tooltip
  void SetBottomArrowHorizontalOffset(float percents);

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnSizeChanged() override;
  void Update(float deltaSeconds) override;

 private:
  static std::vector<std::shared_ptr<TooltipControl>> Shown();

  void DestroyTooltip();
  void RefreshTooltipPosition();
  void OnFaded();

  std::shared_ptr<ui::Group> rightArrowGroup, bottomArrowGroup, topArrowGroup, leftArrowGroup;
  std::shared_ptr<ui::Image> bottomArrow, topArrow;
  std::shared_ptr<ui::Label> tooltipLabel;
  TooltipPositionType tooltipPosition = TooltipPositionType::Left;
  TextCallback tooltipTextCallback;
  bool refreshTextCallbackOnUpdate = false;
  bool isTooltipShown = false;

  std::string tooltipTag;
  std::weak_ptr<ui::Control> explained;
  bool isAutoCreated = false;
  const std::shared_ptr<ui::Animation> fade = std::make_shared<ui::Animation>();
  const std::shared_ptr<ui::Animation> stay = std::make_shared<ui::Animation>();
};

}  // namespace screens
