#include "match/settings/UserTestSettings.h"

namespace match {

void Describe(base::Description<TeamSetting>& type) {
  type.Name("TeamSetting");
  type.Field<&TeamSetting::teamName>("TeamName");
  type.Field<&TeamSetting::players>("Players");
  type.Field<&TeamSetting::emblem>("Emblem");
  type.Field<&TeamSetting::nationalityId>("NationalityId");
}

void UserTestSettings::Describe(base::Description<UserTestSettings>& type) {
  type.Name("UserTestSettings");
  type.Field<&UserTestSettings::teams>("Teams");
  type.Field<&UserTestSettings::opponentIndex>("OpponentIndex");
}

}  // namespace match
