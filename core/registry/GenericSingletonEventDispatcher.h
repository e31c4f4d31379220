#pragma once

#include "core/EventDispatcher.h"
#include "core/registry/GenericSingleton.h"

namespace core {

// A singleton that raises events.
template <class T, class Interface = T>
class GenericSingletonEventDispatcher : public GenericSingleton<T, Interface>, public EventDispatcher {
 protected:
  EventArgs DefaultEventArgs() { return EventArgs(*this, false, false); }
};

// What the game knows of one subject, from login to logout.
//
//   class MailModel : public BaseModel<MailModel> { ... };
//   MailModel::Instance().Subscribe(MailModel::Changed, {this, &MailScreen::Refresh});
template <class T>
class BaseModel : public GenericSingletonEventDispatcher<T> {
 public:
  // Forgets the user's data; all subscriptions end.
  virtual void Clear() { this->ClearEventDispatcher(); }
};

}  // namespace core
