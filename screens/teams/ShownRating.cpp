/*
 * Chooses between what the caller was told about a team and what the user's own squad says, by
 * comparing user ids. The squad wins for the user himself where it has something to say.
 */
#include "screens/teams/ShownRating.h"

#include "content/text/QvLocalization.h"
#include "model/squad/SquadModel.h"
#include "model/user/UserIds.h"
#include "model/user/UserModel.h"

namespace screens {

int32_t ShownRating(int64_t userId, int32_t told) {
  // 0 stands for another user and for an unrated squad alike; both fall back to `told`.
  const int32_t own = userId == model::MyUserId() ? model::SquadModel::Instance().OverallQualityOnPitchFloored() : 0;
  return own > 0 ? own : told;
}

bool IsShownBuffed(int64_t userId, bool told) {
  const auto& squad = model::SquadModel::Instance().Data();
  // The condition is both checks together, so without squad data the user also gets `told`.
  return userId == model::MyUserId() && squad ? squad->IsBuffed() : told;
}

std::string NameWithRating(const std::string& userName, int64_t userId, int32_t told) {
  const std::string name = model::UserModel::ShownName(userName);
  const int32_t rating = ShownRating(userId, told);
  if (rating < 1) return name;
  return name + " | " + std::to_string(rating) + " " + content::QvLocalization::Get("quality_short");
}

}  // namespace screens
