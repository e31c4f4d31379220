#include "tools/steering/CommandPanel.h"

#include "platform/debug/Widgets.h"

namespace football {

namespace gui = platform::gui;

// What a developer may ask for in an entry.
static void Describe(base::Description<DravelFootballerStateMachineParameters>& type) {
  using Self = DravelFootballerStateMachineParameters;
  type.Name("DravelFootballerStateMachineParameters").Field<&Self::turnAngleSharpness>("TurnAngleSharpness");
  type.Field<&Self::direction>("Direction").Field<&Self::lookAtDirection>("LookAtDirection");
  type.Field<&Self::staggerDirection>("StaggerDirection").Field<&Self::defensivePosture>("DefensivePosture");
  type.Field<&Self::ballContactType>("BallContactType").Field<&Self::trickType>("TrickType");
  type.Field<&Self::kickSpeed>("KickSpeed").Field<&Self::kickDirection>("KickDirection");
  type.Field<&Self::kickLofted>("KickLofted").Field<&Self::ballContactHeight>("BallContactHeight");
  type.Field<&Self::ballBlockDirection>("BallBlockDirection");
  type.Field<&Self::animationVariantSeed>("AnimationVariantSeed");
  type.Field<&Self::celebrationAttitude>("CelebrationAttitude").Field<&Self::specialActionType>("SpecialActionType");
  type.Field<&Self::distanceToBall>("DistanceToBall");
}

void CommandPanel::Draw() {
  if (const gui::Panel panel("Command", {.corner = {0, 1}}); panel) DrawCommand();
  const gui::Panel panel("What he did", {.corner = {1, 1}, .width = 420});
  if (!panel) return;
  for (const std::string& line : controller.Log().States()) gui::Label(line);
  if (controller.Log().ErrorLogged()) gui::Note("The ball wasn't where he wanted to touch it");
}

void CommandPanel::DrawCommand() {
  auto& entries = controller.command.entries;
  for (size_t i = 0; i < entries.size(); ++i) {
    const std::string number = std::to_string(i);
    gui::Number("At " + number, entries[i].time);
    gui::SameLine();
    gui::Inspector("Speed " + number, base::TypeOf<SpeedCategory>(), &entries[i].parameters.speed);
    gui::SameLine();
    gui::Slider("Facing " + number, entries[i].parameters.orientation, -180, 180);
  }
  if (gui::Button("Play it")) controller.Play();
  gui::SameLine();
  if (entries.size() < entries.capacity() && gui::Button("Add")) entries.push_back(entries.back());
  gui::SameLine();
  if (entries.size() > 1 && gui::Button("Remove")) entries.erase(entries.size() - 1);
  gui::SameLine();
  gui::Note("J plays it, with its times from now on");
  if (gui::Fold("More")) DrawMore();
}

void CommandPanel::DrawMore() {
  DravelFootballerAnimationCommand& command = controller.command;
  for (size_t i = 0; i < command.entries.size(); ++i)
    gui::Inspector("Entry " + std::to_string(i), base::TypeOf<DravelFootballerStateMachineParameters>(),
                   &command.entries[i].parameters);
  gui::Inspector("Kick", base::TypeOf<Vector3>(), &command.kickDescriptor->velocity);
  gui::Inspector("Drift a second", base::TypeOf<Vector3>(), &command.horizontalOffsetPerSecond);
  gui::Number("Drift from", command.horizontalOffsetStartTime);
  gui::SameLine();
  gui::Number("to", command.horizontalOffsetEndTime);
}

}  // namespace football
