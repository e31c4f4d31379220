#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// What a player costs, on his card: money, and tokens where he costs some.
class TransferPrice : public ui::Control {
 public:
  static void Describe(base::Description<TransferPrice>& type);

  void Show(int64_t money, int64_t tokens);
  void Clear();  // the price isn't known
  void SetColor(ui::UiColor color);

 protected:
  void OnConstructed() { Control::OnConstructed(); }

 private:
  std::shared_ptr<ui::Group> moneyGroup, tokenGroup;
  std::shared_ptr<ui::Label> moneyPriceLabel, tokenPriceLabel;
};

}  // namespace screens
