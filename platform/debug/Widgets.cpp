/*
 * Wraps Dear ImGui's widgets so that each also tells DebugGui its label and where to tap it. Most
 * draw first and then call Remember, which reads ImGui's last item, so nothing may be drawn in
 * between. Sliders, numbers, text fields and choices go through Field, which picks their width.
 * Panel ties a window's Begin and End to its own lifetime. Widths are given for scale 1 and
 * multiplied here.
 */
#include "platform/debug/Widgets.h"

#include <imgui/imgui.h>

#include "platform/debug/DebugGui.h"

namespace platform::gui {
namespace {

constexpr float FieldWidth = 130;

// "Speed##2" gives "Speed" and "##Age" an empty text. Without ## the search returns npos, and
// substr then keeps the whole label.
std::string_view Shown(std::string_view label) { return label.substr(0, label.find("##")); }

// The widget that was drawn last. Of a slider or field, the label beside it is no place to tap.
void Remember(std::string_view label, float width = 0) {
  if (!ImGui::IsItemVisible()) return;
  const ImVec2 min = ImGui::GetItemRectMin(), max = ImGui::GetItemRectMax();
  // With a width, the middle is that of the box alone: one that starts at 100 and is 130 wide is
  // tapped at 165, however long its label.
  DebugGui().Remember(Shown(label), {min.x + (width > 0 ? width : max.x - min.x) / 2, (min.y + max.y) / 2});
}

// One without a label fills its cell of a table.
template <class Draw>
bool Field(const std::string& label, Draw draw, float neededWidth = 0) {
  // Outside a table ImGui reports 0 columns, so an unlabelled field there gets the usual width.
  const bool isCell = Shown(label).empty() && ImGui::TableGetColumnCount() > 0;
  const float width =
      isCell ? ImGui::GetContentRegionAvail().x : std::max(FieldWidth * DebugGui().Scale(), neededWidth);
  ImGui::SetNextItemWidth(width);
  const bool isChanged = draw(label.c_str());
  Remember(label, width);
  return isChanged;
}

// ImGui calls this when the text gets another length. Resizing may move the string's memory, so
// the new pointer has to be handed back before ImGui goes on writing.
int GrowText(ImGuiInputTextCallbackData* data) {
  auto& text = *static_cast<std::string*>(data->UserData);
  if (data->EventFlag == ImGuiInputTextFlags_CallbackResize) {
    text.resize(size_t(data->BufTextLen));
    data->Buf = text.data();
  }
  return 0;
}

}  // namespace

Panel::Panel(const std::string& title, const Place& place) : exceptions(std::uncaught_exceptions()) {
  const float scale = DebugGui().Scale();
  const ImVec2 screen = ImGui::GetIO().DisplaySize;
  // Offsets point inwards. At scale 1.5 an offset of 8 on a screen 1280 wide gives 12 from the
  // left corner and 1268 from the right one.
  const auto at = [scale](float corner, float size, float offset) {
    return corner * size + (corner > 0.5f ? -offset : offset) * scale;
  };
  const bool isLeft = place.corner.x == 0 && place.corner.y == 0;  // others must follow their growing content
  // The corner serves as the window's pivot too, so at the top right it is the window's right edge
  // that stays in place while the content grows. In the middle the horizontal offset is dropped,
  // or the panel would stand off centre.
  ImGui::SetNextWindowPos({at(place.corner.x, screen.x, place.corner.x == 0.5f ? 0 : place.offset.x),
                           at(place.corner.y, screen.y, place.offset.y)},
                          isLeft ? ImGuiCond_FirstUseEver : ImGuiCond_Always, {place.corner.x, place.corner.y});
  const float width = place.width * scale;
  // A given width is both minimum and maximum; without one the screen sets the limit. The height
  // leaves the offset free above and below: 704 of 720 pixels with an offset of 8 at scale 1.
  ImGui::SetNextWindowSizeConstraints({width, 0},
                                      {width > 0 ? width : screen.x, screen.y - 2 * place.offset.y * scale});
  ImGui::SetNextWindowCollapsed(place.isFolded, ImGuiCond_FirstUseEver);
  isOpen =
      ImGui::Begin(title.c_str(), nullptr, ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoFocusOnAppearing);
}

// When somebody throws, what he had begun in the panel is still open, and the frame closes all of it.
Panel::~Panel() {
  // ImGui wants End even after a Begin that returned false, so isOpen plays no part. Comparing
  // counts instead of asking for zero lets a panel that is made and finished during another
  // exception's unwinding still close itself.
  if (std::uncaught_exceptions() == exceptions) ImGui::End();
}

void Label(const std::string& text) {
  // Goes in unformatted, so a % in the text is shown as it is.
  ImGui::TextUnformatted(text.data(), text.data() + text.size());
  if (ImGui::IsItemVisible()) DebugGui().RememberText(text);
}

void Note(const std::string& text) {
  ImGui::PushStyleColor(ImGuiCol_Text, ImGui::GetStyleColorVec4(ImGuiCol_TextDisabled));
  // 0 wraps at the right edge of the window's content.
  ImGui::PushTextWrapPos(0);
  Label(text);
  ImGui::PopTextWrapPos();
  ImGui::PopStyleColor();
}

void Heading(const std::string& text) {
  ImGui::Spacing();
  ImGui::PushStyleColor(ImGuiCol_Text, ImGui::GetStyleColorVec4(ImGuiCol_CheckMark));
  Label(text);
  ImGui::PopStyleColor();
  ImGui::Separator();
}

void SameLine() { ImGui::SameLine(); }

bool Fold(const std::string& label) {
  const bool isOpen = ImGui::CollapsingHeader(label.c_str());
  Remember(label);
  return isOpen;
}

bool Button(const std::string& label, float width) {
  const bool isPressed = ImGui::Button(label.c_str(), {width * DebugGui().Scale(), 0});
  Remember(label);
  return isPressed;
}

bool Toggle(const std::string& label, bool& value) {
  const bool isChanged = ImGui::Checkbox(label.c_str(), &value);
  // The box of a checkbox is a square as high as a frame, so that height serves as its width.
  Remember(label, ImGui::GetFrameHeight());
  return isChanged;
}

bool Slider(const std::string& label, float& value, float min, float max) {
  return Field(label, [&](const char* name) { return ImGui::SliderFloat(name, &value, min, max, "%.2f"); });
}

bool Slider(const std::string& label, int32_t& value, int32_t min, int32_t max) {
  return Field(label, [&](const char* name) { return ImGui::SliderInt(name, &value, min, max); });
}

bool Number(const std::string& label, float& value) {
  return Field(label, [&](const char* name) {
    // Steps of 0 leave out the plus and minus buttons.
    return ImGui::InputFloat(name, &value, 0, 0, "%.4g", ImGuiInputTextFlags_AutoSelectAll);
  });
}

bool Number(const std::string& label, int32_t& value) {
  return Field(
      label, [&](const char* name) { return ImGui::InputInt(name, &value, 0, 0, ImGuiInputTextFlags_AutoSelectAll); });
}

bool TextField(const std::string& label, std::string& value, float width) {
  const auto draw = [&](const char* name) {
    // The size counts the closing zero, for which std::string has room beyond its capacity. Longer
    // texts go through GrowText.
    return ImGui::InputText(name, value.data(), value.capacity() + 1,
                            ImGuiInputTextFlags_CallbackResize | ImGuiInputTextFlags_AutoSelectAll, &GrowText, &value);
  };
  // Outside table cells this only widens the field: 100 still gives the usual 130, and 200 gives
  // 200.
  return Field(label, draw, width * DebugGui().Scale());
}

bool Choice(const std::string& label, int32_t& index, std::span<const std::string> options) {
  // An index outside the options, -1 for instance, shows an empty box with nothing selected, and
  // stays until the user picks something.
  const bool isKnown = index >= 0 && size_t(index) < options.size();
  const char* const chosen = isKnown ? options[size_t(index)].c_str() : "";
  // Room for the text, the padding on both sides and the square arrow button: 120 + 2 * 8 + 23 =
  // 159, more than the usual 130.
  const float width = ImGui::CalcTextSize(chosen).x + ImGui::GetStyle().FramePadding.x * 2 + ImGui::GetFrameHeight();
  const bool isOpen = Field(
      label, [&](const char* name) { return ImGui::BeginCombo(name, chosen); }, width);
  if (!isOpen) return false;
  bool isChosen = false;
  for (int32_t i = 0; size_t(i) < options.size(); ++i) {
    ImGui::PushID(i);  // some may read alike
    // Picking the option that is already chosen counts as a choice too.
    if (ImGui::Selectable(options[size_t(i)].c_str(), i == index)) {
      index = i;
      isChosen = true;
    }
    ImGui::PopID();
    Remember(options[size_t(i)]);
  }
  ImGui::EndCombo();
  return isChosen;
}

void Picture(std::shared_ptr<Texture> picture, base::Vector2 size) {
  // The size is passed on unscaled, unlike the widths above.
  ImGui::Image(DebugGui().ImageOf(std::move(picture)), {size.x, size.y});
}

}  // namespace platform::gui
