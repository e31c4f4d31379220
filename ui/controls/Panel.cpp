#include "ui/controls/Panel.h"

#include "ui/skins/ClassParts.h"

namespace ui {

void Panel::Describe(base::Description<Panel>& type) {
  type.Name("Panel").Base<Group>();
  PartsBy<&Panel::CreateParts>(type);
}

void Panel::CreateParts() {
  background = AddPart<Image>(*this, "Background");
  background->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  border = AddPart<Image>(*this, "Border");
  border->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  border->SetSource("PirrelUi/Images/Rect-Empty.png");
  border->SetColor(UiColor::Black);
}

void Separator::Describe(base::Description<Separator>& type) {
  type.Name("Separator").Base<ListItem>();
  PartsBy<&Separator::CreateParts>(type);
}

void Separator::CreateParts() {
  SetHeight(ScaledPixels(10));
  image = AddPart<ui::Image>(*this, "Image");
  image->Resize(Percents(100), ScaledPixels(2));
  image->SetColor(UiColor::FromBytes(67, 67, 67));
}

}  // namespace ui
