#pragma once

#include "model/traits/TraitsModel.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A trait to choose from.
struct TraitItemData {
  model::TraitsModel::Trait trait = {};
  base::Callback<void(model::TraitsModel::Trait)> onTraitClick;
};
void Describe(base::Description<TraitItemData>& type);

class TraitListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<TraitListItem>& type);

  void Refresh(model::TraitsModel::Trait traitChosen);  // the others fade

 protected:
  void OnDataChanged() override;
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<ui::Image> traitIcon;
};

// A player of the match with his trait, his rating, and how he moves, passes and shoots. A tap opens the popup that
// changes players.
class PrepareTraitPlayerRenderer : public ui::Control {
 public:
  static void Describe(base::Description<PrepareTraitPlayerRenderer>& type);

  int32_t PlayerId = 0;  // the engine's number

  void OnTraitAndOvrChosen();

 protected:
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<ui::Image> traitIcon;
  std::shared_ptr<ui::Label> playerName, statsLabel;
};

}  // namespace screens
