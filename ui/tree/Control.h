#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Event.h"
#include "base/Value.h"
#include "ui/events/Events.h"
#include "ui/layout/ILayoutItem.h"
#include "ui/layout/Layouts.h"
#include "ui/style/VState.h"
#include "ui/tree/Entity.h"
#include "ui/tree/UiTransform.h"

namespace ui {

class Application;
class CssFile;
class Infrastructure;

// A node of the UI tree: every screen, popup, group, label and picture is one. ui/tree/EntityObject.h says how controls
// are made and held.
//
// It starts, with OnStart, once it hangs under an application and has its size: children before their parents. Whatever
// changes its picture draws it anew in the next frame; whatever changes a size or a place lays out what depends on it,
// at once or when the LayoutingManager is unlocked. Setting a value that it has already does nothing.
class Control : public Entity, public ILayoutItem, public IEventDispatcher {
 public:
  static void Describe(base::Description<Control>& type);
  ~Control() override;

  // --- Tree -------------------------------------------------------------------------------------------------------

  Control* Parent() const override { return parent; }
  void SetParent(Control& value);  // moves it to the end of the new parent's children
  const std::vector<std::shared_ptr<Control>>& Children() const { return children; }
  int ChildCount() const { return int(children.size()); }
  bool HasChildren() const { return !children.empty(); }
  Control* GetChild(int index) const;                     // throws outside the list
  Application* App() const { return application.get(); }  // none until it is attached
  bool IsAttached() const { return isAttached; }          // a removed control keeps its App

  template <class T>
  std::shared_ptr<T> AddChild(std::shared_ptr<T> child) {
    InsertChild(child, ChildCount());
    return child;
  }
  // Makes the child for this control's application.
  template <class T, class... Args>
  std::shared_ptr<T> AddChild(Args&&... args) {
    const CreationScope scope(*this);
    return AddChild(Create<T>(std::forward<Args>(args)...));
  }
  // A child of another parent moves here; one of this parent stays where it is. The index is held inside the list.
  void InsertChild(std::shared_ptr<Control> child, int siblingIndex);
  void RemoveChild(Control& child);
  void DisconnectFromParent();
  void DestroyAllChildren();  // the last one first

  int SiblingsIndex() const { return siblingsIndex; }  // layouts place children in this order
  void SetSiblingsIndex(int value);
  int ZIndex() const { return zIndex; }  // among siblings, higher ones are drawn later
  void SetZIndex(int value);
  void BringToFront();
  void SendToBack();
  int HierarchyDepth() const { return hierarchyDepth; }
  int SortingOrder() const { return sortingOrder; }  // the place in the drawing order of the application
  void SetSortingOrder(int value) { sortingOrder = value; }
  int SiblingOrder() const { return siblingOrder; }  // the same among siblings
  void SetSiblingOrder(int value) { siblingOrder = value; }

  // The nearest descendant with that id, letter case aside; none when there is none. Controls with named parts answer
  // for those first.
  virtual Control* GetById(std::string_view id) const;
  template <class T>
  T* GetById(std::string_view id) const {
    return dynamic_cast<T*>(GetById(id));
  }
  template <class T>
  T* GetByType() const {
    return dynamic_cast<T*>(
        FindDescendant([](const Control& each) { return dynamic_cast<const T*>(&each) != nullptr; }));
  }

  // The control whose skin made this one, and those that this one's skin made. FindXmlParent looks further up, to the
  // application at last.
  Control* XmlParent() const { return xmlParent; }
  const std::vector<std::weak_ptr<Control>>& XmlChildren() const { return xmlChildren; }
  Control* FindXmlParent();
  void MarkAsXmlChild(Control& child);
  static void AddXmlChild(Control& xmlRoot, Control& parent, std::shared_ptr<Control> child);

  std::string ToString() const override;  // "Button [dialog -> ok]"

  // --- Size and place ---------------------------------------------------------------------------------------------

  const UiDimension& Width() const { return width; }
  void SetWidth(const UiDimension& value);
  const UiDimension& Height() const { return height; }
  void SetHeight(const UiDimension& value);
  void Resize(const UiDimension& newWidth, const UiDimension& newHeight);
  UiSize Size() const;  // in pixels; (0, 0) before the layout
  void SetSize(UiSize value) { Resize(value.width, value.height); }
  bool IsLayoutingDone() const { return isLayoutingDone; }

  UiTransform& Transform() { return transform; }
  const UiTransform& Transform() const { return transform; }
  float X() const { return transform.Position().x; }
  void SetX(float value) { MoveTo(value, Y()); }
  float Y() const { return transform.Position().y; }
  void SetY(float value) { MoveTo(X(), value); }
  float Z() const { return transform.Position().z; }
  void SetZ(float value) { MoveTo(X(), Y(), value); }
  UiVector2 Position() const { return ToUiVector2(transform.Position()); }
  void SetPosition(UiVector2 value) { MoveTo(value.x, value.y); }
  UiVector3 Position3D() const { return transform.Position(); }
  UiVector3 GlobalPosition() const { return transform.GlobalPosition(); }
  void SetGlobalPosition(UiVector3 value) { GlobalMoveTo(value.x, value.y, value.z); }
  void MoveTo(float x, float y) override { MoveTo(x, y, Z()); }
  void MoveTo(float x, float y, float z);
  void MoveTo(UiVector2 position) { MoveTo(position.x, position.y); }
  void MoveBy(float x, float y);
  void GlobalMoveTo(float x, float y) override { GlobalMoveTo(x, y, 0); }
  void GlobalMoveTo(float x, float y, float z);
  void CenterAtGlobalPosition(UiVector2 position);

  float Rotation() const;  // on the screen, in degrees
  void SetRotation(float value);
  UiQuaternion Rotation3D() const { return transform.Rotation(); }
  void SetRotation3D(UiQuaternion value) { transform.SetRotation(value); }
  UiVector3 Scale() const { return transform.Scale(); }
  void SetScale(UiVector3 value) { transform.SetScale(value); }
  float UniformScale() const { return Scale().x; }
  void SetUniformScale(float value) { SetScale(UiVector3::All(value)); }
  UiVector3 GlobalScale() const { return transform.GlobalScale(); }
  UiVector2 CustomPivotPoint() const { return ToUiVector2(transform.Pivot()); }  // as parts of the size
  void SetCustomPivotPoint(UiVector2 value) { transform.SetPivot(ToUiVector3(value)); }

  UiBounds Bounds() const override;  // in the parent's space
  void SetBounds(const UiBounds& value);
  UiBounds InnerBounds() const override;  // without the paddings, in its own space
  UiBounds OuterBounds() const;           // with the margins, in the parent's space
  UiBounds UiScreenBounds() const override;
  // On a tall phone the page is scaled, so places on the screen and a control's own pixels differ.
  const UiBounds& BoundsOnScreen() const { return transform.GlobalAABB(); }
  UiBounds BoundsOf(const Control& other) const;  // where another one lies in this one's own pixels

  // --- Layout -----------------------------------------------------------------------------------------------------

  const UiDimensionOffsets& Paddings() const { return paddings; }
  void SetPaddings(const UiDimensionOffsets& value);
  const UiDimension& PaddingTop() const { return paddings.top; }
  const UiDimension& PaddingRight() const { return paddings.right; }
  const UiDimension& PaddingBottom() const { return paddings.bottom; }
  const UiDimension& PaddingLeft() const { return paddings.left; }
  void SetPaddingTop(const UiDimension& value) { SetPadding(paddings.top, value); }
  void SetPaddingRight(const UiDimension& value) { SetPadding(paddings.right, value); }
  void SetPaddingBottom(const UiDimension& value) { SetPadding(paddings.bottom, value); }
  void SetPaddingLeft(const UiDimension& value) { SetPadding(paddings.left, value); }
  const UiDimensionOffsets& Margins() const override { return margins; }
  void SetMargins(const UiDimensionOffsets& value);

  const ILayout& Layout() const override { return *layout; }  // how it places its children
  virtual void SetLayout(const ILayout* value);               // throws for none; groups of a fixed layout always do
  const ILayout* EffectiveLayout() const;                     // the one that places this control
  ParentLayoutOverrideType OverrideParentLayout() const override { return overrideParentLayout; }
  virtual void SetOverrideParentLayout(ParentLayoutOverrideType value);
  bool IsOverrideParentLayoutSet() const { return ShouldOverrideLayout(*this); }
  bool IncludeInLayout() const { return !IsOverrideParentLayoutSet(); }
  void SetIncludeInLayout(bool value);
  bool VisibleAndIncludeInLayout() const { return visible && IncludeInLayout(); }
  void SetVisibleAndIncludeInLayout(bool value);

  ControlItemSettings* ItemSettings() const override { return itemSettings.get(); }
  const std::shared_ptr<ControlItemSettings>& SharedItemSettings() const { return itemSettings; }
  void SetItemSettings(std::shared_ptr<ControlItemSettings> value);
  ControlContainerSettings* ContainerSettings() const { return containerSettings.get(); }
  const std::shared_ptr<ControlContainerSettings>& SharedContainerSettings() const { return containerSettings; }
  void SetContainerSettings(std::shared_ptr<ControlContainerSettings> value);
  // Moves it by changing the distances that `initial` sets; throws when it isn't placed by the alignment layout.
  void MoveInAlignmentLayout(const AlignmentItemSettings& initial, UiVector2 offset);

  bool RepositionChildren();  // whether it was done at once
  void RepositionSiblings();
  void RepositionChildrenNow();  // for the LayoutingManager

  // --- What shows and what can be touched -------------------------------------------------------------------------

  bool Visible() const { return visible; }
  void SetVisible(bool value);
  bool Enabled() const { return enabled; }
  void SetEnabled(bool value);
  bool Clickable() const { return clickable; }
  void SetClickable(bool value);
  float Alpha() const { return alpha; }
  void SetAlpha(float value);  // held between 0 and 1
  float SmartAlpha() const { return visible ? alpha : 0; }
  void SetSmartAlpha(float value);  // 0 hides it, so that it costs nothing
  bool HasClipping() const { return hasClipping; }
  void SetHasClipping(bool value);  // whether it cuts off what sticks out of it

  // With all ancestors taken into account.
  bool GloballyVisible() const { return globallyVisible; }
  bool GloballyEnabled() const { return globallyEnabled; }
  bool GloballyClickable() const { return globallyClickable; }
  float GlobalAlpha() const { return globalAlpha; }
  uint32_t ClipId() const { return clipId; }  // how many ancestors clip it

  bool CanReceiveRaycast() const { return canReceiveRaycast; }
  void SetCanReceiveRaycast(bool value) { canReceiveRaycast = value; }

  // A render group's picture moves, turns and grows as a whole. RenderGroup is the nearest one above this control.
  bool IsRenderGroup() const { return transform.IsRenderGroup(); }
  void SetIsRenderGroup(bool value);
  Control* RenderGroup() const { return renderGroup; }
  // Everything inside a render sorting parent is drawn together. The outermost one counts, itself included.
  bool IsRenderSortingParent() const { return isRenderSortingParent; }
  void SetIsRenderSortingParent(bool value);
  Control* RenderSortingParent() const { return renderSortingParent; }

  virtual bool ShouldRender() const { return !IsDestroyed() && isAttached && globallyVisible; }
  void Invalidate() const;  // draws it anew in the next frame
  void NotifyBridgeActivated() { BridgeActivated(); }
  void NotifyBridgeDeactivated() { BridgeDeactivated(); }

  bool Focusable() const { return focusable; }
  void SetFocusable(bool value) { focusable = value; }
  bool CanReceiveFocus() const;
  bool HasFocus() const;
  bool Focus();  // false when it can't have it

  // --- Styles -----------------------------------------------------------------------------------------------------

  const std::string& CssClass() const { return cssClass; }
  void SetCssClass(std::string value);
  void ReapplyCss();  // the sheets of the controls whose skins it belongs to

  // Style sheets set described properties by their names. Unknown names read as none and are ignored; a value of
  // another type throws.
  virtual base::Value GetCssProperty(std::string_view key) const;
  virtual void ApplyCss(std::string_view key, const base::Value& value);
  virtual void GenerateCssFile(CssFile& file);  // the sheet of its class, asked for once

  uint64_t States() const { return states; }
  void SetStates(uint64_t value) { states = value; }  // tells nobody
  bool HasState(uint64_t state) const { return (states & state) != 0; }
  bool AddState(uint64_t state);     // false, and no event, when one of them was set already
  bool RemoveState(uint64_t state);  // false when none was set
  bool SetState(uint64_t state, bool isOn) { return isOn ? AddState(state) : RemoveState(state); }

  // --- Events -----------------------------------------------------------------------------------------------------

  base::Event<> SizeChanged;
  base::Event<Control&> ChildAdded;
  base::Event<Control&> ChildRemoved;
  base::Event<> ChildrenLayouted;
  base::Event<> BridgeActivated;
  base::Event<> BridgeDeactivated;
  base::Event<>& PositionChanged() { return transform.PositionChanged; }

  EventProperty Click() { return {*this, MouseEvents::Click}; }
  EventProperty ClickAnyState() { return {*this, MouseEvents::ClickAnyState}; }
  EventProperty MousePress() { return {*this, MouseEvents::Press}; }
  EventProperty MouseRelease() { return {*this, MouseEvents::Release}; }
  EventProperty MouseMove() { return {*this, MouseEvents::Move}; }
  EventProperty MouseEnter() { return {*this, MouseEvents::Enter}; }
  EventProperty MouseExit() { return {*this, MouseEvents::Exit}; }
  EventProperty KeyDown() { return {*this, KeyboardEvents::Down}; }
  EventProperty KeyUp() { return {*this, KeyboardEvents::Up}; }
  EventProperty KeyPress() { return {*this, KeyboardEvents::Press}; }
  EventProperty Focused() { return {*this, ControlEvents::Focused}; }
  EventProperty UnFocused() { return {*this, ControlEvents::UnFocused}; }
  EventProperty StateChanged() { return {*this, ControlEvents::StateChanged}; }

  using IEventDispatcher::Dispatch;
  void Subscribe(const EventType& type, Handler handler) override;
  void Subscribe(const EventType& type, PlainHandler handler) override;
  void Unsubscribe(const EventType& type, const Handler& handler) override;
  void Unsubscribe(const EventType& type, const PlainHandler& handler) override;
  void Dispatch(const EventType& type, EventContext* context = nullptr) override;
  void Continue(const EventType& type, EventArgument& argument) override;
  IEventDispatcher* ParentDispatcher() const override;

  // Data of any class, for those ancestors that listen for it.
  template <class T>
  void DispatchMessage(const T& data) {
    MessageContext context(data);
    Dispatch(GlobalEvents::MessageEvent, &context);
  }
  template <class T>
  void OnMessage(std::type_identity_t<base::Callback<void(const T&)>> handler) {
    Subscribe(GlobalEvents::MessageEvent, [handler = std::move(handler)](EventArgument& argument) {
      if (const T* data = GlobalEvents::MessageEvent.GetContext(argument).template As<T>()) handler(*data);
    });
  }

 protected:
  Control();

  // The steps of its making, see ui/tree/EntityObject.h. Overrides call their base first.
  void Build() final;
  virtual void DoInitialization();
  virtual void BeforeCreateHierarchy() {}
  virtual void CreateHierarchy();

  // Its start. OnStartInRuntime follows in the game, OnStartInIsolationMode where a control is shown on its own.
  virtual void OnStart() {}
  virtual void OnStartInIsolationMode() {}
  virtual void OnStartInRuntime() {}
  virtual void OnStarted() {}  // after all of them

  virtual void OnMoved() { Invalidate(); }
  virtual void OnSizeChanged();
  virtual void OnChildAdded(Control& child) { ChildAdded(child); }
  virtual void OnChildRemoved(Control& child) { ChildRemoved(child); }
  virtual void OnChildrenLayoutingDone() { ChildrenLayouted(); }
  void OnDestroy() override;
  void OnDestroyFinished() override;

  // While children are made for it, its application is the current one.
  struct CreationScope {
    explicit CreationScope(Control& control);
    ~CreationScope();
    bool isPushed;
  };

  void ChangeLayout(const ILayout& value);  // for classes whose layout is fixed for all others
  void BecomeRoot(Application& self);       // for applications

 private:
  friend class ui::Infrastructure;
  friend class LayoutingManager;

  // For layouts and lengths.
  const UiDimension& ExplicitWidth() const override { return width; }
  const UiDimension& ExplicitHeight() const override { return height; }
  void ApplySize(float newWidth, float newHeight) override;
  void SetCalculatedMargins(float top, float bottom, float left, float right) override;
  const UiSettings& ScreenSettings() const override;

  Control* FindDescendant(base::Callback<bool(const Control&)> matches) const;  // the nearest one

  void Initialize();  // its start
  bool IsRoot() const;
  void RenumberChildren(int from, int to);
  void InvalidateOrder() const;
  ui::Infrastructure* Infrastructure() const;

  void SetPadding(UiDimension& stored, const UiDimension& value);
  void SetCalculatedSize(float newWidth, float newHeight);
  bool HavePaddingsChanged() const;
  void FixFullScreenPosition();
  void ResolveAutoSize();
  UiSize MeasureChildren() const;

  // The values that depend on the ancestors. Each of them stops where nothing changes.
  void RefreshGlobalProperties();
  void JoinApplication();
  void LeaveTree();
  template <class Own, class Global>
  void PropagateFlag(Own own, Global global, uint64_t stateWhenOff);
  void PropagateAlpha();
  void PropagateClipId();
  void PropagateRenderGroup();
  void PropagateRenderSortingParent();

  Control* parent = nullptr;
  std::vector<std::shared_ptr<Control>> children;
  std::shared_ptr<Application> application;
  UiTransform transform;
  EventDispatcher dispatcher;

  const ILayout* layout = Layouts::Alignment;
  std::shared_ptr<ControlItemSettings> itemSettings;
  std::shared_ptr<ControlContainerSettings> containerSettings;
  UiDimension width, height;
  UiSize sizeFromLayout;                         // the last one given
  Offsets paddingsOfLayout;                      // with which the children were last laid out
  mutable UiDimensionOffsets paddings, margins;  // they keep the pixels last calculated
  ParentLayoutOverrideType overrideParentLayout = ParentLayoutOverrideType::DoNotOverride;

  std::string cssClass;
  uint64_t states = 0;
  Control* xmlParent = nullptr;
  std::vector<std::weak_ptr<Control>> xmlChildren;

  Control* renderGroup = nullptr;
  Control* renderSortingParent = nullptr;
  float alpha = 1, globalAlpha = 1;
  uint32_t clipId = 0;
  int siblingsIndex = 0, zIndex = 0, hierarchyDepth = 0, siblingOrder = 0, sortingOrder = 0;

  bool visible = true, enabled = true, clickable = true;
  bool globallyVisible = true, globallyEnabled = true, globallyClickable = true;
  bool canReceiveRaycast = true;
  bool hasClipping = false;
  bool isRenderSortingParent = false;
  bool focusable = false;
  bool isAttached = false;
  bool isLayoutingDone = false;
  bool isScheduledForLayout = false;
  const ui::Infrastructure* invalidatedIn = nullptr;  // where it waits to be drawn anew
};

}  // namespace ui
