/*
 * Greets a new user and asks for a name, and tracks both as steps of a funnel. The name popup lets
 * its close button be clicked only while there is text; that click stores the name, tracks it and
 * has the home screen draw itself again.
 */
#include "screens/usertests/UserTestPopups.h"

#include "match/usertests/UserTestTracking.h"
#include "match/usertests/UserTestUtil.h"
#include "screens/usertests/VeskUserTestScreen.h"

namespace screens {

using match::FunnelEventType;
using match::UserTestTracking;

void WelcomePopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  UserTestTracking::TrackFunnelEvent(FunnelEventType::WelcomePopupShown);
}

void UserTestNamePopup::Describe(base::Description<UserTestNamePopup>& type) {
  type.Name("UserTestNamePopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&UserTestNamePopup::nameTextInput>(type);
}

void UserTestNamePopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(nameTextInput->TextChanged, {this, &UserTestNamePopup::OnTextChanged});
  SafeSubscribe(CloseButton().Click(), {this, &UserTestNamePopup::OnCloseButtonClicked});
  // OnTextChanged runs only on a change, so the button has to be locked here for the time before
  // the first one.
  SetCloseButtonEnabled(false);
  UserTestTracking::TrackFunnelEvent(FunnelEventType::EnterNameStarted);
}

void UserTestNamePopup::SetCloseButtonEnabled(bool value) {
  CloseButton().SetClickable(value);
  CloseButton().SetAlpha(value ? 1 : 0.5f);
}

void UserTestNamePopup::OnCloseButtonClicked() {
  const std::string& name = nameTextInput->Text();
  if (!name.empty()) match::UserTestPlayerPrefsKeys::MyUsername().SetValue(name);
  UserTestTracking::TrackFunnelEvent(FunnelEventType::EnterNameFinished);
  UserTestTracking::TrackNameEntered(name);
  // Comes after the name is stored, because the screen reads it from the preferences when it
  // refreshes.
  VeskUserTestScreen::RefreshLabels.Dispatch();
}

}  // namespace screens
