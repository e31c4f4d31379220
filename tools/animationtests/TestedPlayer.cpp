#include "tools/animationtests/TestedPlayer.h"

#include "core/helpers/StringFormat.h"

namespace football {

TestedPlayer TestedPlayer::Of(FootballMatch& match, const DravelTest& test, int32_t playerIndex) {
  int32_t index = 0;
  for (BaseFootballPlayer* player : match.MatchContext().footballPlayers)
    if (player && index++ == playerIndex)
      return {base::At(test.playerDescriptors, playerIndex).name,
              *base::Cast<DravelFootballerAnimationController>(&player->BaseAnimationController())};
  throw base::IndexOutOfRangeException();
}

bool TestedPlayer::Plays(const std::string& clipName, bool acceptMirrored) const {
  return clip.ToString() == clipName || (acceptMirrored && clip.ToString() == clipName + "M");
}

bool IsWithin(float angle, float target, float tolerance) {
  return std::abs(base::DeltaAngle(target, angle)) <= tolerance;
}

}  // namespace football
