#include <algorithm>

#include "ui/skins/AttributeParsers.h"
#include "ui/skins/CssParser.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Component.h"
#include "ui/tree/Control.h"

namespace ui {

class SkinCompiler {
 public:
  SkinCompiler(const RootXmlControl& skin, const SkinProgram::CheckText& check)
      : skin(skin), check(check), program(std::make_shared<SkinProgram>()) {
    program->file = skin.filePath;
  }

  std::shared_ptr<const SkinProgram> Compile() {
    program->type = &FindType(skin, base::TypeOf<Control>());
    if (!program->type->Is(FindNamed(skin.baseType, skin.line)))
      Fail(skin.line, skin.type.name + " is no " + skin.baseType.name);
    CompileContent(skin, *program->type);
    CheckFields();
    return program;
  }

 private:
  using StepKind = SkinProgram::StepKind;

  [[noreturn]] void Fail(int line, const std::string& message) const {
    throw SkinException(skin.filePath, line, message);
  }

  const base::Type& FindNamed(const TypeDefinition& name, int line) const {
    if (const base::Type* found = base::FindType(name.name)) return *found;
    Fail(line, "Type not found: " + name.FullName());
  }

  const base::Type& FindType(const XmlSkinElement& element, const base::Type& base) const {
    const base::Type& found = FindNamed(element.type, element.line);
    if (!found.Is(base)) Fail(element.line, found.name + " is no " + base.name);
    return found;
  }

  base::FoundMember FindMember(const base::Type& type, const std::string& name, int line) const {
    const base::FoundMember found = type.Find(name);
    if (!found) Fail(line, type.name + " has no " + name);
    if (!found.member->set) Fail(line, type.name + "." + name + " can't be set");
    return found;
  }

  void CompileControl(const XmlControl& element) {
    if (element.id.isReference) return CompileReference(element);
    const base::Type& type = FindType(element, base::TypeOf<Control>());
    if (!type.create) Fail(element.line, "A " + type.name + " can't be made by a skin");
    program->steps.push_back(
        {.kind = StepKind::Create, .type = &type, .id = element.id.rawValue, .line = element.line});
    FillField(element, type);
    if (const std::string* cssClass = element.Find(XmlDefinition::CssClass))
      Set(type, {std::string(XmlDefinition::CssClass), *cssClass}, element.line);
    CompileContent(element, type);
    program->steps.push_back({.kind = StepKind::End});
  }

  void CompileReference(const XmlControl& element) {
    const base::Type& type = FindType(element, base::TypeOf<Control>());
    program->steps.push_back({.kind = StepKind::Find, .type = &type, .id = element.id.rawValue, .line = element.line});
    FillField(element, type);
    CompileContent(element, type);
    program->steps.push_back({.kind = StepKind::End});
  }

  // What comes after a control's own making, in the order in which it happens.
  void CompileContent(const XmlControl& element, const base::Type& type) {
    for (const XmlSkinElement& addon : element.addons) {
      const base::Type& addonType = FindType(addon, base::TypeOf<Component>());
      program->steps.push_back({.kind = StepKind::Addon, .type = &addonType, .line = addon.line});
      SetAll(addon, addonType);
      program->steps.push_back({.kind = StepKind::End});
    }
    for (const XmlControl& child : element.children) CompileControl(child);
    for (const XmlSetter& setter : element.setters) CompileSetter(setter, type);
    SetAll(element, type);
    for (const XmlStyle& style : element.styles) CompileStyle(style, type);
  }

  void CompileSetter(const XmlSetter& setter, const base::Type& owner) {
    const base::FoundMember member = FindMember(owner, setter.property, setter.line);
    const base::Type& pointer = member.member->type();
    const base::Type& made = FindNamed(setter.value.type, setter.value.line);
    if (!pointer.reset || !made.create || !made.Is(pointer.element()))
      Fail(setter.line, owner.name + "." + setter.property + " can't hold a new " + made.name);
    program->steps.push_back({.kind = StepKind::SetNew, .type = &made, .member = member, .line = setter.line});
    SetAll(setter.value, made);
    program->steps.push_back({.kind = StepKind::End});
  }

  void SetAll(const XmlSkinElement& element, const base::Type& type) {
    for (const XmlSkinAttribute& attribute : element.attributes)
      if (attribute.name != XmlDefinition::CssClass) Set(type, attribute, element.line);
  }

  void Set(const base::Type& type, const XmlSkinAttribute& attribute, int line) {
    if (DataInterpolationUtil::IsDataBindingString(attribute.value))
      Fail(line, attribute.name + " follows the data: the class has to set it");
    const base::FoundMember member = FindMember(type, attribute.name, line);
    program->steps.push_back(
        {.kind = StepKind::Set, .member = member, .value = Parse(*member.member, attribute.value, line), .line = line});
  }

  base::Value Parse(const base::Member& member, const std::string& text, int line) const {
    try {
      const base::Value value = AttributeParsers::Parse(member.type(), text);
      const std::string reason = check && value.TryAs<std::string>() ? check(member.name, value.As<std::string>()) : "";
      if (!reason.empty()) Fail(line, reason);
      return value;
    } catch (const SkinException&) {
      throw;
    } catch (const base::Exception& error) {
      Fail(line, std::string(member.name) + ": " + error.Message());
    }
  }

  // An id names a field of the class that the skin is for, if there is one. An accessor demands it.
  void FillField(const XmlControl& element, const base::Type& type) {
    for (const std::string& name : {element.id.FieldName(), element.id.PropertyName()}) {
      const base::FoundMember field = program->type->Find(name);
      if (!field || !field.member->HasMark(FilledBySkin)) continue;
      if (!type.Is(field.member->type().element()))
        Fail(element.line, program->type->name + "." + name + " can't hold a " + type.name);
      program->steps.push_back({.kind = StepKind::Fill, .member = field, .line = element.line});
      filled.push_back(field.member);
      return;
    }
    if (!element.id.accessor.empty())
      Fail(element.line, program->type->name + " has no field for " + element.id.rawValue);
  }

  void CheckFields() const {
    for (const base::Member& member : program->type->members)
      if (member.HasMark(FilledBySkin) && std::find(filled.begin(), filled.end(), &member) == filled.end())
        Fail(skin.line, "Nothing fills " + program->type->name + "." + std::string(member.name));
  }

  void CompileStyle(const XmlStyle& style, const base::Type& type) {
    try {
      for (const RawCssClass& raw : CssParser::ParseUnsafe(style.text)) {
        const int line = style.line + raw.line - 1;
        CssBlock block(raw.header);
        const base::Type& target = TargetOf(block.Header(), type, line);
        for (const auto& [name, value] : raw.properties)
          block.Add(name, Parse(*FindMember(target, name, line).member, value, line));
        program->css.Add(block);
      }
    } catch (const SkinException&) {
      throw;
    } catch (const base::Exception& error) {
      Fail(style.line, error.Message());
    }
  }

  // The class whose properties a block sets. Ids and classes are looked up in the skin.
  const base::Type& TargetOf(const CssBlockHeader& header, const base::Type& type, int line) const {
    if (header.Selectors().empty()) return type;
    const CssSelector& last = header.Selectors().back();
    if (last.Type() == CssSelector::SelectorType::Type) return FindNamed({"", last.Name()}, line);
    const XmlControl* target = Search(skin, last);
    if (!target) Fail(line, "Nothing in the skin is " + last.ToString());
    return FindNamed(target->type, line);
  }

  static const XmlControl* Search(const XmlControl& element, const CssSelector& selector) {
    for (const XmlControl& child : element.children) {
      const std::string* cssClass = child.Find(XmlDefinition::CssClass);
      const bool isMatch = selector.Type() == CssSelector::SelectorType::Id ? child.id.rawValue == selector.Name()
                                                                            : cssClass && *cssClass == selector.Name();
      if (isMatch) return &child;
      if (const XmlControl* found = Search(child, selector)) return found;
    }
    return nullptr;
  }

  const RootXmlControl& skin;
  const SkinProgram::CheckText& check;
  const std::shared_ptr<SkinProgram> program;
  std::vector<const base::Member*> filled;
};

std::shared_ptr<const SkinProgram> SkinProgram::Compile(const RootXmlControl& skin, const CheckText& check) {
  return SkinCompiler(skin, check).Compile();
}

}  // namespace ui
