#pragma once

#include "ui/render/BridgedInfrastructure.h"

struct ImDrawList;
struct ImFont;

namespace ui {

// Draws an application as a part of the developers' panels: behind them, with their font, and in the pass in which they
// are made anew. So it is made and refreshed by a handler of platform::DebugGui().Drawing, and draws nothing anywhere
// else:
//
//   DebugGui().Drawing += [this] {
//     if (!app) app = Application::Create(std::make_shared<ImGuiInfrastructure>());
//     app->Infrastructure()->Refresh(true);
//   };
//
// Pictures are not turned, and have neither round corners nor shaders of their own. One whose CssClass holds "NoSlices"
// is stretched as a whole, and with "NoOffsets" it fills its control with all that lies around its core.
//
// The pointer belongs to the application, except over panels and over an ImguiControl.
class ImGuiInfrastructure : public BridgedInfrastructure {
 public:
  ImGuiInfrastructure();
  ~ImGuiInfrastructure() override;

  // For the infrastructures that there are and for all to come.
  static void RegisterEditorOnlyInstantiator(const base::Type& type, BridgeFactory factory);

  float GetTextWidth(const Label& label, std::optional<std::string_view> text = {}) override;
  float GetTextHeight(const Label& label, std::optional<std::string_view> text = {}) override;
  UiBounds GetCursorBounds(const Label& label, int cursorIndex) override;
  int GetCursorIndex(const Label& label, UiVector2 positionInLabel) override;

 protected:
  void OnRefreshed() override;
  void OnApplicationSet() override;

 private:
  struct ClipRect {
    UiBounds bounds;
    int hierarchyDepth;
  };
  void Draw(const Control& control, ImDrawList& list);
  static void DrawWidgets(const Control& control, class ImGuiBridge& bridge, const UiBounds& clip);

  // A pass may begin while another one draws; each ends its own entries only.
  std::vector<ClipRect> clipRects;
};

// Draws a control in a pass of the panels. It holds for its kind what Refresh has found out.
class ImGuiBridge : public RendererBridge {
 public:
  using Owner = ImGuiInfrastructure;
  explicit ImGuiBridge(ImGuiInfrastructure& infrastructure) : infrastructure(infrastructure) {}

  void Refresh() override {}
  virtual void OnDraw(ImDrawList& list) = 0;

 protected:
  ImGuiInfrastructure& infrastructure;
};

// A bridge whose widgets take the pointer and the keys. Its control is a window of the panels then, in which OnDraw
// places them:
//
//   void OnDraw(ImDrawList&) override { if (ImGui::Button("Reset")) Reset(); }
//
// A control that has the focus hands it on to them.
class IImguiEventReceiver {
 public:
  virtual ~IImguiEventReceiver() = default;
};

// A control that is drawn even where it lies outside of what clips it.
class IImguiAlwaysDraw {
 public:
  virtual ~IImguiAlwaysDraw() = default;
};

// A frame with the text of a TextInput, for tools whose inputs have no parts that show it. They register it:
//
//   ImGuiInfrastructure::RegisterEditorOnlyInstantiator(base::TypeOf<TextInput>(),
//                                                       &BridgedInfrastructure::Create<ImGuiTextInputBridge>);
class ImGuiTextInputBridge : public ImGuiBridge {
 public:
  using ImGuiBridge::ImGuiBridge;
  void OnDraw(ImDrawList& list) override;
};

// Shows each control as a box with its name, whatever it would look like.
class ImGuiDebugInfrastructure : public ImGuiInfrastructure {
 public:
  ImGuiDebugInfrastructure();

 protected:
  Kind* KindOf(const Control& control) override;
};

}  // namespace ui
