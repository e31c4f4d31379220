#pragma once

#include <cstdint>

// The grid over which the build works out how steeply a ball has to start.
namespace football::BallVerticalVelocityGrid {

constexpr int ArrivalHeights = 35;
constexpr int StartHeights = 25;
constexpr int Times = 69;
constexpr int Speeds = 301;

constexpr float LowestArrival = 0.1f;
constexpr float LowestStart = 0.11f;
constexpr float ShortestTime = 0.2f;
constexpr float Step = 0.1f;  // in metres, seconds and metres per second alike

constexpr float ArrivalHeight(int index) { return LowestArrival + Step * float(index); }
constexpr float StartHeight(int index) { return LowestStart + Step * float(index); }
constexpr float Speed(int index) { return Step * float(index) - 10; }

// The index of the speed.
extern const uint16_t Table[ArrivalHeights][StartHeights][Times];

}  // namespace football::BallVerticalVelocityGrid
