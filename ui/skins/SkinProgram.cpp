#include "ui/skins/SkinProgram.h"

#include "ui/tree/Component.h"
#include "ui/tree/Control.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {

// Runs the steps for one control. What they work on is the top of a stack.
struct SkinProgram::Run {
  struct Target {
    std::shared_ptr<Control> child = {};  // created here, and not yet in its parent
    Control* control = nullptr;
    void* object = nullptr;  // the whole object that members are set in
  };

  const SkinProgram& program;
  Control& owner;
  std::vector<Target> targets = {{.control = &owner, .object = dynamic_cast<void*>(&owner)}};

  void Do(const Step& step) {
    switch (step.kind) {
      case StepKind::Create: return Create(step);
      case StepKind::Find: return Find(step);
      case StepKind::Addon: return AddAddon(step);
      case StepKind::Set: return step.member.Set(targets.back().object, step.value.Address());
      case StepKind::SetNew: return SetNew(step);
      case StepKind::Fill: return Fill(step);
      case StepKind::End: return End();
    }
  }

  void Create(const Step& step) {
    auto child = std::static_pointer_cast<Control>(ui::Create(*step.type));
    child->SetId(step.id);
    Control* const control = child.get();
    targets.push_back({.child = std::move(child), .control = control, .object = dynamic_cast<void*>(control)});
  }

  void Find(const Step& step) {
    Control* const found = targets.back().control->GetById(step.id);
    if (!found) throw SkinException(program.file, step.place, "There is no " + step.id);
    if (!found->GetType().Is(*step.type))
      throw SkinException(program.file, step.place, step.id + " is a " + found->GetType().name);
    targets.push_back({.control = found, .object = dynamic_cast<void*>(found)});
  }

  void AddAddon(const Step& step) {
    Control& control = *targets.back().control;
    Component* addon = control.GetComponent(*step.type);
    if (!addon) addon = control.AddComponent(std::static_pointer_cast<Component>(ui::Create(*step.type))).get();
    targets.push_back({.control = &control, .object = dynamic_cast<void*>(addon)});
  }

  void SetNew(const Step& step) {
    const std::shared_ptr<void> object = step.type->create();
    const base::Type& pointer = step.member.member->type();
    step.member.Set(targets.back().object, base::Value::Make(pointer, [&](void* value) {
                                             pointer.reset(value, object, *step.type);
                                           }).Address());
    targets.push_back({.control = targets.back().control, .object = object.get()});
  }

  void Fill(const Step& step) {
    Control& control = *targets.back().control;
    const std::shared_ptr<void> shared(Shared(&control), dynamic_cast<void*>(&control));
    step.member.member->type().reset(step.member.Address(dynamic_cast<void*>(&owner)), shared, control.GetType());
  }

  void End() {
    Target ended = std::move(targets.back());
    targets.pop_back();
    if (ended.child) Control::AddXmlChild(owner, *targets.back().control, std::move(ended.child));
  }
};

void SkinProgram::ApplyTo(Control& control) const {
  if (!control.GetType().Is(*type))
    throw base::InvalidCastException(file + " is no skin for a " + control.GetType().name);
  const auto lock = LayoutingManager::AutoLock();
  Run run{*this, control};
  for (const Step& step : steps) run.Do(step);
}

}  // namespace ui
