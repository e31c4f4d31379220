#pragma once

#include "ui/controls/Image.h"

namespace screens {

// How likely somebody buys a player at auction. It depends on how far his price lies between the lowest and the
// highest.
enum class SaleChance { High, Mid, Low };
constexpr SaleChance SaleChanceOf(float progress) {
  return progress < 0.33f ? SaleChance::High : progress < 0.66f ? SaleChance::Mid : SaleChance::Low;
}

// Chooses the price at which a player's auction begins.
//
//   slider->SetData(player.sellOnAuctionMinPrice, player.sellOnAuctionMaxPrice, price);
//   slider->OnProgressChanged += {this, &Panel::OnPriceChanged};  // reads CurrentSellingPrice
class SellPlayerSlider : public ui::Control {
 public:
  static void Describe(base::Description<SellPlayerSlider>& type);

  void SetData(int64_t minPrice, int64_t maxPrice, int64_t price);
  int64_t CurrentSellingPrice() const;

  float Progress() const { return progress; }  // 0 at the lowest price, 1 at the highest
  void SetProgress(float value) { ChangeProgress(value, true); }
  void SetProgressSilently(float value) { ChangeProgress(value, false); }
  base::Event<> OnProgressChanged;

  ui::UiColor HighChanceColor, MidChanceColor, LowChanceColor;  // of the bar

 protected:
  void OnConstructed();

 private:
  void ChangeProgress(float value, bool dispatchEvent);
  void RefreshBar();
  void OnDrag(ui::EventArgument& argument);

  std::shared_ptr<ui::Image> progressBackground, progressForeground;
  float progress = 0;
  int64_t minPrice = 0, maxPrice = 0;
};

}  // namespace screens
