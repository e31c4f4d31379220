#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "authoring/skins/XmlControlPath.h"
#include "platform/storage/File.h"
#include "ui/layout/Layouts.h"
#include "ui/layout/UiDimension.h"
#include "ui/skins/AttributeParsers.h"
#include "ui/skins/XmlSkin.h"
#include "ui/tree/EntityObject.h"

// A skin file for those who edit it:
//
//   const auto skin = XmlParser::ParseUnsafe(text, "ShopPopup.xml");
//   const auto buy = skin.CreateAndAddControl("Button");
//   buy.SetAttribute("Text", "Buy");
//   skin.ContainerWidth().SetValue(ui::ScaledPixels(900));
//   skin.SaveTo(skin.FilePath());
//
// Everything here only looks at the XML document and keeps nothing beside it, so that changes of either show in the
// other. Comments stay. The game itself reads skins with ui/skins/XmlSkin.h.
//
// A new element, and a reference that says nothing (<Label Id="#title"/>), stay out of the document until something is
// set on them or put into them. The root declares the prefixes that its document uses, and no others.
namespace authoring {

using platform::XmlNode;

class XmlControl;
class RootXmlControl;
class XmlAttributeWrapper;

// An object that the skin makes or finds.
class XmlElementWrapper {
 public:
  explicit XmlElementWrapper(const XmlNode& raw, const XmlElementWrapper* parent = nullptr);

  XmlNode& Raw() const { return *raw; }
  const std::shared_ptr<XmlNode>& RawDocument() const { return document; }
  std::optional<XmlControl> ParentXmlControl() const;  // the control to which it belongs; none for the root
  RootXmlControl Root() const;
  bool IsRoot() const { return document->RootElement() == raw.get(); }

  std::string Namespace() const;
  ui::IdInfo Id() const;
  std::string TypeName() const;  // "Label"; "List`1[Some.Namespace.Label]" for List_Label
  std::string FullClassName() const;
  // Throws for an unknown class. That of a root may not be built yet, and then is its base type.
  const base::Type& Type() const;

  // Without those that are about the XML, the class or an addon's id.
  std::vector<XmlAttributeWrapper> Attributes() const;
  std::optional<XmlAttributeWrapper> GetAttribute(std::string_view key) const;
  std::optional<std::string> GetAttributeValue(std::string_view key) const;
  void SetAttribute(std::string_view name, std::string value) const;
  void RemoveAttribute(std::string_view name) const;
  void InsertAttribute(std::string_view name, std::string value, int index) const;  // among all that the file has
  void ChangeId(const ui::IdInfo& id) const;

  std::string ToString() const;  // "Label(title)"

  friend bool operator==(const XmlElementWrapper& a, const XmlElementWrapper& b) { return a.raw == b.raw; }

 protected:
  // Into the document, and out of it when it's a reference that says nothing any more.
  void Attach() const;
  void DetachIfEmpty() const;

 private:
  bool CanUse(std::string_view attribute) const;

  std::shared_ptr<XmlNode> document, raw;
  std::shared_ptr<const XmlElementWrapper> parent;  // also of those that are out of the document; may be unknown else
};

class XmlAttributeWrapper {
 public:
  XmlAttributeWrapper(XmlElementWrapper parent, std::string name) : parent(std::move(parent)), name(std::move(name)) {}

  const XmlElementWrapper& Parent() const { return parent; }
  const std::string& Name() const { return name; }
  std::string Value() const { return parent.Raw().Attribute(name).value_or(""); }
  void SetValue(std::string value) const { parent.SetAttribute(name, std::move(value)); }

  bool IsDataBinded() const { return ui::DataInterpolationUtil::IsDataBindingString(Value()); }
  bool IsXmlOnlyAttribute() const;  // about the file: no control has it
  bool IsPrimary() const;           // of a control: set before all others

  base::FoundMember MemberInfo() const;  // throws where the class has none of that name
  const base::Type& MemberType() const { return MemberInfo().member->type(); }
  // Does nothing where the target has no such member.
  void SetMemberValue(ui::EntityObject& target, const base::Value& value) const;

 private:
  XmlElementWrapper parent;
  std::string name;
};

// One attribute as a value of its type. Without the attribute it is the default, and the default is never written.
template <class T>
class XmlAttributeShortcut {
 public:
  XmlAttributeShortcut(XmlElementWrapper parent, std::string name, T defaultValue)
      : parent(std::move(parent)), name(std::move(name)), defaultValue(std::move(defaultValue)) {}

  bool HasAttribute() const { return parent.GetAttribute(name).has_value(); }
  // Throws for a text that is no T.
  T Value() const {
    const auto text = parent.GetAttributeValue(name);
    return text ? ui::AttributeParsers::Parse(base::TypeOf<T>(), *text).template As<T>() : defaultValue;
  }
  void SetValue(const T& value) const {
    if (value == defaultValue)
      parent.RemoveAttribute(name);
    else
      parent.SetAttribute(name, ui::AttributeParsers::ToXml(base::Value(value)));
  }

 private:
  XmlElementWrapper parent;
  std::string name;
  T defaultValue;
};

class XmlAddon : public XmlElementWrapper {
  using XmlElementWrapper::XmlElementWrapper;
};
class XmlStyle : public XmlElementWrapper {  // its text is Raw().InnerText()
  using XmlElementWrapper::XmlElementWrapper;
};

// Gives a member of its control a new object.
class XmlSetter : public XmlElementWrapper {
 public:
  using XmlElementWrapper::XmlElementWrapper;
  std::string Property() const;
  base::FoundMember MemberInfo() const;  // of the control; throws where it has none of that name
  XmlElementWrapper Value() const;
  void SetValue(const XmlElementWrapper& value) const;
};

// All lists are in the order of the document.
class XmlControl : public XmlElementWrapper {
 public:
  using XmlElementWrapper::XmlElementWrapper;
  std::vector<XmlControl> Children() const;
  std::vector<XmlAddon> Addons() const;
  std::vector<XmlSetter> Setters() const;
  std::vector<XmlStyle> Styles() const;

  // The children, and a reference for each further control that the class brings along.
  std::vector<XmlControl> ExpandedChildren() const;

  // Made, and not in the document yet. Throws for a namespace without a prefix.
  XmlControl CreateControl(std::string_view className, std::string_view nameSpace = ControlsNamespace) const;
  XmlSetter CreateSetter(std::string_view property, const XmlElementWrapper& value) const;
  XmlAddon CreateAddon(std::string_view className, std::string_view nameSpace = ControlsNamespace) const;

  void AddControl(const XmlControl& child) const { InsertControl(child, int(Children().size())); }
  void InsertControl(const XmlControl& child, int index) const;  // an index beyond the end is the end
  void ChangeControlIndex(const XmlControl& child, int newIndex) const;
  void RemoveControl(const XmlControl& child) const;
  void AddSetter(const XmlSetter& setter) const;  // before all others
  void RemoveSetter(const XmlSetter& setter) const;
  void AddAddon(const XmlAddon& addon) const;
  void RemoveAddon(const XmlAddon& addon) const;

  XmlControl CreateAndAddControl(std::string_view className, std::string_view nameSpace = ControlsNamespace) const;
  XmlSetter CreateAndAddSetter(std::string_view property, const XmlElementWrapper& value) const;

 protected:
  static constexpr std::string_view ControlsNamespace = ui::XmlDefinition::ControlsNamespace;
};

class RootXmlControl : public XmlControl {
 public:
  using XmlControl::XmlControl;
  ui::TypeDefinition TypeDefinition() const;
  ui::TypeDefinition BaseType() const;  // Control where the file names none
  std::optional<ui::TypeDefinition> DataType() const;
  const std::string& FilePath() const { return RawDocument()->Value(); }
  // Under a name like "xmlns:shop". The root also tells where the schema lies, if it does so for others.
  void AddNewNamespace(std::string_view name, std::string_view typeNamespace) const;

  XmlAttributeShortcut<bool> ShouldLocalize() const { return {*this, "ShouldLocalize", true}; }
  // What surrounds the control while it is edited.
  XmlAttributeShortcut<ui::UiDimension> ContainerWidth() const { return {*this, "ContainerWidth", {}}; }
  XmlAttributeShortcut<ui::UiDimension> ContainerHeight() const { return {*this, "ContainerHeight", {}}; }
  XmlAttributeShortcut<const ui::ILayout*> ContainerLayout() const {
    return {*this, "ContainerLayout", ui::Layouts::Alignment};
  }

  // Controls and addons that have an id, in the order of the document.
  std::vector<XmlElementWrapper> GetObjectsWithId() const;
  bool IsNameFree(std::string_view name, const XmlElementWrapper* elementToIgnore = nullptr) const;
  // "Label", "Label0", "Label1": the first one that is free. Counts from a number, and has none below 0. One element
  // may give up its name for it.
  std::string GetUniqueName(std::string_view originalName, int startCount = -1,
                            const std::vector<std::string>& reservedNames = {},
                            std::string_view nameToIgnore = {}) const;
  static std::string GetUniqueNameImpl(std::string_view originalName, const std::vector<std::string>& existingNames,
                                       int startCount);
  std::vector<XmlAttributeWrapper> GetDataBindedAttributes() const;  // those of the root aside

  void AddStyleNode(std::string_view css) const;  // before all others
  void ClearStyles() const;

  // As a whole or not at all.
  void SaveTo(const platform::Path& file) const;
  void SaveTo(const XmlControlPath& path) const { SaveTo(path.XmlFile()); }
};

struct XmlParser {
  // Throws a SkinException that tells of the file.
  static RootXmlControl ParseUnsafe(std::string_view xmlContent, const std::string& filePath);
  // None for a text that is no XML. Skins that are wrong otherwise, and files that can't be read, throw.
  static std::optional<RootXmlControl> Parse(std::string_view xmlContent, const std::string& filePath);
  static std::optional<RootXmlControl> ParseFile(const platform::Path& file);
};

// Whether a skin can set the member by an attribute, and all such members of a class.
bool IsSerializable(const base::Member& member);
std::vector<base::FoundMember> GetSerializableProps(const base::Type& type);

// For schemas: an attribute that elements of a class accept, though the class has no such member.
struct ExtensionAttributeInfo {
  ExtensionAttributeInfo(std::string name, const base::Type& type, std::string xsdType, const base::Type& extensionTo)
      : Name(std::move(name)), XsdType(std::move(xsdType)), Type(type), ExtensionTo(extensionTo) {}
  ExtensionAttributeInfo(std::string name, const base::Type& type, const base::Type& extensionTo)
      : ExtensionAttributeInfo(std::move(name), type, type.name, extensionTo) {}

  std::string Name;
  std::string XsdType;  // as schemas call it
  const base::Type& Type;
  const base::Type& ExtensionTo;
};

}  // namespace authoring
