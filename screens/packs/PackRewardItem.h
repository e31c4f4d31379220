#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A pack that was won, with its name. Its data is a Communication::PackContentInfo.
class PackRewardItem : public ui::ListItem {
 public:
  static void Describe(base::Description<PackRewardItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> packIcon;
  std::shared_ptr<ui::Label> packType;
};

}  // namespace screens
