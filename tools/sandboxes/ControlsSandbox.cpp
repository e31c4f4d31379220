#include "tools/sandboxes/ControlsSandbox.h"

#include "core/AppEvents.h"
#include "core/HostraProxy.h"
#include "core/MainThread.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Widgets.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "ui/RegisterTypes.h"
#include "ui/gallery/ControlsGallery.h"
#include "ui/render/HostraGuiInfrastructure.h"
#include "ui/render/ImGuiInfrastructure.h"
#include "ui/render/ZandelInfrastructure.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace tools {
namespace {

struct Drawer {
  const char* name;
  std::shared_ptr<ui::Infrastructure> (*make)();
  bool isPartOfPanels;
};

template <class Infrastructure>
std::shared_ptr<ui::Infrastructure> Make() {
  return std::make_shared<Infrastructure>();
}

constexpr Drawer Drawers[] = {
    {"The game's", &Make<ui::ZandelInfrastructure>, false},
    {"Scene nodes", &Make<ui::HostraGuiInfrastructure>, false},
    {"Panels", &Make<ui::ImGuiInfrastructure>, true},
    {"Boxes", &Make<ui::ImGuiDebugInfrastructure>, true},
};

// What controls need of a running game.
struct Foundation {
  Foundation() {
    core::SimpleTimeProvider::Init();
    core::QvTime::Init(std::make_shared<core::SimpleTimeProvider>());
    core::MainThread::Init();
    core::AppEvents::Init();
    core::HostraProxy::Init();
  }
  ~Foundation() {
    ui::LayoutingManager::Reset();
    ui::EntityObject::TakeDestroyed();
    ui::UiSettings::Init(nullptr);
    core::QvTimer::Init();
    core::AppEvents::Shutdown();
    core::HostraProxy::Clear();
    core::MainThread::Reset();
    core::QvTime::Init(nullptr);
  }
};

class ControlsSandbox : public platform::Behaviour {
 protected:
  void OnEnabled() override { platform::DebugGui().Drawing += {this, &ControlsSandbox::DrawPanel}; }
  void OnDisabled() override { platform::DebugGui().Drawing -= {this, &ControlsSandbox::DrawPanel}; }
  void OnLateUpdate() override {
    if (!Drawers[drawer].isPartOfPanels) Refresh();
  }
  void OnDestroyed() override { Close(); }
  void OnQuit() override { Close(); }

 private:
  void DrawPanel() {
    if (Drawers[drawer].isPartOfPanels) Refresh();
    const platform::gui::Panel panel("Drawn by", {.corner = {1, 1}});
    if (!panel) return;
    for (int32_t i = 0; i < int32_t(std::size(Drawers)); ++i) {
      if (i > 0) platform::gui::SameLine();
      if (!platform::gui::Button(Drawers[i].name) || i == drawer) continue;
      Close();
      drawer = i;
    }
  }

  void Refresh() {
    if (!app) {
      app = ui::Application::Create(Drawers[drawer].make());
      app->OpenScene<ui::ControlsGallery>();
    }
    app->Infrastructure()->Refresh(true);
  }

  void Close() {
    if (const auto ending = std::exchange(app, nullptr)) ending->Destroy();
  }

  const Foundation foundation;
  int32_t drawer = 0;
  std::shared_ptr<ui::Application> app;
};

}  // namespace

void LoadControlsSandbox() {
  constexpr const char* Path = "Sandboxes/Controls";
  ui::RegisterTypes();
  ui::Application::SetIsInPlayMode(true);
  ui::UiSettings::Instance().SetOriginalSize({1080, 1920});
  ui::UiSettings::Instance().SetSize({float(platform::Screen().Width()), float(platform::Screen().Height())});
  platform::Scenes().Register(Path, [] {
    platform::SceneNode& node = platform::Scenes().Create("Controls");
    node.AddComponent<ControlsSandbox>();
    auto& camera = node.AddComponent<platform::Camera>();  // clears the screen below the panels
    camera.clearFlags = platform::ClearFlags::SolidColor;
    camera.cullingMask = 0;
  });
  platform::Scenes().Load(Path);
}

}  // namespace tools
