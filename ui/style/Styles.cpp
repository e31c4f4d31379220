#include "ui/style/Styles.h"

#include "ui/style/StateAddon.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

// Goes to all controls that the selectors from `next` on lead to. The first selector with a state names the holder.
struct BlockStep {
  const std::vector<CssSelector>& selectors;
  size_t next;
  Control* holder = nullptr;
  uint64_t state = 0;

  template <class Visit>
  void Run(Control& control, const Visit& visit) const {
    if (next == selectors.size()) return visit(control, *this);
    std::vector<Control*> matches;
    selectors[next].FindMatch(control, matches);
    for (Control* match : matches) After(*match).Run(*match, visit);
  }

  BlockStep After(Control& match) const {
    const uint64_t own = selectors[next].State();
    if (holder || own == 0) return {selectors, next + 1, holder, state};
    return {selectors, next + 1, &match, own};
  }
};

template <class Visit>
void ForEachTarget(Control& control, const CssBlockHeader& header, const Visit& visit) {
  const BlockStep start{header.Selectors(), 0};
  if (!start.selectors.empty() && start.selectors[0].Match(control))
    start.After(control).Run(control, visit);
  else
    start.Run(control, visit);
}

const CssFile* LocalCss(Control& control) {
  Application* app = control.App() ? control.App() : Application::CurrentApp();
  return app ? &app->CssCache().Get(control) : nullptr;
}

}  // namespace

const CssFile& CssCache::Get(Control& control) {
  const auto found = files.find(&control.GetType());
  if (found != files.end()) return found->second;
  CssFile file;
  control.GenerateCssFile(file);
  return files.emplace(&control.GetType(), std::move(file)).first->second;
}

void CssApplicator::Apply(Control& control, const CssFile& file) {
  for (const CssBlock& block : file.Blocks()) {
    if (!block.Header().ConditionIsMet()) continue;
    ForEachTarget(control, block.Header(), [&block](Control& target, const BlockStep& step) {
      if (step.state == 0) return block.ApplyTo(target);
      if (const auto addon = step.holder->AddComponentOnce<StateAddon>()) addon->AddBlock(step.state, block);
    });
  }
}

void CssApplicator::ReadFromControl(Control& control, const CssFile& file, CssFile& output) {
  for (const CssBlock& block : file.Blocks()) {
    if (!block.Header().ConditionIsMet()) continue;
    const CssBlock* known = output.Find(block.Header().Raw());
    CssBlock current(block.Header().Raw());
    ForEachTarget(control, block.Header(), [&](Control& target, const BlockStep&) {
      for (const auto& [name, value] : block.Properties())
        if (!known || !known->Find(name)) current.Add(name, target.GetCssProperty(name));
    });
    if (!current.IsEmpty()) output.Add(current);
  }
}

void ApplyClassStyles(Control& control) { ApplyStylesTo(control, control); }

void ApplyStylesTo(Control& control, Control& owner) {
  if (const CssFile* file = LocalCss(owner)) CssApplicator::Apply(control, *file);
}

}  // namespace ui
