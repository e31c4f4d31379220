#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// Compares a rating of both sides before a match, by a bar with a share for each.
class MatchStatControl : public ui::DataControl {
 public:
  struct MatchStatData {
    static void Describe(base::Description<MatchStatData>& type) { type.Name("MatchStatData"); }

    int32_t homeStat = 0;
    int32_t awayStat = 0;
    std::string title;
    bool isUserHome = false;
  };

  static void Describe(base::Description<MatchStatControl>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> titleLabel, homeLabel, awayLabel;
  std::shared_ptr<ui::Image> arrowImage, homeProgress, awayProgress;
};

}  // namespace screens
