#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/QvLog.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace ui::testing {

// Draws nothing and remembers which controls it should have drawn. Every character is as wide as the font is high.
class RecordingInfrastructure : public Infrastructure {
 public:
  std::vector<Control*> refreshed;  // in the last frame
  int fullInvalidations = 0;
  UiVector3 groupMove;
  float deltaSeconds = 0.02f;

  void InvalidateAll() override { ++fullInvalidations; }
  void InvalidateGroupPosition(Control&, UiVector3 difference) override { groupMove = difference; }
  float DeltaSeconds() const override { return deltaSeconds; }
  float ScaledDeltaSeconds() const override { return deltaSeconds; }
  float GetTextWidth(const Label&, std::optional<std::string_view>) override { return 0; }
  float GetTextHeight(const Label&, std::optional<std::string_view>) override { return 0; }
  int GetCursorIndex(const Label&, UiVector2) override { return 0; }
  std::string Clipboard() const override { return clipboard; }
  void SetClipboard(const std::string& value) override { clipboard = value; }

 protected:
  void RefreshRenderer(Control& control) override { refreshed.push_back(&control); }

 private:
  std::string clipboard;
};

// An application of 1000 by 1000 pixels, with frames on demand. Errors that the UI reports go to `errors`.
class UiWorld {
 public:
  UiWorld() {
    UiSettings::Init(nullptr);
    UiSettings::Instance().SetOriginalSize({1000, 1000});
    UiSettings::Instance().SetSize({1000, 1000});
    core::QvLog::Initialize(std::make_shared<Log>(errors));
    infrastructure = std::make_shared<RecordingInfrastructure>();
    app = Create<Application>(infrastructure);
  }
  ~UiWorld() {
    app->Destroy();
    LayoutingManager::Reset();
    EntityObject::TakeDestroyed();
    UiSettings::Init(nullptr);
    core::QvLog::Initialize(nullptr);
  }

  void Frame() {
    infrastructure->refreshed.clear();
    infrastructure->Refresh(true);
  }

  std::vector<std::string> errors;
  std::shared_ptr<RecordingInfrastructure> infrastructure;
  std::shared_ptr<Application> app;

 private:
  class Log : public core::BaseLogger {
   public:
    explicit Log(std::vector<std::string>& errors) : errors(errors) {}

   protected:
    void DoLog(core::LogLevel, const std::string& line) override { errors.push_back(line); }
    void DoLogException(core::LogLevel, const base::Exception& exception) override {
      errors.push_back(exception.Text());
    }

   private:
    std::vector<std::string>& errors;
  };
};

}  // namespace ui::testing
