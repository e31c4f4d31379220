#pragma once

#include "ui/controls/TextInput.h"

namespace ui {

// A text input with a magnifier, and a cross that empties it; Escape does so too. Its owner listens to the text.
class SearchField : public Control {
 public:
  static void Describe(base::Description<SearchField>& type);

  Image& Background() const { return *background; }
  ui::TextInput& TextInput() const { return *textInput; }
  Image& ClearImage() const { return *clearImage; }
  Image& SearchImage() const { return *searchImage; }

 protected:
  void CreateParts();
  void OnConstructed();

 private:
  void UpdateClearButton() { clearImage->SetVisible(!textInput->Text().empty()); }
  void OnKeyDown(EventArgument& argument);
  void OnClearClicked(EventArgument& argument);

  std::shared_ptr<Image> background, clearImage, searchImage;
  std::shared_ptr<ui::TextInput> textInput;
};

}  // namespace ui
