// Lets the ball rise and fall from many heights at many speeds, and writes the table from which kicks learn how steeply
// to start. Run by the build, so that a ball that flies otherwise also has another table.
//
//   generate_ball_table BallVerticalVelocityTable.cpp

#include <cstdio>

#include "football/ball/BallStep.h"
#include "football/ball/BallVerticalVelocityGrid.h"

namespace football {
namespace {

using namespace BallVerticalVelocityGrid;

constexpr int StepsBetweenTimes = 6;

struct Sample {
  float height;
  float velocity;
};
using Flight = std::array<Sample, Times>;

Flight Fly(float startHeight, float speed) {
  BallState ball = {.position = {0, startHeight, 0}, .velocity = {0, speed, 0}};
  const auto move = [&ball] {
    for (int step = 0; step < StepsBetweenTimes; ++step) MoveBall(ball, SimulationParams::DefaultWithMagnus());
  };
  Flight flight;
  move();
  for (Sample& sample : flight) {
    move();
    sample = {ball.position.y, ball.velocity.y};
  }
  return flight;
}

// The flight that comes closest to the height at that time. One that still rises counts as worse, one that falls as
// better by 0.2 m; of equal ones the slowest start is taken.
uint16_t FindBest(const std::vector<Flight>& flights, size_t time, float height) {
  const auto sign = [](float value) { return float((value > 0) - (value < 0)); };
  const auto error = [height](const Sample& sample) { return std::abs(sample.height - height); };
  size_t best = 0;
  for (size_t i = 1; i < flights.size(); ++i) {
    const Sample& a = flights[i][time];
    const Sample& b = flights[best][time];
    if (error(a) - error(b) + 0.2f * (sign(a.velocity) - sign(b.velocity)) < 0) best = i;
  }
  return uint16_t(best);
}

int Write(const char* path) {
  std::vector<std::vector<Flight>> flights(StartHeights);
  for (int start = 0; start < StartHeights; ++start)
    for (int speed = 0; speed < Speeds; ++speed)
      flights[size_t(start)].push_back(Fly(StartHeight(start), Speed(speed)));

  std::FILE* file = std::fopen(path, "w");
  if (!file) return std::perror(path), 1;
  std::fputs(
      "#include \"football/ball/BallVerticalVelocityGrid.h\"\n\n"
      "const uint16_t football::BallVerticalVelocityGrid::Table[ArrivalHeights][StartHeights][Times] = {",
      file);
  for (int arrival = 0; arrival < ArrivalHeights; ++arrival) {
    const float height = std::max(ArrivalHeight(arrival), BallRadius);
    std::fputs("\n{", file);
    for (int start = 0; start < StartHeights; ++start) {
      std::fputs("{", file);
      for (int time = 0; time < Times; ++time)
        std::fprintf(file, "%d,", FindBest(flights[size_t(start)], size_t(time), height));
      std::fputs("},", file);
    }
    std::fputs("},", file);
  }
  std::fputs("};\n", file);
  return std::fclose(file) == 0 ? 0 : 1;
}

}  // namespace
}  // namespace football

int main(int count, char** arguments) { return count == 2 ? football::Write(arguments[1]) : 1; }
