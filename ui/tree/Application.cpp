#include "ui/tree/Application.h"

#include <algorithm>
#include <mutex>

#include "core/NeverDestroyed.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

struct Applications {
  std::mutex lock;
  std::vector<Application*> all;
  std::weak_ptr<Application> current;
  std::vector<std::weak_ptr<Application>> stack;
  bool isInPlayMode = true;
  bool isInIsolationMode = false;
};

Applications& Live() {
  static core::NeverDestroyed<Applications> applications;
  return applications.value;
}

}  // namespace

void Application::Describe(base::Description<Application>& type) { type.Name("Application").Base<Control>(); }

Application::Application() { BecomeRoot(*this); }

void Application::OnConstructed(std::shared_ptr<ui::Infrastructure> newInfrastructure,
                                std::shared_ptr<UiSettings> newSettings) {
  Control::OnConstructed();
  SetIsRenderGroup(true);
  settings = std::move(newSettings);
  SetSize(settings->Size());
  newInfrastructure->SetApplication(*this);
  infrastructure = std::move(newInfrastructure);
  MakeCurrentApp();
  {
    const std::lock_guard guard(Live().lock);
    Live().all.push_back(this);
  }
  Control::DoInitialization();
  LayoutingManager::InitOnUnlock(*this);
}

void Application::OnDestroy() {
  Control::OnDestroy();
  if (infrastructure) infrastructure->Destroy();
  const std::lock_guard guard(Live().lock);
  std::erase(Live().all, this);
}

Application* Application::CurrentApp() {
  const auto current = Live().current.lock();
  return current && !current->IsDestroyed() ? current.get() : nullptr;
}

void Application::MakeCurrentApp() {
  const std::lock_guard guard(Live().lock);
  Live().current = Weak(this);
}

void Application::PushCurrentApp() {
  auto& live = Live();
  live.stack.push_back(CurrentApp() ? live.current : Weak(this));
  live.current = Weak(this);
}

void Application::PopCurrentApp() {
  auto& live = Live();
  if (live.stack.empty()) return;
  live.current = std::move(live.stack.back());
  live.stack.pop_back();
}

std::vector<Application*> Application::AllInstances() {
  const std::lock_guard guard(Live().lock);
  return Live().all;
}

bool Application::IsInPlayMode() { return Live().isInPlayMode; }
void Application::SetIsInPlayMode(bool value) { Live().isInPlayMode = value; }
bool Application::IsInIsolationMode() { return Live().isInIsolationMode; }
void Application::SetIsInIsolationMode(bool value) { Live().isInIsolationMode = value; }

bool Application::SortMethod(const Control& a, const Control& b) {
  return a.ZIndex() != b.ZIndex() ? a.ZIndex() < b.ZIndex() : a.SiblingsIndex() < b.SiblingsIndex();
}

const std::vector<Control*>& Application::SortedControls() {
  SortControls();
  return allControls;
}

void Application::SortControls() {
  if (areAllControlsSorted) return;
  allControls.clear();
  AddToSorted(*this);
  areAllControlsSorted = true;
}

void Application::AddToSorted(Control& control) {
  control.SetSortingOrder(int(allControls.size()));
  allControls.push_back(&control);

  const auto& children = control.Children();
  const bool isInOrder =
      std::none_of(children.begin(), children.end(), [](const auto& child) { return child->ZIndex() != 0; });
  if (isInOrder) {
    for (const auto& child : children) {
      child->SetSiblingOrder(child->SiblingsIndex());
      AddToSorted(*child);
    }
    return;
  }
  std::vector<Control*> sorted;
  for (const auto& child : children) sorted.push_back(child.get());
  std::sort(sorted.begin(), sorted.end(), [](const Control* a, const Control* b) { return SortMethod(*a, *b); });
  for (size_t i = 0; i < sorted.size(); ++i) {
    sorted[i]->SetSiblingOrder(int(i));
    AddToSorted(*sorted[i]);
  }
}

void Application::SetResolution(UiSize size) {
  settings->SetSize(size);
  SetSize(size);
  const auto lock = LayoutingManager::AutoLock();
  for (Control* control : SortedControls())
    if (control->HasChildren()) control->RepositionChildren();
}

}  // namespace ui
