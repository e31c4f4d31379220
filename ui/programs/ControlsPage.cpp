// Draws every control in its states into a PNG file: controls_page FILE.png
#include <cstdio>

#include "ui/controls/CheckBox.h"
#include "ui/controls/CountdownLabel.h"
#include "ui/controls/Panel.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/SearchField.h"
#include "ui/controls/Slider.h"
#include "ui/controls/ToggleButton.h"
#include "ui/style/UiConstants.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

// Ten rows of 60 with nine gaps of 14 and two paddings of 20 need 600 + 126 + 40 = 766 of the
// height, if a scaled pixel is one pixel here. Each further row takes 74, so three more would fit.
constexpr int Width = 900, Height = 1000;

// Lays controls out in titled rows. AddRow begins a row and the following calls of Add fill it
// from the left, so AddRow has to come before the first Add.
class Page {
 public:
  explicit Page(Application& app) {
    // Added before the rows, so that it lies behind them.
    const auto background = app.AddChild<Image>();
    background->SetColor(UiColor::FromRgb(0x3A6073));
    rows = app.AddChild<VerticalGroup>();
    rows->SetPaddings(ScaledPixels(20));
    rows->SetGap(ScaledPixels(14));
    rows->SetAlignment(Alignment::TopLeft);
  }

  void AddRow(const std::string& title) {
    // Has to become the current row before the title is made, as the title goes through Add, too.
    // The title's fixed width of 130 lets the controls of all rows start at the same x.
    row = rows->AddChild<HorizontalGroup>();
    row->Resize(Percents(100), ScaledPixels(60));
    row->SetGap(ScaledPixels(16));
    row->SetAlignment(Alignment::MiddleLeft);
    const auto label = Add<Label>(130, 60);
    label->SetText(title);
    label->SetColor(UiColor::White);
  }

  template <class T>
  std::shared_ptr<T> Add(float width, float height) {
    const auto control = row->AddChild<T>();
    control->Resize(ScaledPixels(width), ScaledPixels(height));
    return control;
  }

 private:
  std::shared_ptr<VerticalGroup> rows;
  std::shared_ptr<HorizontalGroup> row;
};

void AddLabels(Page& page) {
  page.AddRow("Label");
  // The title and four labels ask for 130 + 4 * 170 + 4 * 16 = 874, which ends at 894 after the
  // left padding, just inside the width of 900. A fifth style would need narrower labels.
  for (const char* style : {"Title", "Text", "Hint", "OnPitch"}) {
    const auto label = page.Add<Label>(170, 60);
    label->SetTextStyleName(style);
    label->SetText(style);
  }
  // An empty title still takes its 130, so this row lines up with the one above.
  page.AddRow("");
  const auto fitted = page.Add<Label>(170, 40);
  fitted->SetText("As large as its box allows");
  // Too large for the box on purpose, so that the automatic size has to shrink it, with 8 as the
  // lower limit.
  fitted->SetFontSize(60);
  fitted->SetMinAutoFontSize(8);
  fitted->SetAutoFontSize(true);
  const auto wrapped = page.Add<Label>(170, 60);
  // The text has to be longer than two lines can hold, or the cut would not show.
  wrapped->SetText("Two lines at most, and the rest of it is cut off");
  wrapped->SetWordWrapping(true);
  wrapped->SetMaxLines(2);
  const auto shadow = page.Add<Label>(140, 40);
  shadow->SetText("With a shadow");
  shadow->SetColor(UiColor::White);
  shadow->SetTextEffect(TextEffect::Shadow);
  const auto highlight = page.Add<Label>(120, 40);
  highlight->SetText("Highlight");
  highlight->SetShowHighlight(true);
  highlight->SetHighlightColor(UiConstants::CtaAcid);
}

void AddButtons(Page& page) {
  page.AddRow("Button");
  page.Add<Button>(60, 40);
  page.Add<Button>(100, 40)->SetText("Text");
  page.Add<Button>(60, 40)->SetIconSource("PirrelUi/Images/search.png");
  const auto both = page.Add<Button>(140, 40);
  both->SetText("Both");
  both->SetIconSource("PirrelUi/Images/search.png");
  both->SetIconColor(UiColor::Black);
  both->SetBackgroundColor(UiConstants::CtaAcid);
  const auto disabled = page.Add<Button>(120, 40);
  disabled->SetText("Disabled");
  disabled->SetEnabled(false);

  page.AddRow("ToggleButton");
  for (const bool isChecked : {false, true}) {
    const auto toggle = page.Add<ToggleButton>(120, 40);
    toggle->SetText(isChecked ? "On" : "Off");
    toggle->SetTextColor(UiColor::Gray);
    toggle->SetChecked(isChecked);
  }

  page.AddRow("CheckBox");
  for (const bool isChecked : {false, true}) {
    const auto box = page.Add<CheckBox>(160, 30);
    box->SetText(isChecked ? "Checked" : "Unchecked");
    box->CheckBoxImage().SetColor(UiColor::Black);
    box->SetChecked(isChecked);
  }
}

void AddProgress(Page& page) {
  page.AddRow("ProgressBar");
  // Both ends of the range and a value between them, as an empty and a full bar are the edge cases
  // of drawing.
  for (const float progress : {0.0f, 0.3f, 1.0f}) page.Add<ProgressBar>(160, 36)->SetProgress(progress);
  const auto radial = page.Add<ProgressBar>(60, 60);
  radial->SetIsRadial(true);
  radial->SetProgress(0.7f);
  page.Add<CountdownLabel>(120, 40)->Label().SetColor(UiColor::White);
}

void AddSliders(Page& page) {
  page.AddRow("Slider");
  for (const float progress : {0.0f, 0.4f, 1.0f}) page.Add<Slider>(180, 40)->SetProgress(progress);
  // The row is 60 high, so an upright slider can't be longer without leaving it.
  const auto upright = page.Add<Slider>(40, 60);
  upright->SetOrientation(Orientation::Vertical);
  upright->SetProgress(0.6f);
}

// The last one has the focus.
void AddTextInputs(Page& page) {
  page.AddRow("TextInput");
  page.Add<TextInput>(160, 36)->SetPlaceholderText("Your name");
  page.Add<TextInput>(160, 36)->SetText("Nora Keller");
  page.Add<TextInput>(120, 36)->SetText("Much longer than its box");
  page.AddRow("SearchField");
  page.Add<SearchField>(220, 36)->TextInput().SetPlaceholderText("Search");
  page.Add<SearchField>(220, 36)->TextInput().SetText("Rovers");
  const auto focused = page.Add<TextInput>(160, 36);
  focused->SetText("Select this");
  // Focus and selection come after the text, so that SelectAll has something to select.
  focused->Focus();
  focused->SelectAll();
}

void AddPanels(Page& page) {
  page.AddRow("Panel, Separator");
  page.Add<Panel>(160, 60);
  page.Add<Separator>(160, 10);
}

}  // namespace
}  // namespace ui

int main(int count, char** arguments) {
  // The comma operator prints the usage first and then yields 2 as the exit code.
  if (count != 2) return std::fputs("controls_page FILE.png\n", stderr), 2;
  // Set before the world is made, so that the application and its controls start out with it.
  ui::Application::SetIsOnMobileDevice(false);
  ui::testing::DrawnWorld world(ui::Width, ui::Height);
  // Declared after the world, so the page lets go of its controls before the world ends.
  ui::Page page(*world.app);
  ui::AddLabels(page);
  ui::AddButtons(page);
  ui::AddProgress(page);
  ui::AddSliders(page);
  ui::AddPanels(page);
  // Comes last, so that no control made later can take the focus from the final input.
  ui::AddTextInputs(page);
  world.Frame();
  world.Frame(1.5f);
  world.TakePicture().SavePng(arguments[1]);
  // Read after the picture is saved, so that messages from drawing are included. They go to the
  // standard output, and the exit code stays 0 whether there are any or not.
  for (const auto& line : world.game.log.Take()) std::puts(line.c_str());
}
