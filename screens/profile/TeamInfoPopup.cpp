#include "screens/profile/TeamInfoPopup.h"

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "model/tutorials/TutorialModel.h"
#include "model/tutorials/TutorialTracker.h"
#include "model/user/UserModel.h"
#include "screens/kit/EnterKey.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

void Track(model::TutorialTrackingStep step, bool isSuccess) {
  model::TutorialTracker(base::Deref(model::UserModel::Instance().Data()).userId).TrackTutorialStep(step, isSuccess);
}
void TrackEnd(bool isNamed) { Track(model::TutorialTrackingStep::Beat6EnterNameClose, isNamed); }

void Limit(ui::TextInput& input, ui::Label& hint, int32_t length) {
  input.SetMaxLength(length);
  hint.SetText(content::QvLocalization::Get("Info_Team_Max_char", length));
}

}  // namespace

void TeamInfoPopup::Describe(base::Description<TeamInfoPopup>& type) {
  using Self = TeamInfoPopup;
  type.Name("TeamInfoPopup").Base<TellmarBlurFullscreenPopup>();
  type.Field<&Self::NameMaxNumberOfCharacters>("NameMaxNumberOfCharacters");
  type.Field<&Self::TeamNameMaxNumberOfCharacters>("TeamNameMaxNumberOfCharacters");
  ui::SkinParts<&Self::nameInput, &Self::lblMaxNumOfCharName, &Self::teamNameInput, &Self::lblMaxNumOfCharTeam,
                &Self::playButton>(type);
}

void TeamInfoPopup::NameFirst(base::Callback<void()> onNamed) {
  if (model::UserModel::Instance().HasUserNameSet() || !model::TutorialModel::Instance().IsEverythingFinished())
    return onNamed();
  Track(model::TutorialTrackingStep::Beat6EnterNameOpen, true);
  base::Deref(ui::Application::CurrentApp()).Popups().Open<TeamInfoPopup>(std::move(onNamed));
}

void TeamInfoPopup::OnConstructed(base::Callback<void()> onNamed) {
  TellmarBlurFullscreenPopup::OnConstructed();
  callback = std::move(onNamed);
}

void TeamInfoPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  Limit(*nameInput, *lblMaxNumOfCharName, NameMaxNumberOfCharacters);
  Limit(*teamNameInput, *lblMaxNumOfCharTeam, TeamNameMaxNumberOfCharacters);
  SafeSubscribe(playButton->Click(), {this, &TeamInfoPopup::OnPlayClick});
  for (const auto& input : {nameInput, teamNameInput})
    SafeSubscribe(input->KeyDown(), OnEnterKey({this, &TeamInfoPopup::OnPlayClick}));
}

void TeamInfoPopup::OnPlayClick() {
  if (IsClosing()) return;
  model::UserModel::Instance()
      .ChangeUserInfo(nameInput->Text(), teamNameInput->Text())
      .ToastOnFail(*App())
      .OnFail([] { TrackEnd(false); })
      .OnSuccess({this, &TeamInfoPopup::OnNamed});
}

void TeamInfoPopup::OnNamed() {
  TrackEnd(true);
  Close();
  if (callback) callback();
}

}  // namespace screens
