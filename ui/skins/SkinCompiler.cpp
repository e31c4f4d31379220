/*
 * Translates the parsed XML of a skin into the flat list of steps and the styles of a SkinProgram.
 * It walks the elements from the outside in; steps that open something are closed by an End, and
 * those between belong to it. Names are looked up and values parsed here, so mistakes show before
 * anything is built. They are collected on the way and thrown together at the end, so a program
 * gets out only if there were none.
 */
#include <algorithm>

#include "core/helpers/StringExtensions.h"
#include "ui/skins/AttributeParsers.h"
#include "ui/skins/CssParser.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Component.h"
#include "ui/tree/Control.h"

namespace ui {

// Good for one skin: the program that it fills is the one it hands out, so a second run would add
// to the first.
class SkinCompiler {
 public:
  SkinCompiler(const RootXmlControl& skin, const SkinProgram::CheckText& check)
      : skin(skin), check(check), program(std::make_shared<SkinProgram>()) {
    program->file = skin.filePath;
  }

  std::shared_ptr<const SkinProgram> Compile() {
    // Not guarded, because nothing further can be checked without the class: this mistake is
    // thrown alone and at once.
    const base::Type& type = FindType(skin, base::TypeOf<Control>());
    Guarded([&] {
      if (!type.Is(FindNamed(skin.baseType, skin.place)))
        Fail(skin.place, skin.type.name + " is no " + skin.baseType.name);
    });
    // Only the skin of a class itself must fill the class's fields. With CompileFor, the type may
    // be just the parent that a piece of skin is added to.
    demandsFields = true;
    CheckFields(type);
    return CompileFor(type);
  }

  std::shared_ptr<const SkinProgram> CompileFor(const base::Type& type) {
    // Has to come first: FillField and TargetOf read it from the program.
    program->type = &type;
    Guarded([&] { SetPrimary(skin, type); });
    CompileContent(skin, type);
    if (!mistakes.empty()) throw SkinException(mistakes);
    return program;
  }

 private:
  using StepKind = SkinProgram::StepKind;

  [[noreturn]] void Fail(XmlPlace place, const std::string& message) const {
    throw SkinException(skin.filePath, place, message);
  }

  // So that one mistake doesn't hide the next one. What is built then is never used.
  template <class Action>
  void Guarded(const Action& action) {
    // Only a SkinException is collected, as it knows its place. The rest of the action is skipped,
    // so steps that must go on after a mistake need a guard of their own.
    try {
      action();
    } catch (const SkinException& mistake) {
      mistakes.push_back(mistake);
    }
  }

  const base::Type& FindNamed(const TypeDefinition& name, XmlPlace place) const {
    if (const base::Type* found = name.Find()) return *found;
    Fail(place, "Type not found: " + name.FullName());
  }

  const base::Type& FindType(const XmlSkinElement& element, const base::Type& base) const {
    const base::Type& found = FindNamed(element.type, element.place);
    if (!found.Is(base)) Fail(element.place, found.name + " is no " + base.name);
    return found;
  }

  base::FoundMember FindMember(const base::Type& type, const std::string& name, XmlPlace place) const {
    const base::FoundMember found = type.Find(name);
    if (!found) Fail(place, type.name + " has no " + name);
    if (!found.member->set) Fail(place, type.name + "." + name + " can't be set");
    return found;
  }

  void CompileControl(const XmlControl& element) {
    const base::Type* type = nullptr;
    Guarded([&] { type = &FindType(element, base::TypeOf<Control>()); });
    // Attributes can't be checked without a type, but the children have types of their own, so
    // their mistakes are still found.
    if (!type) return CompileChildren(element);
    const StepKind kind = element.id.isReference ? StepKind::Find : StepKind::Create;
    program->steps.push_back({.kind = kind, .type = type, .id = element.id.rawValue, .place = element.place});
    // For a new control that fills a field and has a CssClass, a Color and one child, the steps
    // are Create, Fill, Set of the CssClass, the child's steps from Create to End, Set of the
    // Color, End.
    Guarded([&] { FillField(element, *type); });
    Guarded([&] { kind == StepKind::Find ? CheckReference(element) : BeginNew(element, *type); });
    CompileContent(element, *type);
    program->steps.push_back({.kind = StepKind::End});
  }

  void CompileChildren(const XmlControl& element) {
    for (const XmlControl& child : element.children) CompileControl(child);
  }

  void CheckReference(const XmlControl& element) const {
    // SetAll leaves out the CssClass and only new controls get it from SetPrimary, so here it
    // would be lost without a word.
    if (const auto* cssClass = element.Find(XmlDefinition::CssClass))
      Fail(cssClass->place, "The CssClass of " + element.id.rawValue + " stays what it is");
  }

  void BeginNew(const XmlControl& element, const base::Type& type) {
    if (!type.create) Fail(element.place, "A " + type.name + " can't be made by a skin");
    SetPrimary(element, type);
  }

  // What the styles of all others go by, and so comes first.
  void SetPrimary(const XmlControl& element, const base::Type& type) {
    if (const auto* cssClass = element.Find(XmlDefinition::CssClass)) Set(type, *cssClass);
  }

  // What comes after a control's own making, in the order in which it happens.
  void CompileContent(const XmlControl& element, const base::Type& type) {
    for (const XmlSkinElement& addon : element.addons) Guarded([&] { CompileAddon(addon); });
    CompileChildren(element);
    for (const XmlSetter& setter : element.setters) Guarded([&] { CompileSetter(setter, type); });
    SetAll(element, type);
    for (const XmlStyle& style : element.styles) Guarded([&] { CompileStyle(style); });
  }

  void CompileAddon(const XmlSkinElement& addon) {
    // Looked up before the step is added, so an unknown class leaves no open step behind.
    const base::Type& type = FindType(addon, base::TypeOf<Component>());
    program->steps.push_back({.kind = StepKind::Addon, .type = &type, .place = addon.place});
    SetAll(addon, type);
    program->steps.push_back({.kind = StepKind::End});
  }

  void CompileSetter(const XmlSetter& setter, const base::Type& owner) {
    const base::FoundMember member = FindMember(owner, setter.property, setter.place);
    const base::Type& pointer = member.member->type();
    const base::Type& made = FindNamed(setter.value.type, setter.value.place);
    // The order matters: element() is asked only of a type that has reset, which is to say one
    // that can hold an object.
    if (!pointer.reset || !made.create || !made.Is(pointer.element()))
      Fail(setter.place, owner.name + "." + setter.property + " can't hold a new " + made.name);
    program->steps.push_back({.kind = StepKind::SetObject, .type = &made, .member = member, .place = setter.place});
    SetAll(setter.value, made);
    program->steps.push_back({.kind = StepKind::End});
  }

  // A text style comes first, because the other attributes refine it.
  void SetAll(const XmlSkinElement& element, const base::Type& type) {
    // Two passes over the same list: Color, a text style and Alpha are set as the text style,
    // Color, Alpha. The CssClass is left out, as SetPrimary deals with it.
    for (const bool isTextStyle : {true, false})
      for (const XmlSkinAttribute& attribute : element.attributes)
        if (attribute.name != XmlDefinition::CssClass && XmlDefinition::IsTextStyle(attribute.name) == isTextStyle)
          Guarded([&] { Set(type, attribute); });
  }

  void Set(const base::Type& type, const XmlSkinAttribute& attribute) {
    const auto& [name, text, place] = attribute;
    // Looked up before the test for data, so that a bound attribute must name a member that can be
    // set as well.
    const base::FoundMember member = FindMember(type, name, place);
    if (DataInterpolationUtil::IsDataBindingString(text)) return;  // follows the data: the class sets it
    if (AttributeParsers::IsReference(member.member->type())) return Refer(member, attribute);
    program->steps.push_back(
        {.kind = StepKind::Set, .member = member, .value = Parse(*member.member, text, place), .place = place});
  }

  void Refer(const base::FoundMember& member, const XmlSkinAttribute& attribute) {
    const auto& [name, text, place] = attribute;
    if (!text.starts_with(XmlDefinition::Reference)) Fail(place, name + " names a control: #" + text);
    program->steps.push_back({.kind = StepKind::Refer, .member = member, .id = text.substr(1), .place = place});
  }

  base::Value Parse(const base::Member& member, const std::string& text, XmlPlace place) const {
    try {
      const base::Value value = AttributeParsers::Parse(member.type(), text);
      // The check sees texts only, and an empty reason means that it has no objection. Without a
      // check every text passes.
      const std::string reason = check && value.TryAs<std::string>() ? check(member.name, value.As<std::string>()) : "";
      if (!reason.empty()) Fail(place, reason);
      return value;
    } catch (const SkinException&) {
      // It has its place and message already; the handler below would put the member's name before
      // them a second time.
      throw;
    } catch (const base::Exception& error) {
      Fail(place, std::string(member.name) + ": " + error.Message());
    }
  }

  // An id names a field of the class that the skin is for, if there is one. An accessor demands it.
  void FillField(const XmlControl& element, const base::Type& type) {
    // The field is sought in the class that the skin is for, however deep the element lies in it.
    // The first of the two names with a marked member wins; members without the mark are passed
    // over.
    for (const std::string& name : {element.id.FieldName(), element.id.PropertyName()}) {
      const base::FoundMember field = program->type->Find(name);
      if (!field || !field.member->HasMark(FilledBySkin)) continue;
      if (!type.Is(field.member->type().element()))
        Fail(element.place, program->type->name + "." + name + " can't hold a " + type.name);
      program->steps.push_back({.kind = StepKind::Fill, .member = field, .place = element.place});
      return;
    }
    if (demandsFields && !element.id.accessor.empty())
      Fail(element.place, program->type->name + " has no field for " + element.id.rawValue);
  }

  // Goes by the elements and not by the steps, so a control whose own compilation failed isn't
  // reported again as a missing one. Each field is guarded by itself, so all that are missing get
  // named.
  void CheckFields(const base::Type& type) {
    for (const base::Member& member : type.members)
      if (member.HasMark(FilledBySkin) && !Fills(skin, member.name))
        Guarded([&] { Fail(skin.place, "Nothing fills " + type.name + "." + std::string(member.name)); });
  }

  static bool Fills(const XmlControl& element, std::string_view field) {
    return std::ranges::any_of(element.children, [field](const XmlControl& child) {
      return child.id.FieldName() == field || child.id.PropertyName() == field || Fills(child, field);
    });
  }

  void CompileStyle(const XmlStyle& style) {
    try {
      // The whole text is parsed before the first block is compiled. If that fails, none of its
      // blocks is, and the mistake gets the place of the style, because the exception has none.
      for (const RawCssClass& raw : CssParser::ParseUnsafe(style.text)) Guarded([&] { CompileBlock(raw, style); });
    } catch (const base::FormatException& error) {
      Fail(style.place, error.Message());
    }
  }

  void CompileBlock(const RawCssClass& raw, const XmlStyle& style) {
    CssBlock block = MakeBlock(raw.header, style.PlaceOf(raw.at));
    // The target is found once for the block. If its selector is wrong, the properties aren't
    // looked at.
    const base::Type* target = TargetOf(block.Header(), style.PlaceOf(raw.at));
    for (const RawCssProperty& property : raw.properties)
      Guarded([&] { AddProperty(block, target, property, style.PlaceOf(property.at)); });
    program->css.Add(block);
  }

  CssBlock MakeBlock(const std::string& header, XmlPlace place) const {
    try {
      return CssBlock(header);
    } catch (const base::Exception& error) {
      Fail(place, error.Message());
    }
  }

  void AddProperty(CssBlock& block, const base::Type* target, const RawCssProperty& property, XmlPlace place) const {
    const auto& [name, value, at] = property;
    // Without a target only the member's name and type are used below, so it doesn't matter which
    // class it was found in.
    const auto member = target ? FindMember(*target, name, place) : FindInAnyControl(name, place);
    // Braces end blocks, so constants go without them here.
    const std::string text = value.starts_with("UiConstants.") ? "{" + value + "}" : value;
    block.Add(name, Parse(*member.member, text, place));
  }

  // The class whose properties a block sets: the skin's own where it holds nothing else. None where that is a part of a
  // control in the skin, or gets its CssClass from the code.
  const base::Type* TargetOf(const CssBlockHeader& header, XmlPlace place) const {
    if (header.Selectors().empty()) return program->type;
    // The last selector says what the block applies to: for "Button #icon" that is the icon, and
    // Button plays no part here.
    const CssSelector& last = header.Selectors().back();
    if (last.Type() == CssSelector::SelectorType::Type) return &FindNamed({"", last.Name()}, place);
    // None also if the type of that control is unknown. CompileControl reports that, and the
    // properties are then looked up among all controls.
    if (const XmlControl* target = Search(skin, last)) return target->type.Find();
    return last.Type() == CssSelector::SelectorType::Class && skin.children.empty() ? program->type : nullptr;
  }

  // Depth first, so the first match in the order of the text counts. The root itself is not
  // compared. Ids match in any case of letters, a CssClass only if its whole value is the same.
  static const XmlControl* Search(const XmlControl& element, const CssSelector& selector) {
    for (const XmlControl& child : element.children) {
      const auto* cssClass = child.Find(XmlDefinition::CssClass);
      const bool isMatch = selector.Type() == CssSelector::SelectorType::Id
                               ? core::EqualsIgnoreCase(child.id.rawValue, selector.Name())
                               : cssClass && cssClass->value == selector.Name();
      if (isMatch) return &child;
      if (const XmlControl* found = Search(child, selector)) return found;
    }
    return nullptr;
  }

  // Properties of one name have one type, or the value could mean several things.
  base::FoundMember FindInAnyControl(const std::string& name, XmlPlace place) const {
    // Goes through all controls even after a match, because a later class may have the same name
    // with another type. Members that can't be set don't count and cause no conflict.
    base::FoundMember found;
    for (const base::Type* type : base::AllTypes()) {
      const auto member = type->Is(base::TypeOf<Control>()) ? type->Find(name) : base::FoundMember();
      if (!member || !member.member->set) continue;
      if (found && found.member->type().id != member.member->type().id)
        Fail(place, name + " has another type in " + type->name + " than elsewhere: select by a class");
      found = member;
    }
    if (!found) Fail(place, "No control has a " + name);
    return found;
  }

  // Both references must outlast the compiler. The two functions below keep to this by using it up
  // within one expression, in which even the empty check of CompileFor stays alive.
  const RootXmlControl& skin;
  const SkinProgram::CheckText& check;
  const std::shared_ptr<SkinProgram> program;
  bool demandsFields = false;
  std::vector<SkinException> mistakes;
};

std::shared_ptr<const SkinProgram> SkinProgram::Compile(const RootXmlControl& skin, const CheckText& check) {
  return SkinCompiler(skin, check).Compile();
}

// Takes the class from the caller and ignores the type and base type that the skin names, so they
// may be left empty.
std::shared_ptr<const SkinProgram> SkinProgram::CompileFor(const base::Type& type, const RootXmlControl& skin) {
  return SkinCompiler(skin, {}).CompileFor(type);
}

}  // namespace ui
