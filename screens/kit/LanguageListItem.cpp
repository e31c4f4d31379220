#include "screens/kit/LanguageListItem.h"

#include "content/text/QvLocalization.h"
#include "screens/preview/Sample.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

using content::LanguageInfo;

void LanguageListItem::Describe(base::Description<LanguageListItem>& type) {
  using Self = LanguageListItem;
  type.Name("LanguageListItem").Base<ListItem>();
  ui::SkinParts<&Self::languageText, &Self::selectedImage>(type);
}

const LanguageInfo& LanguageListItem::Language() const { return *Data().As<const LanguageInfo*>(); }

void LanguageListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample<const LanguageInfo*>({&LanguageInfo::English, &LanguageInfo::Serbian}));
}

void LanguageListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  languageText->SetText(content::QvLocalization::Get("language_" + std::to_string(Language().id)));
}

}  // namespace screens
