/*
 * Builds editors for one member of a described object by recursing over its type. A Field pairs a
 * name and a type with an access function that walks from the root object to the value anew for
 * every read and write, so editors keep no address of a nested value. Create picks the editor by
 * the kind of type, and whatever holds members becomes a group whose members go through Create
 * again. The editors take their first value before their change handler is attached, so building
 * them writes nothing back.
 */
#include "screens/start/VeskInspectorCreator.h"

#include <charconv>
#include <cmath>

#include "base/Exception.h"
#include "base/Text.h"
#include "screens/start/LabeledControls.h"
#include "ui/tree/LayoutingManager.h"

namespace screens {
namespace {

using base::Type;
using base::TypeKind;

// Hands over a value where it lies at that moment; says whether it was changed.
using Access = std::function<bool(const base::ValueVisitor& visitor)>;

// Gives back the row and not the editor, since the row is what was added to the holder. The
// padding sits on the row, so the editor's full width is what remains beside the indent.
std::shared_ptr<ui::Control> AddRow(std::shared_ptr<ui::Control> editor, ui::Control& contentHolder, int32_t padding) {
  const auto row = contentHolder.AddChild<ui::Group>();
  row->Resize(ui::Percents(100), ui::AutoSize());
  row->SetPaddingLeft(ui::ScaledPixels(float(padding)));
  row->AddChild(std::move(editor))->SetWidth(ui::Percents(100));
  return row;
}

void CreateHeaderLabel(const std::string& text, ui::Control& contentHolder, int32_t padding) {
  const auto rows = ui::Create<ui::VerticalGroup>();
  rows->SetHeight(ui::AutoSize());
  const auto label = rows->AddChild<ui::Label>();
  label->SetTextStyleName("Caption");
  label->SetColor(ui::UiColor::White);
  label->SetText(text);
  label->Resize(ui::Percents(100), ui::TextSize());
  rows->AddChild<ui::Spacer>()->SetHeight(ui::ScaledPixels(10));
  AddRow(rows, contentHolder, padding);
}

// The whole text, blanks around it and a plus aside.
template <class Number>
std::optional<Number> Parse(std::string_view text) {
  // Taken: " 12 " and "+5". Refused: "12abc", as the end is not reached, and an empty text.
  text = base::Trim(text);
  // std::from_chars knows no leading plus, so one is dropped here. "+-5" keeps its plus and is
  // therefore refused, where dropping it would let it pass as -5.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Number number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // A number too large for its type, such as 3000000000 for int32_t, comes back as an error. The
  // finite check is for floats, where std::from_chars also reads "inf" and "nan".
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(double(number))) return std::nullopt;
  return number;
}

std::shared_ptr<LabeledInputField> CreateLabeledInputField(const std::string& name, const std::string& text) {
  auto field = ui::Create<LabeledInputField>();
  field->Label().SetText(name);
  field->TextInput().ChangeTextSilently(text);
  return field;
}

// `write` says whether the text could be taken.
std::shared_ptr<LabeledInputField> CreateTextField(const std::string& name, const std::string& text,
                                                   std::function<bool(const std::string&)> write) {
  auto field = CreateLabeledInputField(name, text);
  ui::TextInput& input = field->TextInput();
  // The write runs on every change of the text. When it refuses, the field turns red and the
  // object keeps the last value that was taken: typing "12a" after "12" leaves 12. The next good
  // text turns it white again.
  input.TextChanged += [&input, write = std::move(write)](const std::string& typed) {
    input.SetBackgroundColor(write(typed) ? ui::UiColor::White : ui::UiColor::Red.AlphaMultiplied(0.5f));
  };
  return field;
}

std::shared_ptr<LabeledCheckbox> CreateCheckbox(const std::string& name, bool isChecked,
                                                std::function<void(bool)> write) {
  auto box = ui::Create<LabeledCheckbox>();
  box->SetText(name);
  box->SetCheckedSilently(isChecked);
  // The handler lives in the box itself, so it holds a plain pointer; a shared one would keep the
  // box alive for good.
  box->CheckedChanged() += [box = box.get(), write = std::move(write)] { write(box->Checked()); };
  return box;
}

// An index of -1 stands for none of the options.
std::shared_ptr<LabeledDropDown> CreateDropdown(const std::string& name, const std::vector<std::string>& labels,
                                                int32_t selected, std::function<void(int32_t)> write) {
  auto control = ui::Create<LabeledDropDown>();
  control->Label().SetText(name);
  ui::DropDown& list = control->Dropdown();
  list.SetDataProvider(ui::MakeDataList(labels));
  list.ChangeSelectedIndexSilently(selected);
  // The preview control may be of another class, and then its font stays as it is.
  if (auto* preview = dynamic_cast<ui::DropDownItem*>(list.PreviewControl())) preview->Button().SetFontSize(40);
  list.SelectionChanged() += [&list, write = std::move(write)] { write(list.SelectedIndex()); };
  return control;
}

}  // namespace

// One value that can be edited, and the way to it. Each step down wraps the access of the step
// before, so a call runs from the root through every member, index and pointer to the value.
// Fields themselves are short-lived; the editors keep copies of the access.
struct VeskInspectorCreator::Field {
  std::string name;
  const Type& type;
  Access access;
  std::vector<const void*> pointedTo = {};  // objects on the way there, which it must not lead back to

  // Takes the step from an object to one of its members. The found member is copied into the
  // access, which may therefore outlive this Field.
  Field Of(const base::FoundMember& member) const {
    return {std::string(member.member->name), member.member->type(),
            [access = access, member](const base::ValueVisitor& visitor) {
              return access([&](void* object) { return base::VisitMember(member, object, visitor); });
            },
            pointedTo};
  }
  // The index is checked again at each access, because the list may have shrunk since the editor
  // was made. With three elements left, the editor of "[3]" finds 3 < 3 false and does nothing.
  Field Element(size_t index) const {
    return {"[" + std::to_string(index) + "]", type.element(),
            [access = access, &type = type, index](const base::ValueVisitor& visitor) {
              return access([&](void* list) { return index < type.count(list) && visitor(type.at(list, index)); });
            },
            pointedTo};
  }
  // Follows the pointer again at each access, so after it is set to another object the editors
  // work on that one, and while it is null they do nothing. The target given here only serves to
  // detect loops.
  Field Target(const void* target) const {
    Field pointed = {name, type.element(),
                     [access = access, &type = type](const base::ValueVisitor& visitor) {
                       return access([&](void* pointer) {
                         void* object = type.target(pointer);
                         return object && visitor(object);
                       });
                     },
                     pointedTo};
    // Only this branch remembers the target. Two sibling pointers to the same object are thus both
    // followed; only a way back to an object already passed is cut.
    pointed.pointedTo.push_back(target);
    return pointed;
  }

  template <class Read>
  auto Get(Read read) const {
    // Stays at its empty value, such as 0 or null, when the way to the value is broken and the
    // visitor never runs.
    decltype(read(static_cast<void*>(nullptr))) result = {};
    access([&](void* value) {
      result = read(value);
      // Reading changes nothing, and false reports that to whoever handed the value over.
      return false;
    });
    return result;
  }

  // The parts that get editors of their own: public members, list elements, or what a pointer or
  // an optional holds. It is a snapshot, so elements added to a list later have no editor until
  // the inspector is built again.
  std::vector<Field> Members() const {
    std::vector<Field> members;
    if (type.kind == TypeKind::Object) {
      for (const base::FoundMember& member : type.AllMembers())
        if (!member.member->HasMark(base::NonPublic)) members.push_back(Of(member));
    } else if (type.kind == TypeKind::List) {
      const size_t count = Get(type.count);
      for (size_t i = 0; i < count; ++i) members.push_back(Element(i));
    } else if (type.kind == TypeKind::Pointer || type.kind == TypeKind::Optional) {
      const void* target = Get(type.target);
      // Null has nothing to show. A target already on the way would recurse without end: if A
      // points to B and B back to A, the pointer in B yields no members.
      if (!target || std::ranges::count(pointedTo, target) > 0) return {};
      const Field pointed = Target(target);
      // The members of a pointed-to object appear directly under the pointer's name, without a
      // level between. Any other target, such as a number, becomes a single member with that same
      // name.
      if (pointed.type.kind == TypeKind::Object) return pointed.Members();
      members.push_back(pointed);
    }
    return members;
  }
};

VeskInspectorCreator::VeskInspectorCreator(std::vector<Resource> resources, int32_t paddingPerLevel)
    : allResources(std::move(resources)), paddingPerLevel(paddingPerLevel) {
  // Resources of the same name keep the order in which they were given.
  std::ranges::stable_sort(allResources, {}, &Resource::name);
}

std::shared_ptr<ui::Control> VeskInspectorCreator::CreateInspectorForField(const Type& type, void* object,
                                                                           std::string_view fieldName,
                                                                           ui::Control& contentHolder,
                                                                           int32_t paddingLeft,
                                                                           const std::string& label) const {
  const base::FoundMember member = type.Find(fieldName);
  if (!member) throw base::ArgumentException(type.name + " has no member " + std::string(fieldName));
  const Access whole = [object](const base::ValueVisitor& visitor) { return visitor(object); };
  // The root counts as already passed, so a pointer back to it is not followed.
  Field field = Field{type.name, type, whole, {object}}.Of(member);
  if (!label.empty()) field.name = label;
  // Held until the return, and so for the whole recursive build.
  const auto lock = ui::LayoutingManager::AutoLock();
  return Create(field, contentHolder, paddingLeft);
}

// Returns what was added to the holder, or null if nothing was. The handlers made here copy the
// access and the setters they need and never refer to the field, which is gone by the time the
// user edits.
VeskInspectorCreator::Made VeskInspectorCreator::Create(const Field& field, ui::Control& contentHolder,
                                                        int32_t padding) const {
  const Type& type = field.type;
  const auto add = [&](const Made& editor) { return AddRow(editor, contentHolder, padding); };
  // Writes a value by one of the functions that its type has for that.
  const auto writer = [&](auto set) {
    // True tells the access that the value was changed.
    return [access = field.access, set](auto value) { access([&](void* place) { return set(place, value), true; }); };
  };
  switch (type.kind) {
    case TypeKind::Boolean:
      return add(CreateCheckbox(field.name, field.Get(type.toInteger) != 0, writer(type.fromInteger)));
    case TypeKind::Integer:
      if (type.id != typeid(int32_t)) return nullptr;
      return add(CreateTextField(field.name, std::to_string(field.Get(type.toInteger)),
                                 [write = writer(type.fromInteger)](const std::string& text) {
                                   const auto number = Parse<int32_t>(text);
                                   if (number) write(*number);
                                   return number.has_value();
                                 }));
    case TypeKind::Real:
      if (type.id != typeid(float)) return nullptr;
      return add(CreateTextField(field.name, base::ToText(float(field.Get(type.toReal))),
                                 [write = writer(type.fromReal)](const std::string& text) {
                                   const auto number = Parse<float>(text);
                                   if (number) write(*number);
                                   return number.has_value();
                                 }));
    case TypeKind::Text: {
      const auto set = [](void* place, const std::string& text) { *static_cast<std::string*>(place) = text; };
      // Any text is valid, so this field never turns red.
      return add(CreateTextField(field.name, field.Get([](void* text) { return *static_cast<std::string*>(text); }),
                                 [write = writer(set)](const std::string& text) { return write(text), true; }));
    }
    case TypeKind::Enumeration: {
      const auto choices = base::ChoicesOf(type);
      const auto write = [choices, set = writer(type.fromInteger)](int32_t index) {
        // "None" has no value in an enumeration, so choosing it leaves the old one. What is
        // written is the value of the choice, which may differ from its index.
        if (index >= 0) set(choices[size_t(index)].value);
      };
      return add(CreateDropdown(field.name, base::NamesOf(choices),
                                base::ChoiceIndex(choices, field.Get(type.toInteger)), write));
    }
    case TypeKind::Pointer:
      // A pointer with at least one fitting resource is chosen from a list; otherwise its target
      // is opened up for editing like an object.
      if (!ResourcesFor(type).empty()) return CreateDropdownForResourceObject(field, contentHolder, padding);
      [[fallthrough]];
    case TypeKind::Object:
    case TypeKind::List:
    case TypeKind::Optional: return CreateInspectorForClassOrStruct(field, contentHolder, padding);
    default: return nullptr;
  }
}

// Fitting means of the pointer's class or of one that counts as it. The results point into
// allResources, so they hold only as long as this creator.
std::vector<const VeskInspectorCreator::Resource*> VeskInspectorCreator::ResourcesFor(const Type& pointer) const {
  std::vector<const Resource*> fitting;
  for (const Resource& resource : allResources)
    if (resource.type->Is(pointer.element())) fitting.push_back(&resource);
  return fitting;
}

VeskInspectorCreator::Made VeskInspectorCreator::CreateDropdownForResourceObject(const Field& field,
                                                                                 ui::Control& contentHolder,
                                                                                 int32_t padding) const {
  // Copies, so that the drop-down works without this creator and keeps its resources alive.
  // Options and labels share their order, which makes the selected index valid for both.
  std::vector<Resource> options;
  std::vector<std::string> labels;
  for (const Resource* resource : ResourcesFor(field.type)) {
    options.push_back(*resource);
    labels.push_back(resource->name);
  }
  const int32_t selected = field.Get([&](void* pointer) {
    void* object = nullptr;
    field.type.actual(pointer, &object);
    const auto found = std::ranges::find(options, object, [](const Resource& each) { return each.object.get(); });
    // Resources are recognised by address. A null pointer, or an object that is not among them,
    // selects nothing.
    return object && found != options.end() ? int32_t(found - options.begin()) : -1;
  });
  const auto write = [options, access = field.access, &type = field.type](int32_t index) {
    access([&](void* pointer) {
      if (index < 0) return type.clear(pointer), true;
      const Resource& chosen = options[size_t(index)];
      // The resource passes its own type along, since it may be more derived than the pointer's
      // element.
      return type.reset(pointer, chosen.object, *chosen.type), true;
    });
  };
  return AddRow(CreateDropdown(field.name, labels, selected, write), contentHolder, padding);
}

VeskInspectorCreator::Made VeskInspectorCreator::CreateInspectorForClassOrStruct(const Field& field,
                                                                                 ui::Control& contentHolder,
                                                                                 int32_t padding) const {
  const std::vector<Field> members = field.Members();
  // Asked before anything is added, so a null pointer or an empty list leaves no bare header.
  if (members.empty()) return nullptr;
  const auto group = contentHolder.AddChild<ui::VerticalGroup>();
  group->Resize(ui::Percents(100), ui::AutoSize());
  group->SetPaddingLeft(ui::ScaledPixels(float(padding)));
  group->SetGap(10);
  CreateHeaderLabel(field.name, *group, padding);
  // Groups lie inside each other, so each level passes only its own step and the indents add up:
  // with 40 per level, members of a nested group stand at 80.
  for (const Field& member : members) Create(member, *group, paddingPerLevel);
  return group;
}

}  // namespace screens
