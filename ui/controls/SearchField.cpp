#include "ui/controls/SearchField.h"

#include "ui/skins/ClassParts.h"

namespace ui {

void SearchField::Describe(base::Description<SearchField>& type) {
  type.Name("SearchField").Base<Control>();
  PartsBy<&SearchField::CreateParts>(type);
}

void SearchField::CreateParts() {
  constexpr UiColor Grey = UiColor::FromBytes(128, 128, 128);
  SetLayout(Layouts::Horizontal);
  GetOrCreateContainerSettings<LinearContainerSettings>(*this).SetGap(ScaledPixels(5));

  background = AddPart<Image>(*this, "Background");
  background->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  background->SetZIndex(-1);

  textInput = AddPart<ui::TextInput>(*this, "TextInput");
  clearImage = AddPart<Image>(*this, *textInput, "ClearImage");
  const auto atRightEdge = std::make_shared<AlignmentItemSettings>();
  atRightEdge->SetRight(ScaledPixels(2));
  clearImage->SetItemSettings(atRightEdge);
  clearImage->Resize(AspectRatio(1), Percents(80));
  clearImage->SetOverrideParentLayout(ParentLayoutOverrideType::Alignment);
  clearImage->SetSource("PirrelUi/Images/clear.png");
  clearImage->SetColor(Grey);

  searchImage = AddPart<Image>(*this, "SearchImage");
  searchImage->Resize(AspectRatio(1), Percents(80));
  searchImage->SetSource("PirrelUi/Images/search.png");
  searchImage->SetColor(Grey);
}

void SearchField::OnConstructed() {
  Control::OnConstructed();
  UpdateClearButton();
  textInput->TextChanged += [this] { UpdateClearButton(); };
  textInput->KeyDown() += {this, &SearchField::OnKeyDown};
  clearImage->Click() += {this, &SearchField::OnClearClicked};
}

void SearchField::OnKeyDown(EventArgument& argument) {
  const bool isEscape = KeyboardEvents::Down.GetContext(argument).keyCode == KeyCode::Escape;
  if (!isEscape || textInput->Text().empty()) return;
  textInput->SetText("");
  argument.Consume();
}

void SearchField::OnClearClicked(EventArgument& argument) {
  argument.Consume();
  textInput->SetText("");
}

}  // namespace ui
