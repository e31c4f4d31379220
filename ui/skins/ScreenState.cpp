/*
 * Carries what a user did from one instance of a screen to another. The constructor and Restore
 * walk their screens in the same way, so that a control gets the same name in both as long as the
 * ids above it and their order agree.
 */
#include "ui/skins/ScreenState.h"

#include "ui/controls/TextInput.h"

namespace ui {
namespace {

constexpr std::string_view Members[] = {"SelectedIndex", "Checked", "IsExpanded", "Progress"};

// Visits the controls with an id, each under a name of its own.
template <class Visit>
class NamedControls {
 public:
  explicit NamedControls(Visit visit) : visit(std::move(visit)) {}

  void Go(Control& control, const std::string& path) {
    for (const auto& child : std::vector(control.Children())) {  // whatever a visit changes
      std::string name = path;
      if (!child->Id().empty()) {
        name += "/" + child->Id();
        // The second control with the id Row gets "/Row:2", and a Name in it "/Row:2/Name:1".
        // Controls without an id pass on the path, so wrapping something in one changes no name.
        name += ":" + std::to_string(++seen[name]);
        // Before its children are listed, so that those which a restored value brings forth are
        // visited too.
        visit(*child, name);
      }
      Go(*child, name);
    }
  }

 private:
  Visit visit;
  std::map<std::string, int> seen;
};

}  // namespace

ScreenState::ScreenState(Control& screen) {
  NamedControls([this](Control& control, const std::string& name) {
    const auto keep = [&](std::string_view member) {
      const auto found = control.GetType().Find(member);
      if (found && found.member->set)
        controls[name].push_back({member, base::Value::Of(found, dynamic_cast<void*>(&control))});
    };
    for (const std::string_view member : Members) keep(member);
    if (dynamic_cast<TextInput*>(&control)) keep("Text");
  }).Go(screen, "");
}

void ScreenState::Restore(Control& screen) const {
  NamedControls([this](Control& control, const std::string& name) {
    const auto kept = controls.find(name);
    if (kept == controls.end()) return;
    void* const object = dynamic_cast<void*>(&control);
    for (const auto& [member, value] : kept->second) {
      const auto found = control.GetType().Find(member);
      // Setters don't run for values that are already right.
      if (!found || value == base::Value::Of(found, object)) continue;
      try {
        found.Set(object, value.Address());
      } catch (const base::Exception&) {
        // The new screen has less to choose from.
      }
    }
  }).Go(screen, "");
}

}  // namespace ui
