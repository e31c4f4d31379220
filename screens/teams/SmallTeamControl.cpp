/*
 * Lets the base class fill in the team, then shrinks the name's font in proportion if it is too
 * wide.
 */
#include "screens/teams/SmallTeamControl.h"

#include "ui/tree/UiSettings.h"

namespace screens {
namespace {

constexpr int NameSize = 36;
constexpr float MostNameWidth = 440;  // scaled pixels, from the screen's edge to the rating

}  // namespace

void SmallTeamControl::Describe(base::Description<SmallTeamControl>& type) {
  type.Name("SmallTeamControl").Base<BaseTeamControl>();
  DescribeParts(type);
}

void SmallTeamControl::OnDataChanged() {
  BaseTeamControl::OnDataChanged();
  // The full size must be back before measuring, or a name shrunk earlier would distort the width.
  teamlabel->SetFontSize(NameSize);
  const float width = ui::UiSettings::Instance().ConvertPixelsToScaledPixels(teamlabel->TextWidth());
  // A width of 550 gives 36 * 440 / 550 = 28.8, cut to 28.
  if (width > MostNameWidth) teamlabel->SetFontSize(int(NameSize * MostNameWidth / width));
}

}  // namespace screens
