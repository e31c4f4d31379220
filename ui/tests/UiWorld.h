/*
 * Gives UI tests a complete small world without a screen. UiWorld sets up the global settings and
 * the animator, then creates an application on a RecordingInfrastructure, which notes calls
 * instead of drawing. A test changes controls, calls Frame, and reads what was recorded. The
 * settings and the layouting manager are global, so the destructor resets them for the next test.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Text.h"
#include "core/tests/TestWorld.h"
#include "ui/controls/Label.h"
#include "ui/input/HostraInputEventFilter.h"
#include "ui/motion/Animation.h"
#include "ui/tests/Printing.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace ui::testing {

// Draws nothing and remembers which controls it should have drawn. Every character is as wide as the font is high.
class RecordingInfrastructure : public Infrastructure {
 public:
  RecordingInfrastructure() { inputFilter = std::make_unique<HostraInputEventFilter>(*this); }

  std::vector<Control*> refreshed;  // in the last frame
  // Unlike refreshed, this keeps counting from frame to frame.
  int fullInvalidations = 0;
  UiVector3 groupMove, groupScale, groupPivot;  // the last ones
  UiQuaternion groupRotation;
  float deltaSeconds = 0;

  void InvalidateAll() override { ++fullInvalidations; }
  void InvalidateGroupPosition(Control&, UiVector3 difference) override { groupMove = difference; }
  // Rotation and scale share groupPivot, so it belongs to whichever was told last.
  void InvalidateGroupRotation(Control&, UiQuaternion change, UiVector3 pivot) override {
    groupRotation = change;
    groupPivot = pivot;
  }
  void InvalidateGroupScale(Control&, UiVector3 ratio, UiVector3 pivot) override {
    groupScale = ratio;
    groupPivot = pivot;
  }
  float DeltaSeconds() const override { return deltaSeconds; }
  float ScaledDeltaSeconds() const override { return deltaSeconds; }
  // Without a text of its own the call measures the label's. At a height of 10, a text of length 3
  // is 30 wide.
  float GetTextWidth(const Label& label, std::optional<std::string_view> text) override {
    return float(base::Length16(text.value_or(label.Text()))) * GetTextHeight(label, text);
  }
  float GetTextHeight(const Label& label, std::optional<std::string_view>) override {
    // The label must belong to an application, since App() is used without a null check.
    return label.App()->Settings()->ConvertScaledPixelsToPixels(float(label.FontSize()));
  }
  int GetCursorIndex(const Label&, UiVector2) override { return 0; }
  // The clipboard is a plain string here, so tests neither read nor change that of the system.
  std::string Clipboard() const override { return clipboard; }
  void SetClipboard(const std::string& value) override { clipboard = value; }

 protected:
  void RefreshRenderer(Control& control) override { refreshed.push_back(&control); }

 private:
  std::string clipboard;
};

// A running game with an application of 1000 by 1000 pixels. Time passes with its frames only.
//
//   UiWorld world;
//   const auto panel = world.app->AddChild<Panel>();
//   world.Frame();
class UiWorld {
 public:
  UiWorld() {
    // Init comes before Instance is used, and the sizes are set before the application is created.
    UiSettings::Init(nullptr);
    UiSettings::Instance().SetOriginalSize({1000, 1000});
    UiSettings::Instance().SetSize({1000, 1000});
    QvAnimator::Init();
    infrastructure = std::make_shared<RecordingInfrastructure>();
    app = Create<Application>(infrastructure);
  }
  ~UiWorld() {
    // Ends the application while the game, the infrastructure and the settings still exist.
    app->Destroy();
    LayoutingManager::Reset();
    EntityObject::TakeDestroyed();
    UiSettings::Init(nullptr);
  }

  void Frame(float seconds = 1 / 64.0f) {
    // Cleared first, so the list holds this frame only. The time is set before the game runs, and
    // the refresh comes last to pick up what the game changed. The default of 1/64 second is exact
    // in binary, so adding up frames brings no rounding.
    infrastructure->refreshed.clear();
    infrastructure->deltaSeconds = seconds;
    game.Frame(seconds);
    infrastructure->Refresh(true);
  }

  // Declared first and so destroyed last, after the application and the infrastructure.
  core::TestWorld game;
  std::shared_ptr<RecordingInfrastructure> infrastructure;
  std::shared_ptr<Application> app;
};

}  // namespace ui::testing
