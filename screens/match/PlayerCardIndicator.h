#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "model/visuals/PlayerLooks.h"
#include "screens/cards/PlayerCardControl.h"

namespace screens {

// A small card over who has the ball when a highlight begins. Until it has data it shows nothing.
class PlayerCardIndicator : public ui::Control {
 public:
  static void Describe(base::Description<PlayerCardIndicator>& type);

  // An opponent comes with his team's kits.
  void SetData(const std::shared_ptr<model::PlayerDataWrapper>& player,
               const std::optional<model::TeamKits>& opponents = {});
  void FadeIn();
  void FadeOut();  // it stays visible: the card is gone
  bool IsCardSeen() const;

 protected:
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<PlayerCardControl> playerCard;
};

}  // namespace screens
