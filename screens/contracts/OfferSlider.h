#pragma once

#include "ui/controls/Button.h"

namespace screens {

// Chooses an amount in steps. It shows how far the amount is from where the user began, and what the player wants.
//
//   slider->SetData({.min = 1000, .max = 20000, .step = OfferSlider::StepFor(20000)}, mine, his);
//   slider->OnProgressChanged += {this, &Drawer::OnMoneyChanged};  // calls SetAmountString with the new CurrentAmount
class OfferSlider : public ui::Control {
 public:
  struct Range {
    int64_t min = 0, max = 0;
    int64_t step = 1;
  };
  static int64_t StepFor(int64_t max);  // of money

  static void Describe(base::Description<OfferSlider>& type);

  void SetData(const Range& newRange, int64_t usersAmount, int64_t playersAmount);
  int64_t CurrentAmount() const;  // a whole number of steps

  float Progress() const { return progress; }  // 0 at the lowest amount, 1 at the highest
  void SetProgress(float value);
  base::Event<> OnProgressChanged;

  void SetAmountString(std::string text) { amountBubble->SetText(std::move(text)); }  // above the handle

 protected:
  void OnConstructed();

 private:
  float ProgressOf(int64_t amount) const;
  void RefreshBar();
  void OnDrag(ui::EventArgument& argument);
  void Snap(ui::EventArgument& argument);

  std::shared_ptr<ui::Image> progressBackground, progressForeground;
  std::shared_ptr<ui::Button> amountBubble;
  std::shared_ptr<ui::Group> handle, playersOfferIndicator;
  std::shared_ptr<ui::Label> playersOffer;

  Range range;
  int64_t usersAmount = 0;
  float progress = 0;
};

}  // namespace screens
