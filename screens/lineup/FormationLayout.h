#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "screens/lineup/ListItemProxy.h"
#include "wire/messages/Squad.h"

namespace screens {

// Eleven players on the pitch, each in the slot that his place in the lineup means: slot 0 is the goalkeeper's, the
// last one the leftmost of the attack. Every formation has a class of its own, made by its name, whose skin holds the
// rows.
class FormationLayout : public ui::Control {
 public:
  static void Describe(base::Description<FormationLayout>& type);
  static const base::Type& ClassOf(Communication::SquadFormation formation);  // throws for none that exists

  void SetItemInstantiator(std::shared_ptr<ui::ListItemInstantiator> value);  // makes all items anew
  void SetData(const model::PlayerList& players);                             // by their slots

  const std::vector<ui::ListItem*>& ListItems() const {
    return listItems;
  }                                                                  // by their slots; null before they are made
  int32_t PlayerIndexOnThePitch(const std::string& playerId) const;  // -1: not there

  template <class T>
  void ForEach(const base::Callback<void(T&)>& modifier) const {
    for (auto* item : listItems)
      if (auto* match = dynamic_cast<T*>(item)) modifier(*match);
  }

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  std::vector<ListItemProxy*> itemProxies;
  std::vector<ui::ListItem*> listItems;
  std::shared_ptr<ui::ListItemInstantiator> itemInstantiator;
  model::PlayerList data;
};

void RegisterFormationLayouts();

}  // namespace screens
