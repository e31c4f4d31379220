/*
 * Shows an animation test as a form and plays or saves what has been typed into it. Drawing builds
 * the form from the described members of the classes and changes a private copy of the test in
 * place. The buttons for playing and saving merely store a method in `command`; the next OnUpdate
 * takes it, runs it and turns whatever it throws into the text of `fault`, which the panel shows.
 * Open has to come first: without a test at hand, nothing is drawn and a stored command is
 * dropped.
 */
#include "tools/animationtests/DravelTestEditor.h"

#include <imgui/imgui.h>

#include "base/Inspection.h"
#include "core/helpers/StringFormat.h"
#include "platform/debug/Widgets.h"
#include "tools/animationtests/DravelTestPlayer.h"

namespace football {

namespace gui = platform::gui;

namespace {

// Lists of players and the like are drawn otherwise.
void DrawMembers(const base::Type& type, void* object, bool withLists) {
  // Goes by the class description, so a newly described member appears in the panel without a
  // change here. Lists are left out on request, because DrawPlayers and DrawTest give them folds
  // and buttons of their own.
  for (const base::FoundMember& found : type.AllMembers()) {
    const base::Member& member = *found.member;
    if (member.HasMark(base::NonSerialized) || (!withLists && member.type().kind == base::TypeKind::List)) continue;
    base::VisitMember(found, object,
                      [&](void* value) { return gui::Inspector(std::string(member.name), member.type(), value); });
  }
}

// Each element under its title, with a button that takes it out.
template <class Element, class Title, class Draw>
void DrawElements(std::vector<Element>& list, Title titleOf, Draw draw) {
  // Erasing waits until the loop is over: done inside, it would move the later elements down by
  // one and the loop would step over one of them.
  std::optional<size_t> removed;
  for (size_t i = 0; i < list.size(); ++i) {
    ImGui::PushID(int(i));
    // ImGui makes the identity from what follows ### alone, so a fold stays open while its title
    // is being typed. The index pushed above tells elements with equal titles apart.
    if (gui::Fold(std::invoke(titleOf, list[i]) + "###element")) {
      ImGui::Indent();
      draw(list[i]);
      if (gui::Button("Remove")) removed = i;
      ImGui::Unindent();
    }
    ImGui::PopID();
  }
  if (removed) list.erase(list.begin() + int64_t(*removed));
}

template <class Element, class Title, class Draw>
void DrawList(const char* title, std::vector<Element>& list, Title titleOf, Draw draw) {
  // With two players this reads "Players (2)###Players": the count may change without the fold
  // closing.
  if (!gui::Fold(core::Substitute("{0} ({1})###{0}", title, list.size()))) return;
  // Indices begin at 0 in each list, so without the title on the stack the elements of two lists
  // would share identities, and so would their "Add" buttons.
  ImGui::PushID(title);
  ImGui::Indent();
  DrawElements(list, titleOf, draw);
  if (gui::Button("Add")) list.emplace_back();
  ImGui::Unindent();
  ImGui::PopID();
}

// Of objects of different classes.
template <class Element, class Title, class Draw>
void DrawList(const char* title, std::vector<std::shared_ptr<Element>>& list, size_t most, Title titleOf,
              Draw drawMore) {
  if (!gui::Fold(core::Substitute("{0} ({1})###{0}", title, list.size()))) return;
  ImGui::PushID(title);
  ImGui::Indent();
  DrawElements(list, titleOf, [&](std::shared_ptr<Element>& element) {
    drawMore(*element);
    void* object = nullptr;
    // Finds the class the object really has and a pointer to it as that class, so that the members
    // of a derived class are drawn and not just those of Element.
    const base::Type& type = *base::TypeOf<std::shared_ptr<Element>>().actual(&element, &object);
    DrawMembers(type, object, true);
  });

  std::vector<const base::Type*> types;
  std::vector<std::string> names;
  // Offers the registered classes that derive from Element and can be created. Names and types
  // grow together, because the chosen index from one is used in the other.
  for (const base::Type* type : base::AllTypes())
    if (type->Is(base::TypeOf<Element>()) && type->create) {
      types.push_back(type);
      names.push_back(type->name);
    }
  int32_t chosen = -1;
  // A full list offers no choice at all. For parameters the limit is MaxNumberOfParameters.
  if (list.size() < most && gui::Choice("Add", chosen, names))
    list.push_back(CreateElement<Element>(*types[size_t(chosen)]));
  ImGui::Unindent();
  ImGui::PopID();
}

void DrawPlayers(std::vector<DravelTest::PlayerDescriptor>& players) {
  DrawList("Players", players, &DravelTest::PlayerDescriptor::name, [](DravelTest::PlayerDescriptor& player) {
    // Leaves out the inputs, which follow as a nested list.
    DrawMembers(base::TypeOf<DravelTest::PlayerDescriptor>(), &player, false);
    DrawList("Inputs", player.inputs, &DravelTest::PlayerInputDescriptor::ToString,
             [](DravelTest::PlayerInputDescriptor& input) {
               gui::Inspector("Time", base::TypeOf<DravelTest::Number>(), &input.time);
               gui::Inspector(input.input);
             });
  });
}

void DrawMetric(DravelTestMetric& metric) {
  // Clearing touches just the copy. The file beside the test changes on saving, and disappears if
  // no metric has a result left.
  if (metric.ReferenceResults().empty()) return;
  gui::Note("It took, in seconds:\n" + metric.FormatReferenceResults());
  if (gui::Button("Forget it")) metric.ClearReferenceResults();
}

void DrawTest(DravelTest& test) {
  constexpr size_t AnyNumber = std::numeric_limits<size_t>::max();
  const auto nameOf = [](const auto& element) { return element->ToString(); };
  const auto describe = [](const auto& element) { gui::Note(element.Description()); };
  // Plain members come first, then the lists one by one. Conditions that follow from the test
  // itself are not among them.
  DrawMembers(base::TypeOf<DravelTest>(), &test, false);
  DrawPlayers(test.playerDescriptors);
  DrawList(
      "Ball kicks", test.ballKickDescriptors,
      [](const DravelTest::BallKickDescriptor& kick) { return "[" + kick.time.ToString() + "]"; },
      [](DravelTest::BallKickDescriptor& kick) { gui::Inspector(kick); });
  DrawList(
      "Parameters", test.testParameters, DravelTest::MaxNumberOfParameters,
      [](const auto& parameter) { return parameter->name; }, [](const BaseParameterDescriptor&) {});
  DrawList("Expressions", test.testExpressions, &DravelTest::Params::ExpressionDescriptor::name,
           [](DravelTest::Params::ExpressionDescriptor& expression) { gui::Inspector(expression); });
  DrawList("Metrics", test.metrics, AnyNumber, nameOf, &DrawMetric);
  DrawList("Conditions", test.conditions, AnyNumber, nameOf, describe);
  DrawList("Aggregated conditions", test.aggregatedConditions, AnyNumber, nameOf, describe);
}

}  // namespace

void DravelTestEditor::Open(const DravelTest& test) {
  edited = std::make_shared<DravelTest>();
  // Save takes the folder from this path, while the file's name is edited apart from it.
  edited->assetPath = test.assetPath;
  test.CopyInto(*edited);
  name = test.Name();
  fault.clear();
}

void DravelTestEditor::OnUpdate() {
  // Takes the command away before running it, so one that throws isn't tried again in each update.
  const auto now = std::exchange(command, nullptr);
  if (!now || !edited) return;
  fault.clear();
  try {
    (this->*now)();
  } catch (...) {
    fault = base::Exception::Current().Message();
  }
}

void DravelTestEditor::Play() {
  // Plays a second copy: the form can go on changing its own while the test runs.
  auto played = std::make_shared<DravelTest>();
  played->assetPath = edited->assetPath;
  edited->CopyInto(*played);
  DravelTestPlayer::PlayTest(std::move(played));
}

void DravelTestEditor::Save() {
  // A slash would put the file into another folder than the one the path gives.
  if (name.empty() || name.find('/') != name.npos) throw base::ArgumentException("A test's name is that of its file");
  const platform::Path path = edited->assetPath.empty() ? DravelTest::TestFolderInAssets : edited->assetPath;
  // For "Runs/Left.json" and the name "Right" this gives "Runs/Right.json". The old file stays, so
  // a new name makes another test.
  edited->assetPath = (path.parent_path() / (name + ".json")).string();
  WriteTest(*edited);
  WriteReferenceResults(*edited);
  // Comes after both files are written, so whoever reads the tests again finds them complete. If
  // writing throws, nobody is told.
  onSaved();
}

void DravelTestEditor::Draw() {
  if (!edited) return;
  const gui::Panel panel("Edit", {.corner = {1, 0}, .width = 405});
  if (!panel) return;
  DrawCommands();
  // Asked again, because "Close" in DrawCommands may just have dropped the test.
  if (edited) DrawTest(*edited);
}

void DravelTestEditor::DrawCommands() {
  gui::TextField("Name", name);
  if (gui::Button("Play")) command = &DravelTestEditor::Play;
  gui::SameLine();
  if (gui::Button("Save")) command = &DravelTestEditor::Save;
  gui::SameLine();
  if (gui::Button("Close")) return Close();
  if (!fault.empty()) gui::Note(fault);
}

}  // namespace football
