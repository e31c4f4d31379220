#pragma once

#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

struct Scorer {
  std::string name;
  int goals = 0;
  bool operator==(const Scorer&) const = default;
};
void Describe(base::Description<Scorer>& type);

// A card of ExamplePopup's list.
class ExampleCard : public ui::ListItem {
 public:
  static void Describe(base::Description<ExampleCard>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> name, goals;
};

}  // namespace screens
