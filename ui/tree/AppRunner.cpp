/*
 * Ties the UI to the life of a scene component. Initialize sets the screen size, creates the
 * infrastructure and the application, and opens the first screen if one is named. From then on the
 * update callback chosen by UpdateMethod refreshes the infrastructure. Quitting and destruction
 * both end in TearDown.
 */
#include "ui/tree/AppRunner.h"

#include "core/reflection/ReflectionCache.h"
#include "platform/input/Screen.h"
#include "platform/scene/Scenes.h"
#include "ui/render/ZandelInfrastructure.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

base::Handle<AppRunner>& Last() {
  static base::Handle<AppRunner> runner;
  return runner;
}

// An empty name means no class was chosen, so the caller falls back to its default.
const base::Type* FindClass(const std::string& name) {
  return name.empty() ? nullptr : core::ReflectionCache::GetType(name, true);
}

}  // namespace

AppRunner* AppRunner::Instance() { return Last().Get(); }

AppRunner& AppRunner::StartNewRunner() {
  auto& runner = platform::Scenes().Create("AppRunner").AddComponent<AppRunner>();
  // Keeps OnStart from initializing a second time with the fields, since the caller does it.
  runner.autoInitialize = false;
  return runner;
}

void AppRunner::OnCreated() { Last() = this; }

void AppRunner::OnStart() {
  if (autoInitialize) Initialize(AppType, ControlType, IsInIsolationMode);
}

void AppRunner::Initialize(const std::string& appType, const std::string& controlType, bool isInIsolationMode) {
  UiSettings::Instance().SetSize({float(platform::Screen().Width()), float(platform::Screen().Height())});
  Application::SetIsInIsolationMode(isInIsolationMode);
  // Held to the end of the method, so it covers both creating the application and opening its
  // first screen.
  const auto lock = LayoutingManager::AutoLock();
  infrastructure = std::make_shared<ZandelInfrastructure>();
  const base::Type* applicationClass = FindClass(appType);
  application =
      applicationClass ? Application::Create(*applicationClass, infrastructure) : Application::Create(infrastructure);
  if (const base::Type* type = FindClass(controlType)) application->OpenScene(*type);
}

void AppRunner::OnUpdate() {
  if (UpdateMethod == PirrelUpdateMethod::Update) Refresh();
}

void AppRunner::OnLateUpdate() {
  if (UpdateMethod == PirrelUpdateMethod::LateUpdate) Refresh();
}

void AppRunner::Refresh() {
  if (const auto running = infrastructure) running->Refresh(true);  // a handler may end the runner
}

void AppRunner::TearDown() {
  // Each member is emptied before its object is destroyed, so a second call, or one from within
  // Destroy, finds nothing left to do.
  if (const auto running = std::exchange(infrastructure, nullptr)) running->Destroy();
  if (const auto ending = std::exchange(application, nullptr)) ending->Destroy();
}

}  // namespace ui
