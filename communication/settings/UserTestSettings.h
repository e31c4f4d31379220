/*
 * Holds when players are asked to take the big survey, as a number of matches, and the address of
 * that survey, which is empty until one is set.
 */
#pragma once

#include <string>

#include "core/settings/SettingsKeeper.h"

namespace communication {

struct UserTestSettings : core::QvSettings<UserTestSettings> {
  int32_t numberOfMatchesBeforeBigSurvey = 0;
  std::string surveyURL;  // with {0} for the user's login id
};

inline void Describe(base::Description<UserTestSettings>& type) {
  type.Name("UserTestSettings");
  type.Field<&UserTestSettings::numberOfMatchesBeforeBigSurvey>("NumberOfMatchesBeforeBigSurvey");
  type.Field<&UserTestSettings::surveyURL>("SurveyURL");
}

}  // namespace communication
