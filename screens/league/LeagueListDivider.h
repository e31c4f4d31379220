#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// Lies between the clubs of a league table where the zone of promotion ends or that of relegation begins.
class LeagueListDivider : public ui::ListItem {
 public:
  struct LeagueListDividerData {
    static void Describe(base::Description<LeagueListDividerData>& type) { type.Name("LeagueListDividerData"); }
    bool isPromotion = false;
  };

  static void Describe(base::Description<LeagueListDivider>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> leftDivider, rightDivider;
  std::shared_ptr<ui::Label> zoneName;
};

}  // namespace screens
