#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Type.h"
#include "platform/xml/XmlNode.h"

// A skin file as it is written:
//
//   <ShopPopup xmlns="Quorvix.PirrelUi.Controls" BaseType="DisplayableControl" Width="900">
//     <Style>Button:pressed { Alpha: 0.5; }</Style>
//     <Setter Property="ContainerSettings"><LinearContainerSettings Gap="12"/></Setter>
//     <Addons><SafeAreaAddon/></Addons>
//     <Label Id="title" Key="Shop_title"/>
//     <Button Id="buy"><Image Source="UI/Coin.png"/></Button>
//     <Button Id="#Close" X="12"/>                          one that is there already
//   </ShopPopup>
//
// The root names the class that the file describes; elements are objects, attributes their members.
namespace ui {

struct XmlDefinition {
  static constexpr std::string_view Id = "Id", CssClass = "CssClass", AppSkin = "AppSkin";
  static constexpr std::string_view BaseType = "BaseType", DataType = "DataType", Namespace = "Namespace";
  static constexpr std::string_view Property = "Property";  // of setters
  static constexpr std::string_view Setter = "Setter", Style = "Style", Addons = "Addons";
  static constexpr std::string_view Null = "null";
  static constexpr char Reference = '#';
  static constexpr std::string_view ControlsNamespace = "Quorvix.PirrelUi.Controls";

  // Whether a member sets others, such as the font and its size.
  static bool IsTextStyle(std::string_view member) { return member.ends_with("TextStyleName"); }
};

// A type as a skin names it. Classes are known by their names alone; the namespace tells the reader where they belong.
struct TypeDefinition {
  std::string nameSpace;
  std::string name;
  std::string FullName() const { return nameSpace.empty() ? name : nameSpace + "." + name; }
  // None where it is unknown. "List_Label" is what List is for a Label.
  const base::Type* Find() const;
  friend bool operator==(const TypeDefinition&, const TypeDefinition&) = default;
};

// "#name:accessor"
struct IdInfo {
  std::string rawValue;
  std::string accessor;      // "private", "public" or nothing
  bool isReference = false;  // of a control that is there already

  static IdInfo Parse(std::string_view text);
  std::string PropertyName() const;                                                        // its first letter large
  std::string FieldName() const;                                                           // and small
  std::string VariableName() const { return isReference ? PropertyName() : FieldName(); }  // in generated code
  std::string ToText() const;  // as it is written; empty without a name
};

using platform::XmlPlace;

struct XmlSkinAttribute {
  std::string name;
  std::string value;
  XmlPlace place = {};
};

struct XmlSkinElement {
  TypeDefinition type;
  IdInfo id;
  std::vector<XmlSkinAttribute> attributes;  // of the object, in their order, without the id
  XmlPlace place;

  const XmlSkinAttribute* Find(std::string_view name) const;
};

struct XmlSetter {
  std::string property;
  XmlSkinElement value;
  XmlPlace place;
};

struct XmlStyle {
  std::string text;
  XmlPlace place;                     // where the text begins
  XmlPlace PlaceOf(size_t at) const;  // of a character in it
};

struct XmlControl : XmlSkinElement {
  std::vector<XmlSkinElement> addons;
  std::vector<XmlSetter> setters;
  std::vector<XmlStyle> styles;
  std::vector<XmlControl> children;
};

struct RootXmlControl : XmlControl {
  std::string filePath;
  TypeDefinition baseType;
  TypeDefinition dataType;  // may be empty
  bool shouldLocalize = true;
};

// Says where in which file a skin is wrong: "ShopPopup.xml:12:5: Button has no Colour". One line for each mistake.
class SkinException : public base::Exception {
 public:
  SkinException(const std::string& file, XmlPlace place, const std::string& message)
      : Exception("SkinException",
                  file + ":" + std::to_string(place.line) + ":" + std::to_string(place.column) + ": " + message, {}),
        place(place) {}
  explicit SkinException(std::vector<SkinException> mistakes);  // of one file; at least one

  XmlPlace place;  // of the first one
};

struct XmlParser {
  // Throws a SkinException.
  static RootXmlControl ParseUnsafe(std::string_view xmlContent, std::string filePath);
};

// A type's name inside of a value: "ui:PlayerRow", "Some.Namespace.PlayerRow" or "PlayerRow".
TypeDefinition ParseTypeReference(std::string_view rawValue, const platform::XmlNode& element);

}  // namespace ui
