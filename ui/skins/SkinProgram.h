#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Value.h"
#include "ui/skins/Skins.h"
#include "ui/skins/XmlSkin.h"

namespace ui {

// A skin made ready: the steps that build and set all that a control of its class holds. Running them looks nothing up
// by name and converts nothing, and all controls of the class share them.
class SkinProgram : public IControlSkin {
 public:
  // What a text names may be missing: a picture, a font, another text. Answers with the reason, or nothing.
  using CheckText = base::Callback<std::string(std::string_view member, const std::string& value)>;

  // Throws a SkinException for whatever the classes don't have: types, members, values, fields that nothing fills. It
  // names everything that is wrong.
  static std::shared_ptr<const SkinProgram> Compile(const RootXmlControl& skin, const CheckText& check = {});
  // The same for controls of another class than the skin names. Fields that nothing fills stay as they are.
  static std::shared_ptr<const SkinProgram> CompileFor(const base::Type& type, const RootXmlControl& skin);

  const base::Type& Class() const { return *type; }
  void ApplyTo(Control& control) const override { Build(control); }
  const CssFile& Css() const override { return css; }

  // The controls on which the steps worked, in their order.
  using Worked = std::vector<std::weak_ptr<Control>>;
  void Build(Control& control, Worked* worked = nullptr) const;

  // Makes of a control that another program has built what this one would have built, but for the styles. What both
  // have stays, with all that code did to it; what is new is unknown to the class until it makes its next control.
  Worked Change(Control& control, const SkinProgram& builtBy, const Worked& worked) const;
  // Whether that takes no more than other values for what is there.
  bool ChangesOnlyValues(const SkinProgram& builtBy) const;

 private:
  friend class SkinCompiler;
  enum class StepKind : uint8_t {
    Create,     // a child, on which the next steps work
    Find,       // one that is there
    Addon,      // of the current control: the next steps work on it
    Set,        // a member
    SetObject,  // the object of a member, on which the next steps work: a new one where it is of another type
    Refer,      // a member to the control of that id, when all are there
    Fill,       // a field of the skin's own control with the current one
    End,        // back to what came before; a child that was created is complete now and goes into its parent
  };
  struct Step {
    StepKind kind;
    const base::Type* type = nullptr;
    base::FoundMember member = {};
    base::Value value = {};
    std::string id = {};
    XmlPlace place = {};

    bool operator==(const Step& other) const;  // wherever it stands in the file
  };
  struct Nesting;
  struct Run;
  struct Section;
  class Changing;
  std::vector<Section> Sections() const;

  std::string file;
  const base::Type* type = nullptr;
  std::vector<Step> steps;
  CssFile css;
  mutable int depth = 0;  // of controls inside each other that it is building
};

}  // namespace ui
