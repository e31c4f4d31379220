#pragma once

#include "assets/clips/Course.h"
#include "assets/clips/Figure.h"

namespace clips {

// A foot that stands still on the ground for a while.
struct Plant {
  float from = 0;
  float to = 0;
  Vector3 place;
  float yaw = 0;
};

// Legs, arms and trunk of somebody who follows a course: he takes steps that are long and quick enough for it, stands
// on each foot without sliding, leans where he speeds up or turns, and swings his arms against his legs.
class Gait {
 public:
  // Phase 0 is the left foot's landing. Whoever starts from standing lifts his right foot first.
  explicit Gait(const Course& course, float firstPhase = 0) : Gait(course, firstPhase, {}) {}

  // Who swings a leg through a ball takes longer for that stride: between the two times he falls behind by a share of
  // it.
  struct Delay {
    float from = 0, to = 0;
    float share = 0;
  };
  Gait(const Course& course, float firstPhase, Delay delay);

  // In the clip's space.
  FigurePose At(float time) const;
  float PhaseAt(float time) const;  // from 0 to 1

  // The foot is down from one time to the other, at that place, and not before or after for at least `free` seconds.
  // Its neighbours are changed to make that true.
  void PlantFoot(int side, Plant plant, float free);
  // The foot is in the air all that time.
  void FreeFoot(int side, float from, float to);

  // All that the foot does, instead of what the course would make it do.
  void SetPlants(int side, std::vector<Plant> all) { plants[size_t(side)] = std::move(all); }

 private:
  float CycleAt(float time) const;  // phases in a row
  void FindPlants(int side);
  void KeepInReach(Plant& plant) const;
  FigurePose::Foot FootAt(int side, float time) const;
  FigurePose::Foot Standing(const Plant& plant, float time) const;
  FigurePose::Foot Swinging(const Plant& last, const Plant& next, float time) const;

  const Course& course;
  std::vector<float> cycles;
  std::array<std::vector<Plant>, 2> plants;
};

// The time of one whole stride, of both feet, in steady motion. It is a whole number of key frames.
float StrideTime(Motion motion);

}  // namespace clips
