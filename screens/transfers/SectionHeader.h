#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// The headline of a list of players, with the time that is left to buy them.
class SectionHeader : public ui::Control {
 public:
  static void Describe(base::Description<SectionHeader>& type);

  const std::string& Key() const { return title->Key(); }
  void SetKey(std::string value) { title->SetKey(std::move(value)); }
  void CountDownTo(base::DateTime end);  // nothing shows once it is over, nor while the user learns to buy

 protected:
  void OnConstructed();

 private:
  void ShowTimeLeft();

  std::shared_ptr<ui::Label> title, timeRemainingLabel;
  base::DateTime end;
};

}  // namespace screens
