#pragma once

#include "ui/overlays/Toast.h"

namespace screens {

// The game's toast. A tap closes every toast.
class ToastBo : public ui::Toast {
 public:
  static void Describe(base::Description<ToastBo>& type) { type.Name("ToastBo").Base<Toast>(); }

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
};

}  // namespace screens
