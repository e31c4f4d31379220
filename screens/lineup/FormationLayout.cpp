#include "screens/lineup/FormationLayout.h"

#include <algorithm>

#include "model/squad/SquadModel.h"
#include "screens/cards/PlayerCardControl.h"
#include "ui/tree/LayoutingManager.h"

namespace screens {
namespace {

using Communication::SquadFormation;

std::string ClassNameOf(SquadFormation formation) { return "FormationLayout" + base::ToText(formation).substr(1); }

template <SquadFormation Formation>
class LayoutOf : public FormationLayout {
 public:
  static void Describe(base::Description<LayoutOf>& type) {
    type.Name(ClassNameOf(Formation)).template Base<FormationLayout>();
  }
};

template <class T>
void Collect(const ui::Control& below, std::vector<T*>& found) {
  for (const auto& child : below.Children()) {
    if (auto* match = dynamic_cast<T*>(child.get())) found.push_back(match);
    Collect(*child, found);
  }
}

}  // namespace

void FormationLayout::Describe(base::Description<FormationLayout>& type) {
  type.Name("FormationLayout").Base<Control>();
}

const base::Type& FormationLayout::ClassOf(SquadFormation formation) {
  if (!base::IsDefined(formation)) throw base::ArgumentOutOfRangeException("formation");
  return *base::FindType(ClassNameOf(formation));
}

void FormationLayout::OnConstructed() {
  Control::OnConstructed();
  for (const auto& row : Children()) row->SetCanReceiveRaycast(false);
  std::vector<ui::Spacer*> spacers;
  Collect(*this, spacers);
  for (auto* spacer : spacers) spacer->SetClickable(false);
  Collect(*this, itemProxies);
  std::ranges::reverse(itemProxies);  // the goalkeeper is the last one of the skin
  listItems.resize(itemProxies.size());
}

void FormationLayout::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (itemInstantiator) return;
  SetItemInstantiator(ui::ListItemInstantiator::Get<PlayerCardControl>());
  if (data.empty()) SetData(model::SquadModel::Instance().PlayersOnPitch());
}

void FormationLayout::SetItemInstantiator(std::shared_ptr<ui::ListItemInstantiator> value) {
  itemInstantiator = std::move(value);
  const auto lock = ui::LayoutingManager::AutoLock();
  for (size_t i = 0; i < itemProxies.size(); ++i) {
    itemProxies[i]->SetItemInstantiator(itemInstantiator);
    listItems[i] = itemProxies[i]->Item();
    itemProxies[i]->Parent()->RepositionChildren();
  }
}

void FormationLayout::SetData(const model::PlayerList& players) {
  data = players;
  for (size_t i = 0; i < itemProxies.size(); ++i) {
    const auto player = i < data.size() ? data[i] : nullptr;  // a squad may have lost one
    itemProxies[i]->SetVisible(player != nullptr);
    itemProxies[i]->SetData(player ? base::Value(player) : base::Value());
  }
}

int32_t FormationLayout::PlayerIndexOnThePitch(const std::string& playerId) const {
  const auto found = std::ranges::find_if(data, [&](const auto& each) { return each && each->playerId == playerId; });
  return found == data.end() ? -1 : int32_t(found - data.begin());
}

void RegisterFormationLayouts() {
  using enum SquadFormation;
  base::RegisterTypes<FormationLayout, LayoutOf<F343>, LayoutOf<F3412>, LayoutOf<F3421>, LayoutOf<F3511>,
                      LayoutOf<F352>, LayoutOf<F41212>, LayoutOf<F41212W>, LayoutOf<F4141>, LayoutOf<F4222>,
                      LayoutOf<F4231>, LayoutOf<F4231M>, LayoutOf<F424>, LayoutOf<F4312>, LayoutOf<F4321>,
                      LayoutOf<F433>, LayoutOf<F433D>, LayoutOf<F433H>, LayoutOf<F4411>, LayoutOf<F442>, LayoutOf<F451>,
                      LayoutOf<F451A>, LayoutOf<F5212>, LayoutOf<F5221>, LayoutOf<F532>, LayoutOf<F541>>();
}

}  // namespace screens
