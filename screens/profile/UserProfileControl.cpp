#include "screens/profile/UserProfileControl.h"

#include "base/Checked.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/texts/Capitals.h"
#include "model/user/UserModel.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void UserProfileControl::Describe(base::Description<UserProfileControl>& type) {
  using Self = UserProfileControl;
  type.Name("UserProfileControl").Base<DataControl>();
  ui::SkinParts<&Self::teamEmblem, &Self::teamLabel, &Self::usernameLabel>(type);
}

void UserProfileControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(model::UserModel::Instance().Data());
}

void UserProfileControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto& user = ui::GetData<model::UserDataWrapper>(Data());
  teamEmblem->Initialize(user.clubData);
  teamLabel->SetText(model::InCapitals(user.clubData.name));
  const int32_t ovr = base::Deref(user.squad).OverallQualityOnPitchFloored();
  usernameLabel->SetText(model::InCapitals(model::UserModel::ShownName(user.userName)) + " / " + std::to_string(ovr));
}

}  // namespace screens
