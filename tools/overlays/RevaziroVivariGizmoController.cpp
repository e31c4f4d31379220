#include "tools/overlays/RevaziroVivariGizmoController.h"

#include "football/match/FootballPlayer.h"
#include "football/views/DravelAnimationControllerView.h"
#include "platform/Console.h"
#include "platform/debug/Gizmos.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneNode.h"
#include "tools/overlays/Catalogue.h"
#include "tools/overlays/HeadPanels.h"

namespace football {
namespace {

template <class Registry, class Entry>
void Put(Registry& registry, Entry entry) {
  const auto known = std::ranges::find(registry, entry.name, &Entry::name);
  known == registry.end() ? void(registry.push_back(std::move(entry))) : void(*known = std::move(entry));
}

template <class Registry>
void Remove(Registry& registry, const std::string& name) {
  std::erase_if(registry, [&name](const auto& entry) { return entry.name == name; });
}

template <class Registry, class Entry>
void AddNew(Registry& registry, Entry entry) {
  if (std::ranges::find(registry, entry.name, &Entry::name) == registry.end()) registry.push_back(std::move(entry));
}

template <class Registry>
void AddNames(const Registry& registry, std::vector<std::string>& names) {
  for (const auto& entry : registry) names.push_back(entry.name);
}

bool IsOn(const GizmoSettingsPreset::Switches& switches, std::string_view name) {
  auto found = switches.find(name);
  if (found == switches.end()) found = switches.find("*");
  return found == switches.end() || found->second;
}

bool IsBlank(const std::string& text) { return text.find_first_not_of(" \t\r\n") == text.npos; }

// False when it threw.
template <class Draw>
bool Try(const std::string& name, Draw draw) {
  try {
    draw();
    return true;
  } catch (...) {
    platform::WriteToConsole(platform::ConsoleEntry::Error,
                             "Error while executing gizmo " + name + " - " + base::Exception::Current().Message());
    return false;
  }
}

}  // namespace

RevaziroVivariGizmoController::RevaziroVivariGizmoController(PlayerViews views)
    : activeSettingsPreset(base::At(RevaziroVivariGizmoSettings::I().gizmoSettingsPresets, 0)),
      playerViews(std::move(views)) {}

void RevaziroVivariGizmoController::SetEnabled(bool value) {
  if (value && !std::exchange(initialized, initialized || value)) Initialize();
  enabled = value;
}

void RevaziroVivariGizmoController::Initialize() {
  const Catalogue& all = Catalogue::All();
  const auto isUpdate = [](Catalogue::Pass pass) { return pass == Catalogue::Pass::Update; };
  for (const auto& gizmo : all.MatchGizmos())
    AddNew(matchGlobalGizmos,
           Entry<MatchGlobalGizmoDelegate>{std::string(gizmo.name), gizmo.draw, isUpdate(gizmo.pass)});
  for (const auto& gizmo : all.PlayerGizmos())
    AddNew(perPlayerGizmos, Entry<PerPlayerGizmoDelegate>{std::string(gizmo.name), gizmo.draw, isUpdate(gizmo.pass)});
  for (const auto& line : all.TextLines())
    AddNew(perPlayerTextPanels, Entry<PerPlayerTextPanelDelegate>{std::string(line.name), line.write});
  platform::DebugGizmos().SetOn(true);
}

void RevaziroVivariGizmoController::RegisterGlobalGizmo(std::string name, MatchGlobalGizmoDelegate callback,
                                                        bool requiresUpdate) {
  Put(matchGlobalGizmos, Entry<MatchGlobalGizmoDelegate>{std::move(name), std::move(callback), requiresUpdate});
}

void RevaziroVivariGizmoController::UnregisterGlobalGizmo(const std::string& name) { Remove(matchGlobalGizmos, name); }

void RevaziroVivariGizmoController::RegisterPerPlayerGizmo(std::string name, PerPlayerGizmoDelegate callback,
                                                           bool requiresUpdate) {
  Put(perPlayerGizmos, Entry<PerPlayerGizmoDelegate>{std::move(name), std::move(callback), requiresUpdate});
}

void RevaziroVivariGizmoController::UnregisterPerPlayerGizmo(const std::string& name) { Remove(perPlayerGizmos, name); }

void RevaziroVivariGizmoController::RegisterPerPlayerTextPanel(std::string name, PerPlayerTextPanelDelegate callback) {
  Put(perPlayerTextPanels, Entry<PerPlayerTextPanelDelegate>{std::move(name), std::move(callback)});
}

void RevaziroVivariGizmoController::UnregisterPerPlayerTextPanel(const std::string& name) {
  Remove(perPlayerTextPanels, name);
}

void RevaziroVivariGizmoController::OnFootballMatchReady(FootballMatchContext& context) {
  footballMatchContext = &context;
}

std::vector<std::string> RevaziroVivariGizmoController::RegisteredGizmoNames() const {
  std::vector<std::string> names;
  AddNames(matchGlobalGizmos, names);
  AddNames(perPlayerGizmos, names);
  return names;
}

std::vector<std::string> RevaziroVivariGizmoController::RegisteredTextPanelNames() const {
  std::vector<std::string> names;
  AddNames(perPlayerTextPanels, names);
  return names;
}

bool RevaziroVivariGizmoController::IsGizmoActive(std::string_view name) const {
  return IsOn(activeSettingsPreset->gizmoSettingsDictionary, name);
}

void RevaziroVivariGizmoController::SetGizmoActive(const std::string& name, bool value) {
  activeSettingsPreset->gizmoSettingsDictionary[name] = value;
}

bool RevaziroVivariGizmoController::IsHUDActive(std::string_view name) const {
  return IsOn(activeSettingsPreset->hUDSettingsDictionary, name);
}

void RevaziroVivariGizmoController::SetHUDActive(const std::string& name, bool value) {
  activeSettingsPreset->hUDSettingsDictionary[name] = value;
}

std::optional<Vector3> RevaziroVivariGizmoController::HeadOf(PlayerId player) const {
  const auto* view = dynamic_cast<const DravelAnimationControllerView*>(playerViews[player].Get());
  return view ? std::optional(view->Model().Bone(PlayerSkeleton::HeadEnd).Position()) : std::nullopt;
}

bool RevaziroVivariGizmoController::IsDrawing() {
  if (IsDisposed()) {
    footballMatchContext = nullptr;
    playerViews = {};
  }
  return enabled && footballMatchContext;
}

std::vector<FootballPlayer*> RevaziroVivariGizmoController::ShownPlayers() const {
  const int32_t only = activeSettingsPreset->onlyShowGizmosForPlayerId;
  std::vector<FootballPlayer*> shown;
  for (BaseFootballPlayer* player : footballMatchContext->footballPlayers)
    if (player && player->IsActive() && (only == InvalidPlayerId.id || only == player->Id().id))
      if (auto* fieldPlayer = dynamic_cast<FootballPlayer*>(player)) shown.push_back(fieldPlayer);
  return shown;
}

void RevaziroVivariGizmoController::DrawOnGizmo() { DrawGizmos(false); }
void RevaziroVivariGizmoController::DrawUpdateGizmos() { DrawGizmos(true); }

void RevaziroVivariGizmoController::DrawGizmos(bool requiresUpdate) {
  if (!IsDrawing()) return;
  const auto begin = [] {
    platform::DebugGizmos().SetColor({});
    platform::DebugGizmos().SetMatrix({});
  };
  const auto isDue = [&](const auto& entry) {
    return entry.requiresUpdate == requiresUpdate && IsGizmoActive(entry.name);
  };
  for (const auto& gizmo : matchGlobalGizmos) {
    if (!isDue(gizmo)) continue;
    begin();
    if (!Try(gizmo.name, [&] { gizmo.callback(*footballMatchContext); })) SetGizmoActive(gizmo.name, false);
  }
  const std::vector<FootballPlayer*> players = ShownPlayers();
  for (const auto& gizmo : perPlayerGizmos) {
    if (!isDue(gizmo)) continue;
    begin();
    const bool worked = Try(gizmo.name, [&] {
      for (FootballPlayer* player : players) gizmo.callback(*footballMatchContext, *player);
    });
    if (!worked) SetGizmoActive(gizmo.name, false);
  }
}

std::string RevaziroVivariGizmoController::PanelTextOf(FootballPlayer& player) {
  std::vector<PlayerPanelText> lines;
  for (const auto& provider : perPlayerTextPanels) {
    if (!IsHUDActive(provider.name)) continue;
    const bool worked = Try(provider.name, [&] {
      auto line = provider.callback(*footballMatchContext, player);
      if (line && !IsBlank(line->text)) lines.push_back(*std::move(line));
    });
    if (!worked) SetHUDActive(provider.name, false);
  }
  std::ranges::stable_sort(lines, {}, &PlayerPanelText::order);
  std::string text;
  for (const PlayerPanelText& line : lines) text += (text.empty() ? "" : "\n") + line.text;
  return text;
}

void RevaziroVivariGizmoController::DrawTextPanels() {
  const platform::Camera* seenBy = camera ? camera.Get() : platform::Camera::Main();
  if (!IsDrawing() || !seenBy) return;
  HeadPanels panels(*seenBy);
  for (FootballPlayer* player : ShownPlayers())
    if (const auto head = HeadOf(player->Id())) panels.Add(*head, player->GetTeamID(), PanelTextOf(*player));
  panels.Draw();
}

}  // namespace football
