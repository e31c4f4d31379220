#include "ui/skins/SkinRun.h"
#include "ui/tree/Component.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

// Whether applying `next` over `old` leaves nothing behind.
bool Covers(const CssFile& next, const CssFile& old) {
  return std::ranges::all_of(old.Blocks(), [&](const CssBlock& block) {
    const CssBlock* same = next.Find(block.Header().Raw());
    return same && std::ranges::all_of(block.Properties(), [&](const auto& each) { return same->Find(each.first); });
  });
}

}  // namespace

bool SkinProgram::Step::operator==(const Step& other) const {
  return kind == other.kind && type == other.type && member.member == other.member.member && value == other.value &&
         id == other.id;
}

// What a program does with one control, addon or new object: the steps that set its members can be taken anew.
struct SkinProgram::Section {
  using Steps = std::span<const Step>;

  const Step* start = nullptr;  // none for the skin's own control
  int around = -1;              // the section in which it lies
  int control = 0;              // the number among those that were worked on; 0 is the skin's own
  size_t end = 0;               // the step behind its last one
  std::vector<Steps> values = {};
  std::vector<const Step*> others = {};

  bool Is(StepKind kind) const { return start && start->kind == kind; }
  bool IsLike(const Section& other) const { return start && other.start && *start == *other.start; }
  const Steps* Find(const base::Member* member) const {
    const auto found = std::ranges::find_if(values, [&](Steps each) { return each[0].member.member == member; });
    return found == values.end() ? nullptr : &*found;
  }

  // Whether of an object that both set no member is left that only the old steps set.
  static bool Covers(Steps steps, Steps old) {
    return std::ranges::all_of(old, [&](const Step& was) {
      return was.kind != StepKind::Set ||
             std::ranges::any_of(steps, [&](const Step& step) { return step.member.member == was.member.member; });
    });
  }

  // The same objects, of which no member is left that only the old program sets.
  bool Covers(const Section& old) const {
    const auto isEqual = [](const Step* a, const Step* b) { return *a == *b; };
    if (around != old.around || !start != !old.start || (start && !IsLike(old))) return false;
    return std::ranges::equal(others, old.others, isEqual) && std::ranges::all_of(old.values, [&](Steps each) {
             const Steps* same = Find(each[0].member.member);
             return same && Covers(*same, each);
           });
  }
};

std::vector<SkinProgram::Section> SkinProgram::Sections() const {
  std::vector<Section> sections(1);
  std::vector<int> open = {0};
  int controls = 0;
  for (size_t i = 0; i < steps.size(); ++i) {
    const Step& step = steps[i];
    Section& current = sections[size_t(open.back())];
    switch (step.kind) {
      case StepKind::Create:
      case StepKind::Find:
      case StepKind::Addon: {
        const int control = step.kind == StepKind::Addon ? current.control : ++controls;
        sections.push_back({.start = &step, .around = open.back(), .control = control});
        open.push_back(int(sections.size()) - 1);
        break;
      }
      case StepKind::End:
        current.end = i + 1;
        open.pop_back();
        break;
      case StepKind::Set: current.values.push_back({&step, 1}); break;
      case StepKind::SetObject: {
        const size_t begin = i;
        while (steps[i].kind != StepKind::End) ++i;
        current.values.push_back({&steps[begin], i + 1 - begin});
        break;
      }
      case StepKind::Refer:
      case StepKind::Fill: current.others.push_back(&step); break;
    }
  }
  return sections;
}

bool SkinProgram::ChangesOnlyValues(const SkinProgram& builtBy) const {
  const auto covers = [](const Section& a, const Section& b) { return a.Covers(b); };
  return std::ranges::equal(Sections(), builtBy.Sections(), covers) && Covers(css, builtBy.css);
}

// Goes through the program's sections, and looks for each what the old program has made for it.
class SkinProgram::Changing {
 public:
  Changing(const SkinProgram& program, Control& control, const SkinProgram& builtBy, const Worked& worked)
      : program(program), own(control), old(builtBy.Sections()), before(worked), run{program, control, &now} {}

  Worked Run() {
    try {
      RunSections();
    } catch (...) {  // some part is missing: the next change begins with the old program again
      for (const auto& control : made) control->Destroy();
      throw;
    }
    for (size_t i = 1; i < old.size(); ++i)
      if (!isKept[i]) Remove(old[i]);
    return std::move(now);
  }

 private:
  void RunSections() {
    Continue(0, 0);
    for (size_t i = 1; i < next.size();) {
      const int former = FindFormer(next[i]);
      if (former >= 0)
        Continue(i++, former);
      else
        i = Make(i);
    }
    run.Finish();
  }

  std::shared_ptr<Control> ControlOf(const Section& section, const Worked& worked) const {
    if (section.control == 0) return Shared(&own);
    const auto control = worked.at(size_t(section.control - 1)).lock();
    return control && !control->IsDestroyed() ? control : nullptr;
  }

  int FindFormer(const Section& section) const {
    const int around = formers[size_t(section.around)];
    for (size_t i = 1; i < old.size(); ++i)
      if (!isKept[i] && old[i].around == around && old[i].IsLike(section) && ControlOf(old[i], before)) return int(i);
    return -1;
  }

  // Sets what differs. What code has set meanwhile stays where the skin still says the same.
  void Continue(size_t index, int former) {
    const Section& section = next[index];
    const Section& was = old[size_t(former)];
    const auto control = ControlOf(was, before);
    formers[index] = former;
    isKept[size_t(former)] = true;
    if (section.Is(StepKind::Create)) PutBehindLast(section, *control, false);

    EntityObject* object = control.get();
    if (section.Is(StepKind::Addon))
      object = control->GetComponent(*section.start->type);
    else if (section.start)
      now.push_back(control);
    if (!object) return;
    run.targets.push_back({.control = control.get(), .object = dynamic_cast<void*>(object)});
    ResetMembers(section, was);
    bool isRestyled = false;
    for (const Section::Steps steps : section.values) {
      const Section::Steps* same = was.Find(steps[0].member.member);
      if (same && std::ranges::equal(steps, *same) && !isRestyled) continue;
      isRestyled |= XmlDefinition::IsTextStyle(steps[0].member.member->name);
      if (same && !Section::Covers(steps, *same)) Empty(steps[0].member);
      for (const Step& step : steps) run.Do(step);
    }
    for (const Step* step : section.others) run.Do(*step);
    run.targets.pop_back();
  }

  void Empty(const base::FoundMember& pointer) {
    pointer.Set(run.targets.back().object, base::Value::Make(pointer.member->type(), [](void*) {}).Address());
  }

  // Members that the skin sets no more get the value that a new object has.
  void ResetMembers(const Section& section, const Section& was) {
    if (!section.start || section.Is(StepKind::Find)) return;
    std::shared_ptr<EntityObject> sample;
    for (const Section::Steps steps : was.values) {
      const base::FoundMember& member = steps[0].member;
      if (section.Find(member.member)) continue;
      if (!sample) sample = ui::Create(*section.start->type);
      const base::Value value = base::Value::Of(member, dynamic_cast<void*>(sample.get()));
      if (value) member.Set(run.targets.back().object, value.Address());
    }
  }

  // Something new with all in it. Gives the next section behind that.
  size_t Make(size_t index) {
    const Section& section = next[index];
    const int place = PlaceOfFirstIn(section.around);
    const Step* const end = program.steps.data() + section.end;
    Control& parent = base::Deref(ControlOf(next[size_t(section.around)], now));
    run.targets.push_back({.control = &parent, .object = dynamic_cast<void*>(&parent)});
    for (const Step* step = section.start; step != end; ++step) run.Do(*step);
    run.targets.pop_back();

    if (const auto child = section.Is(StepKind::Create) ? ControlOf(section, now) : nullptr) {
      if (!last[size_t(section.around)] && place >= 0) child->SetSiblingsIndex(place);
      PutBehindLast(section, *child, true);
      made.push_back(child);
    }
    const auto isBehind = [end](const Section& each) { return each.start >= end; };
    return size_t(std::find_if(next.begin() + long(index), next.end(), isBehind) - next.begin());
  }

  // Where the children that the skin made begin. -1 where there were none.
  int PlaceOfFirstIn(int around) const {
    for (size_t i = 1; i < old.size(); ++i)
      if (old[i].around == formers[size_t(around)] && old[i].Is(StepKind::Create))
        if (const auto control = ControlOf(old[i], before)) return control->SiblingsIndex();
    return -1;
  }

  // Children stand in the skin's order. A new one comes right behind the one before it.
  void PutBehindLast(const Section& section, Control& control, bool isNew) {
    const Control* const sibling = std::exchange(last[size_t(section.around)], &control);
    if (!sibling || sibling->Parent() != control.Parent()) return;
    const int place = sibling->SiblingsIndex();
    if (control.SiblingsIndex() < place)
      control.SetSiblingsIndex(place);
    else if (isNew)
      control.SetSiblingsIndex(place + 1);
  }

  void Remove(const Section& section) {
    const auto control = ControlOf(section, before);
    if (!control) return;
    if (section.Is(StepKind::Create)) return control->Destroy();
    if (!section.Is(StepKind::Addon)) return;
    for (size_t i = 1; i < old.size(); ++i)  // two elements may share an addon
      if (isKept[i] && old[i].control == section.control && old[i].IsLike(section)) return;
    control->RemoveComponent(control->GetComponent(*section.start->type));
  }

  const SkinProgram& program;
  Control& own;
  const std::vector<Section> next = program.Sections(), old;
  const Worked& before;
  Worked now;
  std::vector<std::shared_ptr<Control>> made;
  SkinProgram::Run run;
  std::vector<int> formers = std::vector<int>(next.size(), -1);                 // of each new section
  std::vector<bool> isKept = std::vector<bool>(old.size());                     // each old one
  std::vector<const Control*> last = std::vector<const Control*>(next.size());  // child that was put in its place
};

SkinProgram::Worked SkinProgram::Change(Control& control, const SkinProgram& builtBy, const Worked& worked) const {
  const auto lock = LayoutingManager::AutoLock();
  return Changing(*this, control, builtBy, worked).Run();
}

}  // namespace ui
