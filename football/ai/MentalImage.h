#pragma once

#include <array>
#include <memory>
#include <vector>

#include "base/FixedList.h"
#include "football/ball/BallPredictions.h"
#include "football/match/PlayerId.h"

namespace football {

class AISystem;
class Player;
class StateFields;

// A player as somebody sees him.
struct PlayerImage {
  football::Player* player = nullptr;  // none for one who didn't play
  Vector3 position;
  Vector3 movement;  // m/s

  void VisitFields(StateFields& fields);
};
using PlayerImages = base::FixedList<PlayerImage, PlayersInMatch>;

// Players and ball as they were in one tick. Nobody reacts at once: players act on an image that is some tenths of a
// second old, and carry what they saw on to the present. However wrong that may be, it is never further than 10 m and
// 5 m/s from what is true.
//
// Images are taken anew after half a second, so ask for one (AISystem::GetMentalImage) in each tick.
class MentalImage {
 public:
  void TakeSnapshot(AISystem& aiSystem);

  // How old it is. The AI system says so whenever it hands the image out.
  float TimeStampNeg_ms() const { return timeStampNeg_ms; }
  void HandOut(const AISystem& from, float age_ms);

  // As he was then; throws for one who didn't play.
  PlayerImage GetPlayerImage(PlayerId player) const;
  // The active players of a team, that many seconds from now, added to the list.
  void GetTeamPlayerImages(int32_t teamId, PlayerImages& images, PlayerId exceptPlayer = {}, float futureSim = 0) const;
  Vector3 GetBallPrediction(float time_ms) const;

  void VisitFields(StateFields& fields);

 private:
  const AISystem* aiSystem = nullptr;
  std::array<PlayerImage, PlayersInMatch> players = {};
  std::array<Vector3, BallPredictions::Count> ballPredictions = {};
  float timeStampNeg_ms = 0;
};

// The images of the last half second, the newest first.
class MentalImages {
 public:
  void Reserve(int32_t maxCount);  // so that no tick needs memory
  // Uses the oldest one again where there are more than `maxCount`.
  void TakeSnapshot(AISystem& aiSystem, int32_t maxCount);

  int32_t Count() const { return count; }
  MentalImage& operator[](int32_t index) const { return *images[size_t(index)]; }

  void VisitFields(StateFields& fields);

 private:
  std::vector<std::unique_ptr<MentalImage>> images;  // never fewer than there were, as players hold them
  int32_t count = 0;
};

// The last values of something that changes in every tick.
class ValueHistory {
 public:
  explicit ValueHistory(int32_t maxTime_ms = 0);

  void Insert(float value);
  // Of the newest values: that of the tick itself, and those of the time before it.
  float GetAverage(float time_ms) const;
  void Clear() { values.clear(); }

  void VisitFields(StateFields& fields);

 private:
  int32_t maxTime_ms;
  std::vector<float> values;  // the oldest first
};

}  // namespace football
