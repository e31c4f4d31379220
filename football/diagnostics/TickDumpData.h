#pragma once

#include <string>
#include <vector>

#include "football/decisions/ProtoHumanoid.h"
#include "football/match/Time.h"

namespace football {

class FootballMatch;

// What everybody was about at the end of one tick, to find the first tick in which two runs of a match differ. Players
// are named by number, -1 for nobody.
struct TickDumpData {
  struct BallDumpData {
    int32_t playerWithBallId = 0;
    Vector3 position;
    Vector3 velocity;
  };
  struct PlayerCommandDump {
    int32_t id = 0;
    SpeedCategory desiredVelocity = SpeedCategory::Stop;
    Vector3 desiredDirection;
    e_FunctionType desiredFunctionType = e_FunctionType::None;

    std::string ToString() const;
  };
  struct PlayerDumpData {
    int32_t playerId = 0;
    int32_t teamId = 0;
    Vector3 position;
    float orientation = 0;
    int32_t lastAppliedCommandId = 0;
    std::string animationName;
    PlayerActionType actionType = PlayerActionType::None;
    std::vector<PlayerCommandDump> commandDumpQueue;
  };

  AnimationTime currentTime;
  BallDumpData ball;
  std::vector<PlayerDumpData> players;
  int32_t matchDesignatedPossessionPlayer = 0;
  int32_t team0DesignatedPossessionPlayer = 0;
  int32_t team1DesignatedPossessionPlayer = 0;

  TickDumpData() = default;
  // Without AI there is nothing to tell but the time.
  explicit TickDumpData(FootballMatch& match);

  // To the last bit. Designated players don't count. A difference between two queues is logged.
  friend bool operator==(const TickDumpData& a, const TickDumpData& b);
};

void Describe(base::Description<TickDumpData::BallDumpData>& type);
void Describe(base::Description<TickDumpData::PlayerCommandDump>& type);
void Describe(base::Description<TickDumpData::PlayerDumpData>& type);
void Describe(base::Description<TickDumpData>& type);

// "float3(1.5f, 0f, -3.25f)", and numbers with at most seven digits, the same in every locale.
std::string ToGeneralText(float value);
std::string ToGeneralText(Vector3 value);

}  // namespace football
