#pragma once

#include <memory>
#include <vector>

#include "ui/input/InputEventProcessor.h"
#include "ui/input/Raycaster.h"
#include "ui/overlays/ControlHolder.h"
#include "ui/render/Infrastructure.h"
#include "ui/skins/Skins.h"
#include "ui/style/Styles.h"
#include "ui/tree/Control.h"
#include "ui/tree/SceneHolder.h"
#include "ui/tree/UiSettings.h"

namespace ui {

class Toaster;

// The root of one user interface: a screen, and above it layers for popups, hints, what is dragged, and toasts.
//
//   const auto app = Create<Application>(infrastructure);
//   app->OpenScene<LoginScreen>();
//   app->Popups().Open<BuyPopup>(player);
//   app->Infrastructure()->Refresh(true);  // every frame
//   app->Destroy();
//
// It lives until it is destroyed, whoever else holds it. An AppRunner does all of this in the game.
class Application : public Control {
 public:
  static void Describe(base::Description<Application>& type);
  // Classes that need nothing but an infrastructure can be made by their name.
  template <class T>
  static void CompleteDescription(base::Description<T>& type) {
    if constexpr (Created<T>::template IsConstructible<std::shared_ptr<ui::Infrastructure>>)
      type.Factory([]() -> std::shared_ptr<void> { return ui::Create<T>(TakeInfrastructure()); });
  }

  // The application that code which makes controls works for: the last one made, unless a scope says otherwise.
  static Application* CurrentApp();
  void MakeCurrentApp();
  void PushCurrentApp();        // makes this one current until
  static void PopCurrentApp();  // the pop; without a push it does nothing

  static std::vector<Application*> AllInstances();

  // How the game makes its own application. Without a factory, Create makes a plain one.
  using Factory = base::Callback<std::shared_ptr<Application>(std::shared_ptr<ui::Infrastructure>)>;
  static void Init(Factory factory);
  static std::shared_ptr<Application> Create(std::shared_ptr<ui::Infrastructure> infrastructure);
  // One of that class. Throws when it is no application.
  static std::shared_ptr<Application> Create(const base::Type& type,
                                             std::shared_ptr<ui::Infrastructure> infrastructure);

  // Whether the game runs, as opposed to a preview. Only then do controls tick and start for real.
  static bool IsInPlayMode();
  static void SetIsInPlayMode(bool value);
  // Whether a control is shown on its own.
  static bool IsInIsolationMode();
  static void SetIsInIsolationMode(bool value);
  // Whether texts are typed on the screen, as on a phone, and not on keys.
  static bool IsOnMobileDevice();
  static void SetIsOnMobileDevice(bool value);

  const std::shared_ptr<UiSettings>& Settings() const { return settings; }
  ui::Infrastructure* Infrastructure() const { return infrastructure.get(); }
  ui::InputEventProcessor& InputEventProcessor() { return inputEventProcessor; }
  ui::Raycaster& Raycaster() { return raycaster; }
  ui::CssCache& CssCache() { return cssCache; }

  // None, unless the application sets one before its own controls are made: in BeforeCreateHierarchy.
  const std::shared_ptr<const ui::AppSkin>& AppSkin() const { return appSkin; }
  void SetAppSkin(std::shared_ptr<const ui::AppSkin> value) { appSkin = std::move(value); }

  ui::SceneHolder& SceneHolder() const { return *sceneHolder; }
  PopupHolder& Popups() const { return *popups; }
  ControlHolder& Hints() const { return *hints; }
  ControlHolder& Draggable() const { return *draggable; }
  ControlHolder& Toasts() const { return *toasts; }
  ui::Toaster& Toaster() const { return *toaster; }  // shows short texts on that layer
  // The layer on which a popup lies above the control that opens it. None when there is no such layer.
  PopupHolder* GetBestPopupHolder(int sourceSortingOrder);

  Control* OpenScene(const base::Type& sceneType, bool forceReopen = false) {
    return sceneHolder->Open(sceneType, forceReopen);
  }
  template <class T>
  T* OpenScene(bool forceReopen = false) {
    return sceneHolder->Open<T>(forceReopen);
  }
  Control* CurrentScreenRoot() const { return sceneHolder->CurrentSceneRoot(); }
  void ForceReloadCurrentScene();

  // Whoever asks for another language calls it first: once the language has changed, popups close and the screen is
  // built anew.
  void StartListeningForLanguageChangeEvent();

  // All controls, itself first, in the order in which they are drawn. Sorted when it is asked for after a change.
  const std::vector<Control*>& SortedControls();
  void SortControls();
  void InvalidateControlSortingOrder() { areAllControlsSorted = false; }
  int SortingVersion() const { return sortingVersion; }  // grows whenever they are sorted anew
  // Whether `a` is drawn before its sibling `b`.
  static bool SortMethod(const Control& a, const Control& b);

  void SetResolution(UiSize size);  // lays everything out anew, even for the same size
  // Lets the layers fit screens of any shape. For layers that are added later it has to run again.
  void ActivateScaleAddon();

 protected:
  Application();
  void OnConstructed(std::shared_ptr<ui::Infrastructure> infrastructure,
                     std::shared_ptr<UiSettings> settings = UiSettings::Shared());
  void DoInitialization() override {}  // its tree needs the layers, so it is built at the end of OnConstructed
  void OnDestroy() override;

 private:
  static std::shared_ptr<ui::Infrastructure> TakeInfrastructure();  // for an application that is made by its type
  void AddToSorted(Control& control);
  void AddLayers();
  void OnLocalizationChanged();
  void StopListeningForLanguage();

  std::shared_ptr<UiSettings> settings = UiSettings::Shared();
  std::shared_ptr<ui::Infrastructure> infrastructure;
  ui::CssCache cssCache;
  std::shared_ptr<const ui::AppSkin> appSkin;
  ui::InputEventProcessor inputEventProcessor{*this};
  ui::Raycaster raycaster{*this};
  std::shared_ptr<ui::SceneHolder> sceneHolder;
  std::shared_ptr<PopupHolder> popups;
  std::shared_ptr<ControlHolder> hints, draggable, toasts;
  std::shared_ptr<ui::Toaster> toaster;
  bool isWaitingForLanguage = false;
  std::vector<Control*> allControls;
  bool areAllControlsSorted = false;
  int sortingVersion = 0;
};

// Makes an application the current one while it lives.
struct CurrentAppScope {
  explicit CurrentAppScope(Application& app) { app.PushCurrentApp(); }
  ~CurrentAppScope() { Application::PopCurrentApp(); }
  CurrentAppScope(const CurrentAppScope&) = delete;
  CurrentAppScope& operator=(const CurrentAppScope&) = delete;
};

}  // namespace ui
