#pragma once

#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A quest that isn't completed yet, on the home tab. Its data is a model::QuestEntryWrapper.
class QuestsHomeListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<QuestsHomeListItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> descriptionLabel, progressLabel;
  std::shared_ptr<ui::ProgressImage> progressImage;
};

}  // namespace screens
