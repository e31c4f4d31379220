#pragma once

#include "ui/controls/Image.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A station on the line of a match's highlights: played, the last one played, or still to come.
class ChanceRenderer : public ui::ListItem {
 public:
  struct ChanceRendererData {
    static void Describe(base::Description<ChanceRendererData>& type) { type.Name("ChanceRendererData"); }

    int32_t highlightIndex = 0;
    int32_t lastPlayedHighlightIndex = 0;
  };

  static void Describe(base::Description<ChanceRenderer>& type);

  ui::UiColor NotPlayedColor;

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> line, circle;
};

// A ball, whatever its data.
class BallIconChanceRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<BallIconChanceRenderer>& type) {
    type.Name("BallIconChanceRenderer").Base<ListItem>();
  }
};

}  // namespace screens
