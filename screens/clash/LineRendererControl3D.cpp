/*
 * Shows the ball's moves as lines in the world over the pitch, using a fixed pool of line nodes
 * built from a blueprint. Each move from one place to the next has its own slot in the pool, by
 * kind and number, so drawing it again with more progress replaces the same line. The whole way is
 * kept together with the progress of its last move, since a change of size makes the world
 * positions stale and everything has to be drawn again.
 */
#include "screens/clash/LineRendererControl3D.h"

#include "model/visuals/VisualSettings.h"
#include "platform/render/LineRenderer.h"
#include "platform/scene/Scenes.h"
#include "screens/clash/ClashPitch.h"
#include "screens/kit/Place.h"
#include "ui/render/Control3DBridge.h"
#include "ui/render/StructConversion.h"

namespace screens {
namespace {

constexpr const char* Lines = "Blueprints/LineRenderer.blueprint";
constexpr size_t MostMoves = 12;  // before one highlight; further ones would have no line
constexpr float Thickness = 9;    // scaled pixels
constexpr ui::UiColor ShadowColor = {0, 0, 0, 0.4f};

// Those of each kind one after the other, the lower ones first.
void BuildLines(platform::SceneNode& node) {
  const auto& visuals = model::VisualSettings::I();
  const auto& regular = visuals.regularLineMaterial.Get();
  // The order has to match Kind, as FindLine counts children by it: 0 to 11 are shadows, 12 to 23
  // regular and 24 to 35 dashed.
  for (const auto& material : {regular, regular, visuals.dashedLineMaterial.Get()})
    for (size_t i = 0; i < MostMoves; ++i) {
      platform::SceneNode& line = platform::Scenes().Create("Line", &node);
      line.AddComponent<platform::LineRenderer>(material);
      line.SetActive(false);
    }
}

}  // namespace

void LineRendererControl3D::Describe(base::Description<LineRendererControl3D>& type) {
  type.Name("LineRendererControl3D").Base<Control3D>();
}

void LineRendererControl3D::OnConstructed() {
  Control3D::OnConstructed();
  if (!platform::Scenes().FindBlueprint(Lines)) platform::Scenes().RegisterBlueprint(Lines, BuildLines);
  SetSource(Lines);
}

void LineRendererControl3D::OnSizeChanged() {
  Control3D::OnSizeChanged();
  if (!way.empty()) StartTimer(0, {this, &LineRendererControl3D::DrawAnew});  // once all layers have their scale
}

void LineRendererControl3D::PrepareForShowingNextLine(const std::vector<Positions>& positions) {
  way = positions;
  // Otherwise a change of size before the first DrawNextLine would show the new move as far as the
  // last one had come.
  lastProgress = 0;
}

void LineRendererControl3D::DrawNextLine(float progress) {
  lastProgress = progress;
  if (way.size() > 1) DrawMove(way.size() - 1, progress);
}

void LineRendererControl3D::DrawAnew() {
  // Of four places, moves 1 and 2 are drawn whole and move 3 as far as it had come.
  for (size_t move = 1; move < way.size(); ++move) DrawMove(move, move + 1 < way.size() ? 1 : lastProgress);
}

// That ends at the place of this number.
void LineRendererControl3D::DrawMove(size_t move, float progress) const {
  constexpr int PointsOfAFlight = 40;
  const Positions &from = way[move - 1], &to = way[move];
  const ui::UiVector2 end = from.place + (to.place - from.place) * progress;
  platform::LineRenderer* line = FindLine(to.isDribbling ? Kind::Dashed : Kind::Regular, move);
  if (!to.isCrossing) return Draw(line, std::array{from.place, end}, to.lineColor);

  std::vector<ui::UiVector2> flight;
  // Half way gives 21 points, from 0 to 20 fortieths. The curve grows by whole steps, while its
  // shadow reaches exactly as far as the progress.
  for (int i = 0; i <= int(progress * PointsOfAFlight); ++i)
    flight.push_back(ClashPitch::GetFlightPosition(from.place, to.place, float(i) / PointsOfAFlight));
  Draw(FindLine(Kind::Shadow, move), std::array{from.place, end}, ShadowColor);
  Draw(line, flight, to.lineColor);
}

platform::LineRenderer* LineRendererControl3D::FindLine(Kind kind, size_t move) const {
  const platform::SceneNode* object = ui::Control3DBridge::GetSceneNode(*this);
  if (!object || move > MostMoves) return nullptr;
  // Moves count from 1, so the dashed line of move 3 is child 2 * 12 + 3 - 1 = 26.
  return object->Child(int(size_t(kind) * MostMoves + move - 1)).GetComponent<platform::LineRenderer>();
}

void LineRendererControl3D::Draw(platform::LineRenderer* line, std::span<const ui::UiVector2> points,
                                 ui::UiColor color) const {
  if (!line) return;
  // Lines are drawn in the world, whose place for the UI's corner is the object's grandparent.
  const platform::SceneNode& corner = *line->Node().Parent()->Parent()->Parent();
  const float pixel = App()->Settings()->ConvertScaledPixelsToPixels(1);
  line->positions.clear();
  for (const ui::UiVector2 point : points)
    line->positions.push_back(corner.World().Point(
        ui::ToVector3InvertedY(Parent()->Transform().ToWorldSpace(ui::ToUiVector3(point * pixel)))));
  // The points get the corner's scale through its transform, but the width has to be multiplied by
  // it here.
  line->startWidth = line->endWidth = Thickness * DesignPixelOnScreen(*this) * corner.Scale().x;
  line->startColor = line->endColor = ui::ToColor(color);
  line->Node().SetActive(true);
}

void LineRendererControl3D::HideLines() {
  // With no way left, a later change of size brings nothing back.
  way.clear();
  platform::SceneNode* object = ui::Control3DBridge::GetSceneNode(*this);
  for (int i = 0; object && i < object->ChildCount(); ++i) object->Child(i).SetActive(false);
}

}  // namespace screens
