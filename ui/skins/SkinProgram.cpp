/*
 * Builds a control from compiled steps. Build makes a Run whose stack starts with the skin's own
 * control; a step that enters a child, addon or object pushes a target, the steps after it work
 * with that top, and End pops it. References wait in a list until Finish, because one may name a
 * control that a later step makes. The order of the steps matters: each that pushes needs its own
 * End.
 */
#include "ui/skins/SkinProgram.h"

#include "ui/skins/SkinRun.h"
#include "ui/tree/Component.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

// A pointer that is described by that name, when it points to a control.
Control* FindInMember(Control& control, const std::string& name) {
  const base::FoundMember member = control.GetType().Find(name);
  if (!member || member.member->type().kind != base::TypeKind::Pointer) return nullptr;
  const base::Value pointer = base::Value::Of(member, dynamic_cast<void*>(&control));
  void* object = nullptr;
  const base::Type* type = member.member->type().actual(pointer.Address(), &object);
  if (!type || !type->Is(base::TypeOf<Control>())) return nullptr;
  std::shared_ptr<Control> found;
  // The empty owner makes an alias that holds no reference, so the caller gets a plain address and
  // owns nothing.
  base::TypeOf<std::shared_ptr<Control>>().reset(&found, {std::shared_ptr<void>(), object}, *type);
  return found.get();
}

// An id wins over a member of the same name.
Control* FindNamed(Control& control, const std::string& name) {
  Control* const found = control.GetById(name);
  return found ? found : FindInMember(control, name);
}

// Shares ownership with the control but points to the start of the whole object, which can differ
// from the address of its Control part.
std::shared_ptr<void> Whole(Control& control) { return {Shared(&control), dynamic_cast<void*>(&control)}; }

}  // namespace

void SkinProgram::Run::Do(const Step& step) {
  switch (step.kind) {
    case StepKind::Create: return Create(step);
    case StepKind::Find: return Find(step);
    case StepKind::Addon: return AddAddon(step);
    case StepKind::Set: return step.member.Set(targets.back().object, step.value.Address());
    case StepKind::SetObject: return SetObject(step);
    case StepKind::Refer: return references.push_back({&step, targets.back()});
    case StepKind::Fill: return Fill(step);
    case StepKind::End: return End();
  }
}

void SkinProgram::Run::Finish() {
  for (const Reference& reference : references) Refer(reference);
}

void SkinProgram::Run::WorkOn(Target target) {
  // Only Create and Find come through here. Sections() numbers the controls by counting the same
  // two kinds, so an addon must not be listed.
  if (worked) worked->push_back(Weak(target.control));
  targets.push_back(std::move(target));
}

void SkinProgram::Run::Create(const Step& step) {
  auto child = std::static_pointer_cast<Control>(ui::Create(*step.type));
  if (!step.id.empty()) child->SetId(step.id);
  Control* const control = child.get();
  WorkOn({.child = std::move(child), .control = control, .object = dynamic_cast<void*>(control)});
}

void SkinProgram::Run::Find(const Step& step) {
  Control* const found = FindNamed(*targets.back().control, step.id);
  if (!found) throw SkinException(program.file, step.place, "There is no " + step.id);
  if (!found->GetType().Is(*step.type))
    throw SkinException(program.file, step.place, step.id + " is a " + found->GetType().name);
  WorkOn({.control = found, .object = dynamic_cast<void*>(found)});
}

void SkinProgram::Run::AddAddon(const Step& step) {
  Control& control = *targets.back().control;
  Component* addon = control.GetComponent(*step.type);
  // An addon that is there already is used again, so two steps for one type work on the same one.
  if (!addon) addon = control.AddComponent(std::static_pointer_cast<Component>(ui::Create(*step.type))).get();
  targets.push_back({.control = &control, .object = dynamic_cast<void*>(addon)});
}

// What a member points to, when it is of the type that the step wants there.
void* SkinProgram::Run::Held(const Step& step) const {
  const base::Value pointer = base::Value::Of(step.member, targets.back().object);
  void* object = nullptr;
  const base::Type* type = pointer ? pointer.GetType().actual(pointer.Address(), &object) : nullptr;
  if (!type || !type->Is(*step.type)) return nullptr;
  // Each turn moves the address from a class to its base part. With an offset of 16 and then one
  // of 8 up to the wanted type, the object ends 24 bytes further on.
  for (; type != step.type; type = &type->base()) object = static_cast<char*>(object) + type->baseOffset;
  return object;
}

// What the setter doesn't name stays as the control has it.
void SkinProgram::Run::SetObject(const Step& step) {
  if (void* const held = Held(step)) return targets.push_back({.control = targets.back().control, .object = held});
  const std::shared_ptr<void> object = step.type->create();
  const base::Type& pointer = step.member.member->type();
  const auto value = base::Value::Make(pointer, [&](void* made) { pointer.reset(made, object, *step.type); });
  // The setter gets the object before the next steps fill it. The target then has only the
  // address, not a share in the object.
  step.member.Set(targets.back().object, value.Address());
  targets.push_back({.control = targets.back().control, .object = object.get()});
}

// The nearest control around the target that knows the name decides.
void SkinProgram::Run::Refer(const Reference& reference) {
  const auto& [step, target] = reference;
  Control* found = nullptr;
  // The search begins at the target's own control and climbs by Parent, so it has to wait until
  // End has put the children in.
  for (Control* around = target.control; around && !found; around = around->Parent())
    found = FindNamed(*around, step->id);
  if (!found) throw SkinException(program.file, step->place, "There is no " + step->id);
  const base::Type& pointer = step->member.member->type();
  if (!found->GetType().Is(pointer.element()))
    throw SkinException(program.file, step->place, step->id + " is a " + found->GetType().name);
  const auto value =
      base::Value::Make(pointer, [&](void* made) { pointer.reset(made, Whole(*found), found->GetType()); });
  step->member.Set(target.object, value.Address());
}

void SkinProgram::Run::Fill(const Step& step) {
  Control& control = *targets.back().control;
  void* const field = step.member.Address(dynamic_cast<void*>(&owner));
  step.member.member->type().reset(field, Whole(control), control.GetType());
}

void SkinProgram::Run::End() {
  Target ended = std::move(targets.back());
  targets.pop_back();
  // Only Create leaves a child here; for a found control, an addon or an object, End just goes
  // back. After the pop, the top is the parent.
  if (ended.child) Control::AddXmlChild(owner, *targets.back().control, std::move(ended.child));
}

// A skin whose control holds another one of its class would build without end.
struct SkinProgram::Nesting {
  static constexpr int Deepest = 20;

  explicit Nesting(const SkinProgram& program) : depth(program.depth) {
    // The depth counts the builds of this one program that are still running. The 20th inside each
    // other finds 19 and passes, the 21st finds 20 and throws. The check comes before the
    // increment, as the destructor doesn't run when the constructor throws.
    if (depth >= Deepest)
      throw SkinException(program.file, {1, 1}, "A " + program.type->name + " holds another one, without end");
    ++depth;
  }
  ~Nesting() { --depth; }

  int& depth;
};

void SkinProgram::Build(Control& control, Worked* worked) const {
  if (!control.GetType().Is(*type))
    throw base::InvalidCastException(file + " is no skin for a " + control.GetType().name);
  const Nesting nesting(*this);
  const auto lock = LayoutingManager::AutoLock();
  Run run{*this, control, worked};
  for (const Step& step : steps) run.Do(step);
  run.Finish();
}

}  // namespace ui
