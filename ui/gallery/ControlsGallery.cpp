/*
 * Builds a screen that shows the controls row by row. CreateParts makes one Rows object and hands
 * it to a function for each group; these open a row with Begin and fill it with Add, so Begin has
 * to come before the first Add. Controls to try out get an id, and their handlers reveal a label
 * that AddAnswer has placed hidden beside them. The controls stay in the tree after the local Rows
 * is gone.
 */
#include "ui/gallery/ControlsGallery.h"

#include "base/Checked.h"
#include "ui/controls/CheckBox.h"
#include "ui/controls/CountdownLabel.h"
#include "ui/controls/Panel.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/SearchField.h"
#include "ui/controls/Slider.h"
#include "ui/controls/ToggleButton.h"
#include "ui/lists/Accordion.h"
#include "ui/lists/Stepper.h"
#include "ui/lists/TextListItem.h"
#include "ui/lists/TreeView.h"
#include "ui/overlays/AlertPopup.h"
#include "ui/overlays/DropDown.h"
#include "ui/skins/ClassParts.h"
#include "ui/style/UiConstants.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

// A column of titled rows. Only the latest row is remembered, and Add puts controls there; before
// the first Begin, row is null and Add must not be called.
class Rows {
 public:
  explicit Rows(Control& parent) : column(parent.AddChild<VerticalGroup>()) {
    column->SetPaddings(UiConstants::Gap);
    column->SetGap(ScaledPixels(12));
    column->SetAlignment(Alignment::TopLeft);
  }

  void Begin(const std::string& title, float height = 80) {
    const auto label = column->AddChild<Label>();
    label->Resize(Percents(100), ScaledPixels(36));
    // An empty title still creates its label, but hides it and takes it out of the layout, so that
    // the new row follows the previous one without a heading between them.
    label->SetVisibleAndIncludeInLayout(!title.empty());
    label->SetTextStyleName("Small");
    label->SetText(title);
    label->SetColor(UiConstants::CtaAqua);
    // From here on Add fills this row; the earlier one remains in the column but can no longer be
    // reached through this object.
    row = column->AddChild<HorizontalGroup>();
    row->Resize(Percents(100), ScaledPixels(height));
    row->SetGap(UiConstants::SmallGap);
    row->SetAlignment(Alignment::MiddleLeft);
  }

  // Creates the control in the current row and returns it for further setup. Width and height are
  // in scaled pixels; the id stays empty unless the caller needs to find the control.
  template <class T>
  std::shared_ptr<T> Add(float width, float height, std::string id = {}) {
    const auto control = row->AddChild<T>();
    control->SetId(std::move(id));
    control->Resize(ScaledPixels(width), ScaledPixels(height));
    return control;
  }
  // Hidden until somebody shows it.
  std::shared_ptr<Label> AddAnswer(std::string id, std::string text) {
    auto answer = Add<Label>(230, 60, std::move(id));
    answer->SetTextStyleName("Text");
    answer->SetText(std::move(text));
    answer->SetColor(UiConstants::CtaAcid);
    // Only visibility is switched off, unlike the unused title in Begin, which also leaves the
    // layout.
    answer->SetVisible(false);
    return answer;
  }

 private:
  std::shared_ptr<VerticalGroup> column;
  std::shared_ptr<HorizontalGroup> row;
};

void AddLabels(Rows& rows) {
  rows.Begin("Label: styles");
  // Each label shows the name of its own style, so a style that looks wrong can be told by reading
  // it.
  for (const char* style : {"Title", "Text", "Muted", "OnPitch"}) {
    const auto label = rows.Add<Label>(230, 80);
    label->SetTextStyleName(style);
    label->SetText(style);
  }
  rows.Begin("Label: fitted, wrapped and cut off, with a shadow, highlighted", 100);
  const auto fitted = rows.Add<Label>(230, 60);
  fitted->SetTextStyleName("Text");
  fitted->SetText("As large as its box allows");
  // The lower limit is set before fitting is switched on, so the text is never fitted without it.
  fitted->SetMinAutoFontSize(8);
  fitted->SetAutoFontSize(true);
  const auto wrapped = rows.Add<Label>(300, 100);
  wrapped->SetTextStyleName("Caption");
  wrapped->SetText("Two lines at most, and the rest of it is cut off");
  wrapped->SetWordWrapping(true);
  wrapped->SetMaxLines(2);
  const auto shadow = rows.Add<Label>(200, 60);
  shadow->SetTextStyleName("Text");
  shadow->SetText("Shadow");
  shadow->SetTextEffect(TextEffect::Shadow);
  const auto highlight = rows.Add<Label>(200, 60);
  highlight->SetTextStyleName("Text");
  highlight->SetColor(UiColor::Black);
  highlight->SetText("Highlight");
  highlight->SetShowHighlight(true);
  highlight->SetHighlightColor(UiConstants::CtaAcid);
}

// Where an application has styles for them.
void AddRanks(Rows& rows) {
  // Holds rows by reference, which is fine because the lambda does not outlive this function.
  const auto add = [&rows](const std::string& rank, float width, float height) {
    const auto button = rows.Add<Button>(width, height);
    button->SetCssClass(rank);
    // Add has already set this size, but the class is assigned after that. Repeating it makes the
    // size given here the last one set.
    button->Resize(ScaledPixels(width), ScaledPixels(height));
    return button;
  };
  rows.Begin("Ranks of buttons, disabled ones", 100);
  for (const char* rank : {"main", "second", "close"}) add(rank, 240, 100)->SetText(rank);
  const auto disabled = add("main", 200, 100);
  disabled->SetText("no");
  disabled->SetEnabled(false);
  // Without a title this row continues the ranks above. It is a separate row because its buttons
  // are 75 high instead of 100.
  rows.Begin("", 75);
  for (const char* rank : {"mainSmall", "outline", "round"}) add(rank, 240, 75)->SetText(rank);
  // These get no text, only their class, and are square.
  for (const char* sign : {"cross", "info"}) add(sign, 75, 75);
}

void AddButtons(Rows& rows) {
  rows.Begin("Button: with text, with an icon, with both, disabled");
  const auto button = rows.Add<Button>(200, 80, "pressMe");
  button->SetText("Press");
  const auto icon = rows.Add<Button>(100, 80);
  icon->SetIconSource("PirrelUi/Images/search.png");
  icon->SetIconColor(UiColor::Black);
  const auto both = rows.Add<Button>(230, 80);
  both->SetText("Both");
  both->SetIconSource("PirrelUi/Images/search.png");
  both->SetIconColor(UiColor::Black);
  const auto disabled = rows.Add<Button>(200, 80);
  disabled->SetText("Disabled");
  disabled->SetEnabled(false);
  disabled->SetAlpha(0.5f);
  const auto answer = rows.AddAnswer("pressed", "Pressed");
  // The handler shares ownership of the label, so the label lives at least as long as the handler
  // does.
  button->Click() += [answer] { answer->SetVisible(true); };

  rows.Begin("ToggleButton, CheckBox");
  // One toggle for each state, with a text that matches only the initial one: nothing here changes
  // it when the toggle is pressed.
  for (const bool isChecked : {false, true}) {
    const auto toggle = rows.Add<ToggleButton>(160, 80);
    toggle->SetText(isChecked ? "On" : "Off");
    toggle->SetChecked(isChecked);
  }
  const auto box = rows.Add<CheckBox>(250, 60, "box");
  box->SetText("Check");
  const auto checked = rows.AddAnswer("checked", "Checked");
  // Plain pointers here: a shared pointer to the box inside its own handler would keep the box
  // alive through itself. The label follows the box both ways, hidden again when it is unchecked.
  box->CheckedChanged() += [answer = checked.get(), box = box.get()] { answer->SetVisible(box->Checked()); };
}

void AddProgress(Rows& rows) {
  rows.Begin("ProgressBar, CountdownLabel", 100);
  // Empty, partly filled and full, so that both ends of the range can be seen.
  for (const float progress : {0.0f, 0.3f, 1.0f}) rows.Add<ProgressBar>(200, 60)->SetProgress(progress);
  const auto radial = rows.Add<ProgressBar>(100, 100);
  radial->SetIsRadial(true);
  radial->SetProgress(0.7f);
  rows.Add<CountdownLabel>(180, 60)->Label().SetTextStyleName("Text");

  rows.Begin("Slider", 100);
  const auto slider = rows.Add<Slider>(400, 60, "slider");
  const auto upright = rows.Add<Slider>(60, 100);
  upright->SetOrientation(Orientation::Vertical);
  upright->SetProgress(0.6f);
  const auto moved = rows.AddAnswer("moved", "");
  slider->OnProgressChanged += [answer = moved.get(), slider = slider.get()] {
    // Adding 0.5 before the cut to int rounds to the nearest percent: 0.346 becomes 34.6, then
    // 35.1, and shows as "35 %".
    answer->SetText(std::to_string(int(slider->Progress() * 100 + 0.5f)) + " %");
    answer->SetVisible(true);
  };
}

void AddTextInputs(Rows& rows) {
  rows.Begin("TextInput: empty, longer than its box; SearchField");
  const auto name = rows.Add<TextInput>(250, 80, "yourName");
  name->SetPlaceholderText("Your name");
  rows.Add<TextInput>(150, 80)->SetText("Much longer than its box");
  rows.Add<SearchField>(330, 80, "search")->TextInput().SetText("Rovers");
  const auto greeting = rows.AddAnswer("greeting", "");
  // The new text arrives as the argument, so the input itself need not be captured. Typing "Ann"
  // shows "Hello Ann"; emptying the box hides the greeting again.
  name->TextChanged += [answer = greeting.get()](const std::string& text) {
    answer->SetText("Hello " + text);
    answer->SetVisible(!text.empty());
  };
}

void AddPanels(Rows& rows) {
  rows.Begin("Panel, Separator, DropDown, alert");
  rows.Add<Panel>(150, 80);
  rows.Add<Separator>(100, 10);
  const auto outcome = rows.Add<DropDown>(250, 80, "outcome");
  outcome->SetDataProvider(MakeDataList(std::vector<std::string>{"Win", "Draw", "Loss"}));
  const auto ask = rows.Add<Button>(150, 80, "askMe");
  ask->SetText("Ask");
  const auto answer = rows.AddAnswer("answered", "Yes!");
  // The application is looked up at the click and not while the screen is being built. The label's
  // pointer is copied on into the popup's handler, which runs later, after this one has returned;
  // the label must still exist then.
  ask->Click() += [ask = ask.get(), answer = answer.get()] {
    AlertPopupData question = AlertPopupData::YesNoAlert();
    question.title = "A question";
    question.message = "Do you like football?";
    // Only the positive answer gets a handler here, so the label stays as it was after the other
    // one.
    question.SetHandlerPositive([answer] { answer->SetVisible(true); });
    AlertPopupDataUtil::Open(ask->App()->Popups(), question);
  };
}

// A node of the sample tree. It shares ownership of its children, so holding the root keeps the
// whole tree.
struct Place : ITreeNamedItem {
  Place(std::string name, std::vector<std::shared_ptr<Place>> places = {})
      : name(std::move(name)), places(std::move(places)) {}
  std::string Name() const override { return name; }
  int ChildCount() const override { return int(places.size()); }
  // at() throws for an index outside the list; a negative one becomes a huge size_t and throws as
  // well.
  std::shared_ptr<ITreeNamedItem> GetChild(int index) const override { return places.at(size_t(index)); }

  std::string name;
  std::vector<std::shared_ptr<Place>> places;
};

// Makes a list row of class T, which must derive from ListItem. The value is ignored, since only
// the height is set here; the signature is what the instantiators below are given.
template <class T>
std::shared_ptr<ListItem> MakeRow(const base::Value&) {
  const auto row = Create<T>();
  row->SetHeight(ScaledPixels(60));
  return row;
}

void AddLists(Rows& rows) {
  rows.Begin("TabsList, Stepper", 80);
  const auto tabs = rows.Add<TabsList>(500, 80);
  tabs->SetDataProvider(MakeDataList(std::vector<std::string>{"One", "Two", "Six"}));
  const auto stepper = rows.Add<Stepper>(450, 80, "stepper");
  stepper->SetDataProvider(MakeDataList(std::vector<std::string>{"Attack", "Balance", "Defend"}));

  rows.Begin("ScrollList, TreeViewControl, Accordion", 240);
  const auto list = rows.Add<ScrollList>(330, 240, "list");
  list->SetItemInstantiator(ListItemInstantiator::Get<TextListItem>(&MakeRow<TextListItem>));
  const auto numbers = std::make_shared<DataList>();
  // 99 rows of 60 come to 5940 against a box of 240, so the list has plenty to scroll.
  for (int i = 1; i <= 99; ++i) numbers->emplace_back(i);
  list->SetDataProvider(numbers);

  // The typed parameter lets the nested braces below become vectors of places; std::make_shared
  // could not deduce them.
  const auto place = [](const char* name, std::vector<std::shared_ptr<Place>> places = {}) {
    return std::make_shared<Place>(name, std::move(places));
  };
  const auto tree = rows.Add<TreeViewControl>(300, 240);
  tree->SetItemInstantiator(ListItemInstantiator::Get<TreeViewItem>(&MakeRow<TreeViewItem>));
  // World holds North and South, and North holds Harbour and Mill: three levels, with leaves on
  // the second and the third.
  tree->SetData(place("World", {place("North", {place("Harbour"), place("Mill")}), place("South")}), true);

  const auto accordion = rows.Add<Accordion>(330, 240);
  accordion->SetDataProvider(MakeDataList(std::vector<AccordionTabData>{{"Rules", {}}, {"Prizes", {}}, {"Help", {}}}));
  // The data provider is set first because this loop asks the accordion for the items that come
  // from it. The cast gives null for an item that is no AccordionTab, and base::Deref stands
  // between that and the use of TabContent.
  for (int i = 0; i < accordion->ItemCount(); ++i) {
    const auto body =
        base::Deref(dynamic_cast<AccordionTab*>(accordion->GetListItem(i))).TabContent().AddChild<Label>();
    body->Resize(Percents(100), ScaledPixels(60));
    body->SetTextStyleName("Caption");
    body->SetText("What it says");
  }
}

}  // namespace

// Registers the class under its name and names CreateParts as the method that makes its parts.
void ControlsGallery::Describe(base::Description<ControlsGallery>& type) {
  type.Name("ControlsGallery").Base<UiScreen>();
  PartsBy<&ControlsGallery::CreateParts>(type);
}

void ControlsGallery::CreateParts() {
  AddPart<Image>(*this, "")->SetColor(UiColor::FromRgb(0x141F52));
  Rows rows(*this);
  // The order of the calls is the order down the screen. They can be rearranged, as each group
  // starts a row of its own.
  AddLabels(rows);
  AddRanks(rows);
  AddButtons(rows);
  AddProgress(rows);
  AddTextInputs(rows);
  AddPanels(rows);
  AddLists(rows);
}

}  // namespace ui
