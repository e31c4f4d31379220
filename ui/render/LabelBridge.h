#pragma once

#include "platform/text/TextRenderer.h"
#include "ui/render/ZandelBridge.h"

namespace ui {

// Draws a label by a text object of its own instead of batched widgets, for developers who compare the two.
class LabelBridge : public ZandelWidgetControlBridge {
 public:
  explicit LabelBridge(ZandelInfrastructure& infrastructure);
  ~LabelBridge() override;
  void Refresh() override;
  void LateRefresh() override;

 protected:
  void OnInit() override;
  void OnSuspend() override;

 private:
  base::Handle<platform::TextRenderer> text;
};

}  // namespace ui
