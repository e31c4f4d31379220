#pragma once

#include "ui/controls/Image.h"
#include "ui/lists/ListItem.h"

namespace ui {

// A group on a white rectangle with a thin black frame.
class Panel : public Group {
 public:
  static void Describe(base::Description<Panel>& type);

  Image& Background() const { return *background; }
  Image& Border() const { return *border; }

 protected:
  void CreateParts();

 private:
  std::shared_ptr<Image> background, border;
};

// A thin line between the rows of a list.
class Separator : public ListItem {
 public:
  static void Describe(base::Description<Separator>& type);

  ui::Image& Image() const { return *image; }

 protected:
  void CreateParts();

 private:
  std::shared_ptr<ui::Image> image;
};

// Its place belongs to the developers' immediate-mode panels, which take the input there.
class ImguiControl : public Control {
 public:
  static void Describe(base::Description<ImguiControl>& type) { type.Name("ImguiControl").Base<Control>(); }
};

}  // namespace ui
