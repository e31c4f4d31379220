#pragma once

#include "ui/controls/Image.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A milestone that is still to be reached, on the bar of its list. Its data is a model::QuestProgressMilestoneWrapper.
class QuestMilestoneRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<QuestMilestoneRenderer>& type);

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> rewardImageSmall, rewardImageBig;  // the next one is big
};

}  // namespace screens
