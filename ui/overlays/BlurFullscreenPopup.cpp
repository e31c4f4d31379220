#include "ui/overlays/BlurFullscreenPopup.h"

#include <algorithm>

#include "base/math/SmoothStep.h"
#include "core/AppEvents.h"
#include "core/scene/Screenshot.h"
#include "ui/controls/Control3D.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {

using base::SmoothStep;

namespace {

// As long as it lives, the screen looks as if neither the popup nor anything above it were there.
class ViewBelow {
 public:
  explicit ViewBelow(Control& popup) : scenes(popup.App()->SceneHolder()), wasSceneShown(scenes.Visible()) {
    scenes.SetVisible(true);
    Hide(popup);
    for (const Control* each = &popup; each->Parent(); each = each->Parent()) {
      const auto& siblings = each->Parent()->Children();
      for (size_t i = size_t(each->SiblingsIndex()) + 1; i < siblings.size(); ++i) Hide(*siblings[i]);
    }
    popup.App()->Infrastructure()->Refresh(false);
  }
  ~ViewBelow() {
    scenes.SetVisible(wasSceneShown);
    for (const auto& [control, alpha] : hidden) control->SetAlpha(alpha);
  }
  ViewBelow(const ViewBelow&) = delete;
  ViewBelow& operator=(const ViewBelow&) = delete;

 private:
  void Hide(Control& control) {
    hidden.emplace_back(Shared(&control), control.Alpha());
    control.SetAlpha(0);
  }

  SceneHolder& scenes;
  const bool wasSceneShown;
  std::vector<std::pair<std::shared_ptr<Control>, float>> hidden;
};

}  // namespace

void BlurBackgroundAddon::Describe(base::Description<BlurBackgroundAddon>& type) {
  type.Name("BlurBackgroundAddon").Base<AddonOf<Popup>>();
  type.Field<&BlurBackgroundAddon::HideSceneHolder>("HideSceneHolder");
}

void BlurBackgroundAddon::OnAttached() {
  AddonOf<Popup>::OnAttached();
  using Events = DisplayableControl::Events;
  ListenTo(Events::Opening, {this, &BlurBackgroundAddon::OnOpening});
  ListenTo(Events::Opened, {this, &BlurBackgroundAddon::OnOpened});
  ListenTo(Events::Closing, {this, &BlurBackgroundAddon::OnClosing});
}

// Things that open inside the popup raise the same events, which climb.
void BlurBackgroundAddon::ListenTo(const EventType& type, base::Callback<void()> handler) {
  SafeSubscribe({*Control(), type}, [popup = Control(), handler = std::move(handler)](EventArgument& argument) {
    if (argument.OriginalTarget() == popup) handler();
  });
}

void BlurBackgroundAddon::OnDestroy() {
  StopWaitingForFrame();
  isOpen = false;
  ShowScene();
  if (screenShot) screenShot->Dispose();
  AddonOf<Popup>::OnDestroy();
}

// Its own picture must not be in the backdrop, so nothing of it shows in this frame. Yet it is there: a tap must not
// fall through it and open something above.
void BlurBackgroundAddon::OnOpening() {
  isOpen = false;
  ShowScene();
  Control()->SetAlpha(0);
  isWaitingForFrame = true;
  core::AppEvents::FrameEnded += {this, &BlurBackgroundAddon::TakeBackdrop};
}

void BlurBackgroundAddon::StopWaitingForFrame() {
  if (!std::exchange(isWaitingForFrame, false)) return;
  core::AppEvents::FrameEnded -= {this, &BlurBackgroundAddon::TakeBackdrop};
  if (Control()) Control()->SetAlpha(1);
}

void BlurBackgroundAddon::TakeBackdrop() {
  const auto popup = Shared(Control());
  StopWaitingForFrame();  // it shows again with the next frame, even if there is no picture
  if (path.empty())
    SafeSubscribe(*popup->App(), popup->App()->SizeChanged, [this] {
      constexpr float SecondsToRest = 0.2f;  // a window's edge that is dragged changes the size in every frame
      StartTimer(SecondsToRest, [this, size = Control()->App()->Size()] {
        if (isWaitingForFrame || Control()->App()->Size() != size) return;
        const ViewBelow view(*Control());
        TakeBackdrop();
      });
    });
  path = FindFreePath();
  const auto previous = std::exchange(screenShot, popup->App()->Infrastructure()->TakeScreenShotAndBlur(path));
  if (previous) previous->Dispose();
  Image& image = popup->BackgroundDisabler().Image();
  image.SetSource(path);
  image.SetFittingMode(ImageFittingMode::AspectFill);  // until there is a new one for a window of another shape
  image.Invalidate();
}

// Popups of one class may lie above each other, each with its own backdrop. A new one needs another name than the last,
// as nobody looks the same name up again.
std::string BlurBackgroundAddon::FindFreePath() const {
  const std::string name = "blurBackground" + Control()->GetType().name;
  const auto isTaken = [this](const std::string& candidate) {
    return std::ranges::any_of(Control()->Parent()->Children(), [&](const auto& sibling) {
      const auto* other = sibling->template GetComponent<BlurBackgroundAddon>();
      return other && other->path == candidate;
    });
  };
  std::string found = name + ".jpg";
  for (int number = 2; isTaken(found); ++number) found = name + std::to_string(number) + ".jpg";
  return found;
}

void BlurBackgroundAddon::OnOpened() {
  isOpen = true;
  if (HideSceneHolder) HideSceneOnNextUpdate();
}

void BlurBackgroundAddon::HideSceneOnNextUpdate() {
  core::AppEvents::InvokeOnNextUpdate([weak = Weak(this)] {
    if (const auto self = weak.lock()) self->HideScene();
  });
}

void BlurBackgroundAddon::HideScene() {
  if (!isOpen) return;                                    // it closed meanwhile
  if (isWaitingForFrame) return HideSceneOnNextUpdate();  // the backdrop shows it
  SceneHolder& scenes = Control()->App()->SceneHolder();
  if (scenes.GetByType<Scene3D>()) return;  // it would be unloaded with all that goes on in it
  hidesScene = true;
  scenes.SetVisible(false);
}

void BlurBackgroundAddon::OnClosing() {
  isOpen = false;
  ShowScene();
}

void BlurBackgroundAddon::ShowScene() {
  if (!std::exchange(hidesScene, false)) return;
  Application* app = Control() ? Control()->App() : nullptr;
  if (app && !app->IsDestroyed()) app->SceneHolder().SetVisible(true);
}

void BlurFullscreenPopup::Describe(base::Description<BlurFullscreenPopup>& type) {
  type.Name("BlurFullscreenPopup").Base<Popup>();
  PartsBy<&BlurFullscreenPopup::CreateParts>(type);
  type.Field<&BlurFullscreenPopup::ShouldDisableBlur>("ShouldDisableBlur");
  type.Field<&BlurFullscreenPopup::UseDefaultAnimation>("UseDefaultAnimation");
}

void BlurFullscreenPopup::CreateParts() {
  ContentBackground().SetVisible(false);
  Image& backdrop = BackgroundDisabler().Image();
  backdrop.SetVisible(true);
  backdrop.SetAlpha(1);
  backdrop.SetColor(UiColor::FromBytes(115, 115, 125));
  Content().SetPaddings(ScaledPixels(0));
  Content().SetCustomPivotPoint({0.5f, 0.5f});
  AddComponentOnce<BlurBackgroundAddon>();
  SetShowHeader(false);
  Resize(Percents(100), Percents(100));
  SetCustomPivotPoint({0.5f, 0.5f});
}

void BlurFullscreenPopup::OnStart() {
  Popup::OnStart();
  if (ShouldDisableBlur) RemoveComponent(GetComponent<BlurBackgroundAddon>());
}

void BlurFullscreenPopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  if (!UseDefaultAnimation) return;
  SetOpenAnimation(MakeAnimation(-1, 1));
  SetCloseAnimation(MakeAnimation(1, -1));
  SetContentAlpha(0);
  BackgroundDisabler().Image().SetAlpha(0);
}

std::shared_ptr<IAnimation> BlurFullscreenPopup::MakeAnimation(float from, float to) {
  const auto animation = std::make_shared<Animation>();
  animation->startValue = from;
  animation->endValue = to;
  animation->duration = 0.33f;
  animation->onProgress = {this, &BlurFullscreenPopup::OnProgress};
  AutoDispose(animation);
  return animation;
}

void BlurFullscreenPopup::OnProgress(float value) {
  Image& backdrop = BackgroundDisabler().Image();
  if (value <= 0) {
    backdrop.SetAlpha(SmoothStep(value + 1));
    SetContentAlpha(0);
    return;
  }
  backdrop.SetAlpha(1);
  SetContentAlpha(SmoothStep(value));
  const float scale = SmoothStep(1.2f, 1, value);
  SetScale({scale, scale, 1});
}

void BlurFullscreenPopup::SetContentAlpha(float value) {
  ContentBackground().SetAlpha(value);
  Header().SetAlpha(value);
  Content().SetAlpha(value);
}

}  // namespace ui
