#include "screens/example/ExampleCard.h"

#include "screens/preview/Sample.h"

namespace screens {

void Describe(base::Description<Scorer>& type) {
  type.Name("Scorer").Field<&Scorer::name>("Name").Field<&Scorer::goals>("Goals");
}

void ExampleCard::Describe(base::Description<ExampleCard>& type) {
  using Self = ExampleCard;
  type.Name("ExampleCard").Base<ListItem>();
  ui::SkinParts<&Self::name, &Self::goals>(type);
}

void ExampleCard::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(std::vector<Scorer>{{"Ada", 7}, {"Mira", 0}, {"Maximiliane", 12}}));
}

void ExampleCard::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& scorer = ui::GetData<Scorer>(Data());
  name->SetText(scorer.name);
  goals->SetText(std::to_string(scorer.goals));
}

}  // namespace screens
