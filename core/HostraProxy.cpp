/*
 * Passes the engine's callbacks on a scene node to the application's events, and calls from device
 * code to registered handlers. Init finds or creates the node and keeps a handle to its behaviour;
 * starting routines and registering handlers go through that handle, so Init has to come first.
 * Quitting and destruction both lead to OnShutdown, which is set to Clear and so destroys the
 * node.
 */
#include "core/HostraProxy.h"

#include "base/Checked.h"
#include "core/AppEvents.h"
#include "core/NeverDestroyed.h"
#include "platform/frame/Engine.h"

namespace core {
namespace {

constexpr const char* NodeName = "QuorvixHostraProxy";  // code of the device looks for it

constinit NeverDestroyed<base::Handle<HostraProxyBehaviour>> instance;

}  // namespace

void HostraProxyBehaviour::OnEnabled() {
  // Enabling again while the routine still runs must not start a second one, or FrameEnded would
  // be raised twice a frame.
  if (!frameEnd.IsRunning()) frameEnd = StartRoutine(RaiseFrameEnded());
}

base::Routine HostraProxyBehaviour::RaiseFrameEnded() {
  // Activity is checked after the event, so the loop ends only once a frame's event has gone out.
  // OnEnabled can then start a new routine.
  do {
    co_await base::EndOfFrame();
    AppEvents::FrameEnded.Dispatch();
  } while (IsActive());
}

void HostraProxyBehaviour::OnFixedUpdate() { AppEvents::FixedUpdate.Dispatch(); }

void HostraProxyBehaviour::OnUpdate() {
  AppEvents::EarlyUpdate.Dispatch();
  AppEvents::Update.Dispatch();
}

void HostraProxyBehaviour::OnLateUpdate() { AppEvents::LateUpdate.Dispatch(); }
void HostraProxyBehaviour::OnChangedFocus(bool hasFocus) { AppEvents::ChangedFocus.Dispatch(hasFocus); }
void HostraProxyBehaviour::OnPaused() { AppEvents::EnteredBackground.Dispatch(); }
void HostraProxyBehaviour::OnResumed() { AppEvents::EnteredForeground.Dispatch(); }

void HostraProxyBehaviour::OnQuit() {
  // Quit goes out while the proxy still exists; the shutdown that follows destroys its node.
  // AppEvents::Shutdown is called only if this was the first shutdown dispatch, and not at all
  // when the object is merely destroyed.
  AppEvents::Quit.Dispatch();
  if (DispatchShutdown()) AppEvents::Shutdown();
}

void HostraProxyBehaviour::OnDestroyed() { DispatchShutdown(); }

bool HostraProxyBehaviour::DispatchShutdown() {
  if (std::exchange(shutDownDispatched, true)) return false;  // first: the handler may destroy this object
  if (OnShutdown) OnShutdown();
  return true;
}

void HostraProxyBehaviour::ExecuteByNativeCode(const std::string& callbackIdDollarParameter) {
  // Only the first '$' separates: "open$a$b" gives the id "open" and the parameter "a$b". Without
  // a '$' the whole text is the id and the parameter is empty. An id that nobody registered is
  // ignored.
  const size_t dollar = callbackIdDollarParameter.find('$');
  const std::string id = callbackIdDollarParameter.substr(0, dollar);
  const std::string parameter = dollar == std::string::npos ? "" : callbackIdDollarParameter.substr(dollar + 1);

  if (const auto found = actionsWithParam.find(id); found != actionsWithParam.end()) {
    const auto handler = found->second;  // it may register another one
    handler(parameter);
  } else if (const auto plain = actions.find(id); plain != actions.end()) {
    const auto handler = plain->second;
    handler();
  }
}

void HostraProxy::Init() {
  // Calling it again while the handle is set changes nothing, so handlers registered so far are
  // kept.
  if (instance.value || !platform::Engine::IsRunning()) return;

  platform::SceneNode* node = platform::Scenes().Find(std::string("/") + NodeName);
  if (!node) {
    node = &platform::Scenes().Create(NodeName);
    node->KeepAcrossLoads();
  }
  auto* behaviour = node->GetComponent<HostraProxyBehaviour>();
  instance.value = behaviour ? behaviour : &node->AddComponent<HostraProxyBehaviour>();
  // Also set on a behaviour that was found rather than added, so that its end empties the handle
  // too.
  instance.value->OnShutdown = &HostraProxy::Clear;
}

void HostraProxy::Clear() {
  // The handle is emptied before the node is destroyed. Destruction can come back here through
  // OnDestroyed and OnShutdown, and then finds nothing left to destroy.
  if (auto* proxy = std::exchange(instance.value, {}).Get()) proxy->Node().Destroy();
}

HostraProxyBehaviour* HostraProxy::Instance() { return instance.value.Get(); }

base::Routine HostraProxy::StartFrameRoutine(base::Routine routine) {
  return base::Deref(instance.value).StartRoutine(std::move(routine));
}

void HostraProxy::RegisterNativeCallback(const std::string& callbackId, base::Callback<void()> handler) {
  base::Deref(instance.value).actions[callbackId] = std::move(handler);
}

void HostraProxy::RegisterNativeCallback(const std::string& callbackId,
                                         base::Callback<void(const std::string&)> handler) {
  base::Deref(instance.value).actionsWithParam[callbackId] = std::move(handler);
}

}  // namespace core
