#pragma once

#include "content/text/LanguageInfo.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A language to choose, named in the current one. Its data is a `const content::LanguageInfo*`.
class LanguageListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<LanguageListItem>& type);

  const content::LanguageInfo& Language() const;

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> languageText;
  std::shared_ptr<ui::Image> selectedImage;
};

}  // namespace screens
