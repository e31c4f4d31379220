#include "ui/skins/Skins.h"

namespace ui {

void ApplySkins(Control&) {}
void AddSkinStyles(Control&, CssFile&) {}

}  // namespace ui
