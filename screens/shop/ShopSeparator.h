/*
 * Keeps no copy of its text: Title and TitleKey are properties that read and write straight
 * through to the label, so the skin parts must be there before either is used.
 */
#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// The title above a section of the shop.
class ShopSeparator : public ui::Control {
 public:
  static void Describe(base::Description<ShopSeparator>& type) {
    using Self = ShopSeparator;
    type.Name("ShopSeparator").Base<Control>();
    type.Property<&Self::Title, &Self::SetTitle>("Title").Property<&Self::TitleKey, &Self::SetTitleKey>("TitleKey");
    ui::SkinParts<&Self::background, &Self::titleLabel>(type);
  }

  // The reference belongs to the label; copy the string if it has to outlast the next change.
  const std::string& Title() const { return titleLabel->Text(); }
  void SetTitle(std::string value) { titleLabel->SetText(std::move(value)); }
  const std::string& TitleKey() const { return titleLabel->Key(); }
  void SetTitleKey(std::string value) { titleLabel->SetKey(std::move(value)); }

 private:
  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> titleLabel;
};

}  // namespace screens
