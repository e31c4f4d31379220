/*
 * Builds a small scene with two players turned opposite ways and repaints both jerseys from one
 * set of texts and pictures. Build makes the nodes and hands the jerseys to the editor. Print runs
 * at the start and again after a Draw in which a widget reports a change. The jerseys are kept as
 * handles, so one that has gone is skipped.
 */
#include "tools/sandboxes/KitEditor.h"

#include "match/stadium/Kits.h"
#include "match/stadium/StadiumScene.h"
#include "model/visuals/VisualSettings.h"
#include "platform/Services.h"
#include "platform/debug/Widgets.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/Assets.h"

namespace football {

using platform::Scenes;

void KitEditor::Build() {
  match::BuildStadium({});
  auto& editor = Scenes().Create("Kit editor").AddComponent<KitEditor>();
  for (const bool isFromBehind : {false, true}) {
    const PlayerLook look = match::MatchKits::Of(0, 1).LookOf({5}, 5);
    platform::SceneNode& node = Scenes().Create("Player", &editor.Node());
    node.SetPosition({isFromBehind ? 0.75f : -0.75f, 0, 0});
    // The camera stands at negative z and looks towards positive z, so without rotation a player
    // shows his back, and turned by 180 degrees his front.
    node.SetRotation(Quaternion::Euler(0, isFromBehind ? 0 : 180, 0));
    auto& jersey = node.AddComponent<match::PlayerJersey>();
    jersey.body = &PlayerModel(look, &node).Body();
    jersey.inkColor = match::InkOn(look);
    editor.jerseys.emplace_back(&jersey);
  }
  platform::SceneNode& camera = Scenes().Create("Camera");
  camera.SetTag("MainCamera");
  camera.AddComponent<platform::Camera>().fieldOfView = 40;
  camera.SetPosition({0.6f, 1.3f, -4.4f});
  camera.LookAt({0.6f, 0.95f, 0});
}

void KitEditor::Draw() {
  namespace gui = platform::gui;
  const gui::Panel panel("Kit", {.corner = {1, 0}, .width = 300});
  if (!panel) return;
  bool isChanged = gui::TextField("Name", name);
  // With |= the widgets below are drawn even when one above has changed; || would drop them for
  // that frame.
  isChanged |= gui::TextField("Number", number);
  // The slider ends at the last index: with 8 emblems it goes from 0 to 7.
  isChanged |= gui::Slider("Emblem", emblem, 0, int32_t(model::VisualSettings::I().teamEmblemSrcs.size()) - 1);
  isChanged |= gui::Toggle("Sponsors", hasSponsors);
  if (gui::Fold("Places")) isChanged |= gui::Inspector(match::PlayerJerseyConfig::I());
  if (isChanged) Print();
}

void KitEditor::Print() {
  const auto picture =
      platform::Resources().Find<platform::Texture>(base::At(model::VisualSettings::I().teamEmblemSrcs, emblem));
  const auto sponsor = hasSponsors ? picture : nullptr;
  const auto studio = match::PlayerJersey::CreateRenderingContext(nullptr, nullptr);
  for (const auto& jersey : jerseys)
    if (jersey) jersey->GenerateTexture(studio, name, number, picture, sponsor, sponsor);
}

}  // namespace football
