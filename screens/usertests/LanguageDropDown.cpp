#include "screens/usertests/LanguageDropDown.h"

#include "match/usertests/UserTestUtil.h"
#include "model/languages/LanguageModel.h"
#include "ui/tree/Application.h"

namespace screens {

void LanguageDropDown::OnConstructed() {
  DropDown::OnConstructed();
  SetItemInstantiator(ui::ListItemInstantiator::Get<LanguageDropDownItem>());
}

void LanguageTopDropDownItem::OnDataChanged() {
  DropDownItem::OnDataChanged();
  Button().Caption().SetVisibleAndIncludeInLayout(false);
}

void LanguageDropDownItem::OnStartInRuntime() {
  DropDownItem::OnStartInRuntime();
  SafeSubscribe(Click(), {this, &LanguageDropDownItem::OnClick});
}

// The screen opens anew when the texts are there.
void LanguageDropDownItem::OnClick() {
  const auto& language = Index() == 0 ? match::VeskLanguageUtil::GetLanguageOfUser() : content::LanguageInfo::English;
  App()->StartListeningForLanguageChangeEvent();
  model::LanguageModel::Instance().ChangeLanguage(language);
  match::UserTestPlayerPrefsKeys::MyLanguage().SetValue(language.id);
}

}  // namespace screens
