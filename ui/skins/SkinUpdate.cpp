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
  int depth = 0;
  int control = 0;  // the number among those that were worked on; 0 is the skin's own
  std::vector<Steps> values;
  std::vector<const Step*> others;

  const Steps* Find(const base::Member* member) const {
    const auto found = std::ranges::find_if(values, [&](Steps each) { return each[0].member.member == member; });
    return found == values.end() ? nullptr : &*found;
  }

  // The same objects, of which no member is left that only the old program sets.
  bool Covers(const Section& old) const {
    const auto isEqual = [](const Step* a, const Step* b) { return *a == *b; };
    if (depth != old.depth || !start != !old.start || (start && !(*start == *old.start))) return false;
    return std::ranges::equal(others, old.others, isEqual) &&
           std::ranges::all_of(old.values, [&](Steps each) { return Find(each[0].member.member); });
  }
};

std::vector<SkinProgram::Section> SkinProgram::Sections() const {
  std::vector<Section> sections(1);
  std::vector<size_t> open = {0};
  int controls = 0;
  for (size_t i = 0; i < steps.size(); ++i) {
    const Step& step = steps[i];
    Section& current = sections[open.back()];
    switch (step.kind) {
      case StepKind::Create:
      case StepKind::Find:
      case StepKind::Addon: {
        const int control = step.kind == StepKind::Addon ? current.control : ++controls;
        open.push_back(sections.size());
        sections.push_back({.start = &step, .depth = int(open.size()), .control = control});
        break;
      }
      case StepKind::End: open.pop_back(); break;
      case StepKind::Set: current.values.push_back({&step, 1}); break;
      case StepKind::SetNew: {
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

bool SkinProgram::Update(Control& control, const SkinProgram& builtBy, const Worked& worked) const {
  const auto next = Sections(), old = builtBy.Sections();
  const auto covers = [](const Section& a, const Section& b) { return a.Covers(b); };
  if (!std::ranges::equal(next, old, covers) || !Covers(css, builtBy.css)) return false;

  const auto lock = LayoutingManager::AutoLock();
  Run run{*this, control};
  for (size_t i = 0; i < next.size(); ++i) {
    const auto target = next[i].control == 0 ? Shared(&control) : worked.at(size_t(next[i].control - 1)).lock();
    if (!target || target->IsDestroyed()) continue;
    EntityObject* object = target.get();
    if (next[i].start && next[i].start->kind == StepKind::Addon) object = target->GetComponent(*next[i].start->type);
    if (!object) continue;
    run.targets.push_back({.control = target.get(), .object = dynamic_cast<void*>(object)});
    for (const Section::Steps steps : next[i].values) {
      const Section::Steps* before = old[i].Find(steps[0].member.member);
      if (before && std::ranges::equal(steps, *before)) continue;
      for (const Step& step : steps) run.Do(step);
    }
    run.targets.pop_back();
  }
  return true;
}

}  // namespace ui
