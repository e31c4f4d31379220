#include "screens/example/ExamplePopup.h"

#include "content/text/QvLocalization.h"

namespace screens {
namespace {

using content::QvLocalization;

enum Tab { Everybody, WithGoals };

}  // namespace

void ExamplePopup::Describe(base::Description<ExamplePopup>& type) {
  using Self = ExamplePopup;
  type.Name("ExamplePopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::tabs, &Self::cards, &Self::goal, &Self::startOver>(type);
}

void ExamplePopup::OnConstructed() {
  TellmarBlurFullscreenPopup::OnConstructed();
  for (const char* name : {"Ada", "Mira", "Nora", "Emil", "Jonas", "Vito", "Theo"})
    scorers.push_back(std::make_shared<Scorer>(name));
  tabs->SetDataProvider(ui::MakeDataList(
      std::vector{QvLocalization::Get("ExamplePopup_Everybody"), QvLocalization::Get("ExamplePopup_WithGoals")}));
  SafeSubscribe(tabs->SelectionChanged(), {this, &ExamplePopup::ShowScorers});
  SafeSubscribe(goal->Click(), {this, &ExamplePopup::OnGoal});
  SafeSubscribe(startOver->Click(), {this, &ExamplePopup::OnStartOver});
  tabs->SetSelectedIndex(Everybody);
}

void ExamplePopup::ShowScorers() {
  auto shown = scorers;
  if (tabs->SelectedIndex() == WithGoals) std::erase_if(shown, [](const auto& scorer) { return scorer->goals == 0; });
  cards->SetDataProvider(ui::MakeDataList(shown));
}

void ExamplePopup::OnGoal() {
  const base::Value selected = cards->SelectedData();
  if (!selected) return;
  ++selected.As<std::shared_ptr<Scorer>>()->goals;
  cards->RefreshItems();
}

void ExamplePopup::OnStartOver() {
  for (const auto& scorer : scorers) scorer->goals = 0;
  ShowScorers();
}

}  // namespace screens
