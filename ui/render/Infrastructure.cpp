/*
 * Works with pairs of vectors that are swapped before a pass. Controls and updatables that come in
 * while one vector is worked through land in the other and wait for the next pass, so the running
 * loop stays valid. A control's invalidatedIn mark stands for its place in toInvalidate and keeps
 * it from being queued twice. Once isDestroyed is set, neither queue takes anything in.
 */
#include "ui/render/Infrastructure.h"

#include "base/Exception.h"
#include "ui/tree/Application.h"

namespace ui {

void Infrastructure::SetApplication(ui::Application& value) {
  if (application) throw base::InvalidOperationException("Can't reassign infrastructure to another App");
  application = &value;
  OnApplicationSet();
}

void Infrastructure::Destroy() {
  Clear();
  isDestroyed = true;
  application = nullptr;
  toInvalidate.clear();  // they hold the application, and it holds this
  updatables.clear();
}

void Infrastructure::Refresh(bool processEvents) {
  ChangeResoutionIfNeeded();
  if (application) application->SortControls();
  if (inputFilter && processEvents) inputFilter->Process();
  UpdateUpdatables();
  // Input and ticks may have changed the tree since the first sorting, and drawing goes by the
  // order.
  if (application) application->SortControls();
  // Nothing reads this variable, but it must live to the end of the function: dropping it would
  // free the objects before UpdateRenderers has run.
  const auto destroyed = EntityObject::TakeDestroyed();  // they lose their pictures first, then their memory
  UpdateRenderers();
}

void Infrastructure::Invalidate(Control& control) {
  if (control.invalidatedIn == this || isDestroyed) return;
  auto held = std::static_pointer_cast<Control>(control.weak_from_this().lock());
  if (!held) return;  // nobody holds it any more, so it is on no screen
  control.invalidatedIn = this;
  toInvalidate.push_back(std::move(held));
}

void Infrastructure::InvalidateGroupPosition(Control& control, UiVector3) { Invalidate(control); }
void Infrastructure::InvalidateGroupRotation(Control& control, UiQuaternion, UiVector3) { Invalidate(control); }
void Infrastructure::InvalidateGroupScale(Control& control, UiVector3, UiVector3) { Invalidate(control); }

std::shared_ptr<core::Screenshot> Infrastructure::TakeScreenShotAndBlur(const std::string&) {
  throw base::NotImplementedException();
}

void Infrastructure::RegisterUpdatable(EntityObject& object) {
  if (auto* target = dynamic_cast<IUiUpdatable*>(&object)) Register({object.weak_from_this(), target, &object});
}

void Infrastructure::RegisterUpdatable(std::weak_ptr<IUiUpdatable> updatable) {
  if (const auto target = updatable.lock()) Register({target, target.get(), nullptr});
}

// The target's address tells updatables apart, so registering one twice leaves a single entry.
void Infrastructure::Register(Updatable updatable) {
  if (isDestroyed) return;
  for (const Updatable& present : updatables)
    if (present.target == updatable.target) return;
  updatables.push_back(std::move(updatable));
}

void Infrastructure::UpdateUpdatables() {
  workingUpdatables.clear();
  std::swap(workingUpdatables, updatables);
  size_t going = 0;
  for (Updatable& updatable : workingUpdatables) {
    const auto alive = updatable.life.lock();
    if (!alive) continue;
    try {
      if ((updatable.object && updatable.object->IsDestroyed()) || updatable.target->IsFinished()) continue;
      updatable.target->Update(ScaledDeltaSeconds());
      // Moves the survivors to the front. Of A, B and C with B finished, A stays in place 0, C
      // goes to place 1 and going ends at 2, so the resize below cuts off B.
      std::swap(workingUpdatables[going++], updatable);
    } catch (...) {  // it ticks no more
    }
  }
  // An Update may call Destroy, which empties only the other vector; resizing to 0 drops these as
  // well.
  workingUpdatables.resize(isDestroyed ? 0 : going);
  std::swap(workingUpdatables, updatables);
  // After the swap this holds what was registered during the loop. Register compares it with the
  // survivors, so one that registered itself again still ticks once a frame.
  for (Updatable& added : workingUpdatables) Register(std::move(added));  // those that came meanwhile
}

void Infrastructure::UpdateRenderers() {
  if (!toInvalidate.empty()) {
    toUpdate.clear();
    std::swap(toUpdate, toInvalidate);
    SortToUpdate(toUpdate);
    // The marks go before the drawing, so a control that is invalidated while it is drawn gets
    // queued for the next frame.
    for (const auto& control : toUpdate)
      if (control->invalidatedIn == this) control->invalidatedIn = nullptr;
  }

  size_t done = 0;
  try {
    while (done < toUpdate.size()) RefreshRenderer(*toUpdate[done++]);
  } catch (...) {
    // done was raised before the call, so the control that threw isn't queued again. If the second
    // of four throws, done is 2 and the third and fourth wait for the next refresh.
    for (; done < toUpdate.size(); ++done) Invalidate(*toUpdate[done]);
    toUpdate.clear();
    throw;
  }
  OnRefreshed();
  // Comes last so that RefreshRenderer and OnRefreshed can still see which transforms changed.
  for (const auto& control : toUpdate) control->Transform().ResetIsChanged();
  toUpdate.clear();
}

}  // namespace ui
