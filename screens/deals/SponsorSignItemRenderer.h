#pragma once

#include "model/shop/SponsorsModel.h"
#include "ui/controls/Button.h"

namespace screens {

// What a sponsor offers. Its data is a model::SponsorsDealWrapper.
class SponsorSignItemRenderer : public ui::DataControl {
 public:
  static void Describe(base::Description<SponsorSignItemRenderer>& type);

  ui::Button& SignButton() const { return *signButton; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> title, descriptionLabel, totalRewardLabel, earnUpToLabel;
  std::shared_ptr<ui::Group> rewardsDescriptionGroup, reward1, reward2, reward3;
  std::shared_ptr<ui::Label> reward1Amount, reward1Description, reward2Amount, reward2Description, reward3Amount,
      reward3Description;
  std::shared_ptr<ui::Image> logo;
  std::shared_ptr<ui::Button> signButton;
};

}  // namespace screens
