/*
 * Asks for the cached language and reports one and the same event whether loading worked or not;
 * only the tracking differs. It listens to the localization just for the length of one load.
 */
#include "communication/login/LocalizationNode.h"

#include "communication/login/LoginServices.h"
#include "content/text/LanguageUtil.h"
#include "content/text/QvLocalization.h"

namespace communication {

using content::LanguageUtil;
using content::QvLocalization;

void LocalizationNode::LoadNewestLocalization() {
  // Subscribed before the change is asked for, so that even an immediate answer is heard.
  QvLocalization::LanguageChanged() += {this, &LocalizationNode::OnLocalizationChanged};
  QvLocalization::LanguageChangeFailed() += {this, &LocalizationNode::OnLocalizationChangeFailed};
  QvLocalization::ChangeLanguage(LanguageUtil::GetLanguageInfoById(LanguageUtil::GetCachedLanguageId()), std::nullopt);
}

void LocalizationNode::Release() {
  QvLocalization::LanguageChanged() -= {this, &LocalizationNode::OnLocalizationChanged};
  QvLocalization::LanguageChangeFailed() -= {this, &LocalizationNode::OnLocalizationChangeFailed};
}

void LocalizationNode::OnLocalizationChanged(std::optional<int32_t>) {
  LoginServices::I().Track(LoginEvent::LocalizationLoaded);
  OnLocalizationChangeDone();
}

void LocalizationNode::OnLocalizationChangeFailed() {
  LoginServices::I().Track(LoginEvent::LocalizationLoadingError);
  OnLocalizationChangeDone();
}

void LocalizationNode::OnLocalizationChangeDone() {
  // The event follows two frames later. Release only drops the localization listeners, so it
  // doesn't stop it.
  DispatchLater(LoginEvents::LocalizationLoadingFinished);
  Release();
}

}  // namespace communication
