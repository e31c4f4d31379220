#pragma once

#include <cstdint>

namespace Communication::world {

// In milliseconds, as all times of the game world.
constexpr int64_t Second = 1000;
constexpr int64_t Minute = 60 * Second;
constexpr int64_t Hour = 60 * Minute;
constexpr int64_t Day = 24 * Hour;

// Of league, cup and champions league alike.
constexpr int64_t RoundTime = Day;
constexpr int32_t RoundsOfASeason = 7;
constexpr int64_t WaitForMatch = 15 * Minute;  // in which the user is there; then it is lost with its round

// Champions league matches begin at a full quarter of an hour, while the user is there; in the last ones of a round at
// a full minute.
constexpr int64_t AppointmentStep = 15 * Minute;
constexpr int64_t EarliestAppointment = 10 * Minute;
constexpr int64_t ClockTolerance = 30 * Second;  // by which clients' clocks are wrong
constexpr int64_t StartWindow = Minute;          // before and after its time, in which the user can start it

}  // namespace Communication::world
