#include "football/ai/MentalImage.h"

#include <algorithm>
#include <numeric>

#include "base/Rounding.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/StateFields.h"

namespace football {
namespace {

constexpr float MaxDistanceDeviation = 10;  // metres
constexpr float MaxMovementDeviation = 5;   // m/s

// What was seen is nearly always near the truth.
inline Vector3 HoldNear(Vector3 truth, Vector3 seen, float maxDeviation) {
  if (!((truth - seen).SquaredLength() > maxDeviation * maxDeviation)) return seen;
  return EnforceMaximumDeviation(seen, truth, maxDeviation);
}

}  // namespace

void PlayerImage::VisitFields(StateFields& fields) {
  fields("Player", player)("Position", position)("Movement", movement);
}

void MentalImage::TakeSnapshot(AISystem& from) {
  aiSystem = &from;
  const PlayerMotions& motions = from.MatchContext().playerMotions;
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    Player* player = from.GetPlayer(PlayerId{id});
    const auto slot = size_t(id);
    const bool plays = player && player->IsActive();
    players[slot] = plays ? PlayerImage{player, motions.position[slot], motions.velocity[slot]} : PlayerImage();
  }
  ballPredictions = from.MatchContext().ballController->Predictions().Positions();
}

void MentalImage::HandOut(const AISystem& from, float age_ms) {
  aiSystem = &from;
  timeStampNeg_ms = age_ms;
}

PlayerImage MentalImage::GetPlayerImage(PlayerId id) const {
  const PlayerImage& seen = base::At(players, id.id);
  const Player& player = base::Deref(seen.player);
  // However old the image is, he is carried on by a thousandth of his speed only.
  return {seen.player, HoldNear(player.Position(), seen.position + seen.movement * 0.001f, MaxDistanceDeviation),
          HoldNear(player.GetMovement(), seen.movement, MaxMovementDeviation)};
}

void MentalImage::GetTeamPlayerImages(int32_t teamId, PlayerImages& images, PlayerId exceptPlayer,
                                      float futureSim) const {
  const float age = timeStampNeg_ms * 0.001f;
  const size_t first = teamId == 0 ? 0 : PlayersInTeam;
  for (size_t slot = first; slot < first + PlayersInTeam; ++slot) {
    const PlayerImage& seen = players[slot];
    if (!seen.player || !seen.player->IsActive() || int32_t(slot) == exceptPlayer.id) continue;
    const Vector3 position =
        HoldNear(seen.player->Position(), seen.position + seen.movement * age, MaxDistanceDeviation);
    const Vector3 movement = HoldNear(seen.player->GetMovement(), seen.movement, MaxMovementDeviation);
    images.push_back({seen.player, position + movement * futureSim, movement});
  }
}

Vector3 MentalImage::GetBallPrediction(float time_ms) const {
  const auto tick = base::ToNearestEven((timeStampNeg_ms + time_ms) / TickDuration_ms);
  const Vector3 seen = ballPredictions[size_t(std::clamp(tick, 0, BallPredictions::Count - 1))];
  const BallController& ball = *aiSystem->MatchContext().ballController;
  return EnforceMaximumDeviation(seen, ball.GetPredictedBallPosition_ms(time_ms), MaxDistanceDeviation);
}

void MentalImage::VisitFields(StateFields& fields) {
  fields("Players", players)("BallPredictions", ballPredictions)("TimeStampNeg_ms", timeStampNeg_ms);
}

void MentalImages::Reserve(int32_t maxCount) {
  while (int32_t(images.size()) <= maxCount) images.push_back(std::make_unique<MentalImage>());
}

void MentalImages::TakeSnapshot(AISystem& aiSystem, int32_t maxCount) {
  Reserve(maxCount);  // the settings may have changed
  if (count <= maxCount) ++count;
  std::rotate(images.begin(), images.begin() + (count - 1), images.begin() + count);
  images.front()->TakeSnapshot(aiSystem);
}

void MentalImages::VisitFields(StateFields& fields) {
  fields("Count", count);
  while (int32_t(images.size()) < count) images.push_back(std::make_unique<MentalImage>());
  for (int32_t i = 0; i < count; ++i) fields("MentalImage", *images[size_t(i)]);
}

ValueHistory::ValueHistory(int32_t maxTime_ms) : maxTime_ms(maxTime_ms) {
  values.reserve(size_t(float(maxTime_ms) / TickDuration_ms) + 2);
}

void ValueHistory::Insert(float value) {
  values.push_back(value);
  if (float(values.size()) > float(maxTime_ms) / TickDuration_ms) values.erase(values.begin());
}

float ValueHistory::GetAverage(float time_ms) const {
  const auto before = base::Truncate(time_ms / TickDuration_ms);
  if (before < 0 || values.empty()) return 0;
  const size_t count = std::min(size_t(before) + 1, values.size());
  return std::accumulate(values.end() - ptrdiff_t(count), values.end(), 0.0f) / float(count);
}

void ValueHistory::VisitFields(StateFields& fields) { fields("MaxTime_ms", maxTime_ms)("Values", values); }

}  // namespace football
