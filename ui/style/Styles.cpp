#include "ui/style/Styles.h"

namespace ui {

void ApplyClassStyles(Control&) {}
void ApplyStylesTo(Control&, Control&) {}

}  // namespace ui
