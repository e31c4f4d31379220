/*
 * Builds a list row from a single button and passes the row's data on to it.
 */
#include "ui/lists/TextListItem.h"

#include "ui/skins/ClassParts.h"

namespace ui {

void TextListItem::Describe(base::Description<TextListItem>& type) {
  type.Name("TextListItem").Base<ListItem>();
  PartsBy<&TextListItem::CreateParts>(type);
}

void TextListItem::CreateParts() {
  SetHeight(ScaledPixels(30));
  button = AddPart<ui::Button>(*this, "Button");
  const auto allEdges = std::make_shared<AlignmentItemSettings>();
  allEdges->SetTopAndBottom(ScaledPixels(0), ScaledPixels(0));
  allEdges->SetLeftAndRight(ScaledPixels(0), ScaledPixels(0));
  button->SetItemSettings(allEdges);
  button->SetWidth(ScaledPixels(200));
  button->SetText("Button");  // shows the caption, whatever it will be
  button->SetTextAlignment(Alignment::MiddleLeft);
  button->SetPaddings({ScaledPixels(5), ScaledPixels(5), ScaledPixels(5), ScaledPixels(20)});
}

void TextListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  // The button gets the value itself, not a string made here, so this row needs no knowledge of
  // the value's type. It replaces the text set in CreateParts.
  button->SetData(Data());
}

}  // namespace ui
