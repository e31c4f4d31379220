#include "model/languages/LanguageModel.h"

#include "communication/handlers/User.h"
#include "content/text/LanguageUtil.h"
#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "wire/messages/Users.h"

namespace model {

using content::LanguageInfo;
using content::QvLocalization;

void LanguageModel::ChangeLanguage(const LanguageInfo& newLanguage) {
  if (std::exchange(isProcessing, true)) return;
  if (&newLanguage == &LanguageInfo::ShowKeysLang) return DoChangeLanguage(newLanguage);
  // Whatever the server says, the user reads what he wants to.
  communication::Handlers::ChangeLanguage.Send({.languageCode = std::string(newLanguage.code)},
                                               [&newLanguage](const auto&) {
                                                 LanguageModel& self = Instance();
                                                 if (self.isProcessing) self.DoChangeLanguage(newLanguage);
                                               });
}

void LanguageModel::DoChangeLanguage(const LanguageInfo& language) {
  const int32_t oldLanguageId = content::LanguageUtil::GetCachedLanguageId();
  content::LanguageUtil::SetCachedLanguageId(language.id);
  QvLocalization::LanguageChanged() += {this, &LanguageModel::OnLanguageChanged};
  QvLocalization::LanguageChangeFailed() += {this, &LanguageModel::OnLanguageChangeFailed};
  QvLocalization::ChangeLanguage(language, oldLanguageId);
}

void LanguageModel::OnLanguageChangeFailed() {
  Finish(false, {});
  core::ToastManager::Show(QvLocalization::Get("Settings_LanguageFailed"));
}

void LanguageModel::StopListening() {
  QvLocalization::LanguageChanged() -= {this, &LanguageModel::OnLanguageChanged};
  QvLocalization::LanguageChangeFailed() -= {this, &LanguageModel::OnLanguageChangeFailed};
}

void LanguageModel::Finish(bool success, std::optional<int32_t> oldLanguageId) {
  StopListening();
  isProcessing = false;
  LanguageChangingFinished.Dispatch(success, oldLanguageId);
}

void LanguageModel::Clear() {
  GameModel::Clear();
  StopListening();
  LanguageChangingFinished.Clear();
  isProcessing = false;
}

}  // namespace model
