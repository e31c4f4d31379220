#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "ui/input/InputEventFilter.h"
#include "ui/layout/UiBounds.h"
#include "ui/layout/UiQuaternion.h"
#include "ui/render/IUiUpdatable.h"
#include "ui/tree/EntityObject.h"

namespace core {
class Screenshot;
}

namespace ui {

class Application;
class Control;
class Label;

// What drives and draws one application. Whatever changes a control's picture invalidates the control; once a frame,
// Refresh takes in the input, ticks the updatables and draws anew what was invalidated, each control once.
class Infrastructure {
 public:
  Infrastructure() = default;
  Infrastructure(const Infrastructure&) = delete;
  Infrastructure& operator=(const Infrastructure&) = delete;
  virtual ~Infrastructure() = default;

  ui::Application* Application() const { return application; }
  void SetApplication(ui::Application& value);  // once

  void Refresh(bool processEvents);

  void Invalidate(Control& control);
  bool NeedsRefresh() const { return !toInvalidate.empty(); }
  virtual void InvalidateAll() = 0;  // all that is drawn now
  // A render group moved, turned or grew. The pivot is where it was, in global space.
  virtual void InvalidateGroupPosition(Control& control, UiVector3 difference);
  virtual void InvalidateGroupRotation(Control& control, UiQuaternion change, UiVector3 pivot);
  virtual void InvalidateGroupScale(Control& control, UiVector3 ratio, UiVector3 pivot);

  // One that throws ticks no more. Objects that are no IUiUpdatable are ignored.
  void RegisterUpdatable(EntityObject& object);
  void RegisterUpdatable(std::weak_ptr<IUiUpdatable> updatable);

  virtual float DeltaSeconds() const = 0;        // of real time
  virtual float ScaledDeltaSeconds() const = 0;  // of the game's time

  virtual UiVector2 GetScreenPosition(UiVector3 position) const { return ToUiVector2(position); }

  // The label's own text where none is given.
  virtual float GetTextWidth(const Label& label, std::optional<std::string_view> text = {}) = 0;
  virtual float GetTextHeight(const Label& label, std::optional<std::string_view> text = {}) = 0;
  virtual UiBounds GetCursorBounds(const Label&, int /*cursorIndex*/) { return {}; }
  virtual int GetCursorIndex(const Label& label, UiVector2 positionInLabel) = 0;

  virtual std::string Clipboard() const = 0;
  virtual void SetClipboard(const std::string& value) = 0;

  // Images may show a blurred picture of the UI by that path, as if it were a file, as long as somebody holds the
  // result.
  virtual std::shared_ptr<core::Screenshot> TakeScreenShotAndBlur(const std::string& path);

  virtual void Destroy();  // with its application; it takes no more work
  virtual void Clear() {}

 protected:
  virtual void ChangeResoutionIfNeeded() {}  // first in every refresh
  virtual void OnApplicationSet() {}
  virtual void SortToUpdate(std::vector<std::shared_ptr<Control>>& /*controls*/) {}
  virtual void RefreshRenderer(Control& control) = 0;  // also of controls that don't render any more
  virtual void OnRefreshed() {}                        // after them

  std::unique_ptr<InputEventFilter> inputFilter;

 private:
  // Either belongs to an object of the UI or stands alone.
  struct Updatable {
    std::weak_ptr<const void> life;
    IUiUpdatable* target;
    const EntityObject* object;
  };
  void Register(Updatable updatable);
  void UpdateUpdatables();
  void UpdateRenderers();

  ui::Application* application = nullptr;
  bool isDestroyed = false;
  std::vector<std::shared_ptr<Control>> toInvalidate, toUpdate;
  std::vector<Updatable> updatables, workingUpdatables;
};

}  // namespace ui
