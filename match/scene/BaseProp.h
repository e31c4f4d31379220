#pragma once

#include <memory>

#include "match/FootballTypes.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace match {

class HighlightContextBase;
struct PropItemWrapper;

// Something that stands or moves on the pitch during a highlight. A kind of its own derives from it:
//
//   class MarkedArea final : public BaseProp {
//     void OnInitialize() override;           // PropItem() says what it is
//     void Tick(float deltaSeconds) override;  // the base's follows a player, where the item names one
//   };
class BaseProp : public platform::Behaviour {
 public:
  void Initialize(const PropItemWrapper& item);  // keeps a copy
  const PropItemWrapper& PropItem() const { return *item; }

  virtual void StartHighlight() {}
  virtual void Tick(float deltaSeconds);

  void SetPosition(Vector3 position);  // on the ground; its height stays

 protected:
  virtual void OnInitialize() {}
  static HighlightContextBase& Context();  // throws where no highlight is played

 private:
  std::shared_ptr<const PropItemWrapper> item;
};

}  // namespace match
