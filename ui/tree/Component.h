#pragma once

#include "ui/tree/EntityObject.h"

namespace ui {

class Control;
class Entity;

// Behaviour of one entity.
class Component : public EntityObject {
 public:
  static void Describe(base::Description<Component>& type);

  ui::Entity* Entity() const { return entity; }

 protected:
  // Once it is attached and initialised.
  virtual void OnAttached() {}
  // Once its entity is initialised too, which may be at once. Overrides call the base.
  virtual void OnEntityInitialized();

  void OnDestroy() override;
  void OnDestroyFinished() override;

 private:
  friend class ui::Entity;
  void SetEntity(ui::Entity* value);
  void StopWaiting();

  ui::Entity* entity = nullptr;
};

// Behaviour of a control. One that is an IUiUpdatable ticks with every frame, from its control's start on.
class Addon : public Component {
 public:
  static void Describe(base::Description<Addon>& type);

  ui::Control* Control() const;  // none while it is attached to none
  void Invalidate() const;       // draws the control anew in the next frame

 protected:
  void OnEntityInitialized() override;
};

inline constexpr std::string_view AddonOfAnything = "AddonOf";

// Behaviour of one kind of control. Those derived from it name it as their base, AddonOf<T>.
template <class T>
class AddonOf : public Addon {
 public:
  static void Describe(base::Description<AddonOf>& type) {
    type.Name("Addon").template Base<Addon>().template InstanceOf<T>(AddonOfAnything);
  }

  T* Control() const { return dynamic_cast<T*>(Addon::Control()); }
};

}  // namespace ui
