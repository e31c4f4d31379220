#pragma once

namespace match {

class MatchModel;

// Plays a match whose data is ready to its end: clash by clash, and the highlights and penalties by their chances.
void PlayWithoutPitch(MatchModel& match);

}  // namespace match
