/*
 * Builds controls from skins at run time by two ways. A skin whose class exists takes the place of
 * the registered one while a control of that class is created. Anything else is wrapped as the
 * content of an otherwise empty skin, which is compiled for the parent's class and built on the
 * parent itself.
 */
#include "ui/skins/ReflectionInstantiator.h"

#include "core/QvLog.h"
#include "ui/skins/SkinProgram.h"
#include "ui/style/Styles.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

// Swaps the skin of a class for as long as the object lives. The destructor puts the former one
// back, also when creating the control throws.
struct OtherSkin {
  OtherSkin(const base::Type& type, std::shared_ptr<const IControlSkin> skin)
      : type(type), own(ClassSkins().Replace(type, std::move(skin))) {}
  ~OtherSkin() { ClassSkins().Replace(type, own); }

  const base::Type& type;
  const std::shared_ptr<const IControlSkin> own;
};

std::shared_ptr<Control> Add(Control& parent, XmlControl element, const std::string& file, std::optional<int> index) {
  RootXmlControl around;
  around.filePath = file;
  around.children.push_back(std::move(element));
  // CompileFor never looks up the type of the root, so around can do without one. Mistakes in the
  // element throw here, before the parent is touched.
  const auto program = SkinProgram::CompileFor(parent.GetType(), around);

  const auto lock = LayoutingManager::AutoLock();
  const int count = parent.ChildCount();
  try {
    // Build appends to the parent, so the new control is at the old count, and whatever lies from
    // there on belongs to a failed attempt.
    program->Build(parent);
  } catch (...) {  // a reference may fail last
    while (parent.ChildCount() > count) parent.GetChild(count)->Destroy();
    throw;
  }
  auto child = Shared(parent.GetChild(count));
  CssApplicator::Apply(*child, program->Css());  // no class has them
  if (index) child->SetSiblingsIndex(*index);
  return child;
}

std::shared_ptr<Control> AddAsBase(Control& parent, const RootXmlControl& skin, std::optional<int> index) {
  // The copy keeps only the XmlControl part of the root, which is why the file's path is handed on
  // separately.
  XmlControl element = skin;
  element.type = skin.baseType;
  return Add(parent, std::move(element), skin.filePath, index);
}

}  // namespace

std::shared_ptr<Control> ReflectionInstantiator::InstantiateChild(Control& parent, const platform::Path& skinFile,
                                                                  std::optional<int> index) {
  const RootXmlControl skin = XmlParser::ParseUnsafe(platform::ReadText(skinFile), skinFile.string());
  const base::Type* type = skin.type.Find();
  if (!type) return AddAsBase(parent, skin, index);

  const auto lock = LayoutingManager::AutoLock();
  // Compile runs before the swap, so a wrong skin leaves the registered one alone. It also makes
  // sure that the class is a Control, which the cast below relies on.
  const OtherSkin scope(*type, SkinProgram::Compile(skin));
  auto child = std::static_pointer_cast<Control>(Create(*type));
  child->SetId(skin.id.rawValue);
  parent.InsertChild(child, index.value_or(parent.ChildCount()));
  return child;
}

std::shared_ptr<Control> ReflectionInstantiator::InstantiateChild(Control& parent, const XmlControl& element,
                                                                  std::optional<int> index) {
  return Add(parent, element, "", index);
}

std::shared_ptr<Control> ReflectionInstantiator::InstantiateChildWithBaseType(Control& parent,
                                                                              const RootXmlControl& skin) {
  if (skin.baseType.Find()) return AddAsBase(parent, skin, {});
  core::QvLog::Error("Couldn't find control of type " + skin.baseType.FullName());
  return nullptr;
}

void ReflectionInstantiator::AddComponent(Control& control, const XmlSkinElement& addon) {
  RootXmlControl around;
  around.addons.push_back(addon);
  SkinProgram::CompileFor(control.GetType(), around)->Build(control);
}

}  // namespace ui
