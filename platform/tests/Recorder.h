#pragma once

#include "platform/scene/Component.h"

namespace platform {

// Writes down which of its callbacks run, and does something in one of them if it is told to.
struct Recorder : Behaviour {
  explicit Recorder(std::string& log, std::string name = "", std::string actAt = "", base::Callback<void()> action = {})
      : log(log), name(std::move(name)), actAt(std::move(actAt)), action(std::move(action)) {}

  void Note(const std::string& what) {
    log += name + what + " ";
    if (what == actAt) action();
  }

  void OnCreated() override { Note("created"); }
  void OnEnabled() override { Note("enabled"); }
  void OnStart() override { Note("start"); }
  void OnFixedUpdate() override { Note("fixed"); }
  void OnUpdate() override { Note("update"); }
  void OnLateUpdate() override { Note("late"); }
  void OnDisabled() override { Note("disabled"); }
  void OnDestroyed() override { Note("destroyed"); }
  void OnChangedFocus(bool hasFocus) override { Note(hasFocus ? "focus" : "blur"); }
  void OnPaused() override { Note("paused"); }
  void OnResumed() override { Note("resumed"); }
  void OnQuit() override { Note("quit"); }

  std::string& log;
  std::string name;
  std::string actAt;
  base::Callback<void()> action;
};

}  // namespace platform
