#include "platform/render/Graphics.h"

#include "base/Exception.h"
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/render/gl/GlDevice.h"

namespace platform {
namespace {

Graphics* current = nullptr;

const PropertyId Stencil = "_Stencil";
const PropertyId StencilOperation = "_StencilOp";

bool IsTransparent(const Drawing& drawing) {
  const auto& shader = drawing.material->GetShader();
  return !shader || shader->depth != Shader::Depth::Write || drawing.material->Opacity() < 1;
}

bool CanBeDrawn(const Drawing& drawing) {
  return drawing.mesh && drawing.material && !drawing.material->IsDestroyed() && !drawing.mesh->Triangles().empty() &&
         drawing.material->Opacity() > 0;
}

}  // namespace

Graphics::Graphics(Device wanted, int32_t width, int32_t height) : width(width), height(height) {
  if (current) throw base::InvalidOperationException("There is a renderer already");
  if (wanted != Device::Recording) device = std::make_unique<GlDevice>(wanted == Device::Window, width, height);
  current = this;
}

Graphics::~Graphics() { current = nullptr; }

Graphics& Graphics::Current() {
  if (!current) throw base::InvalidOperationException("There is no renderer");
  return *current;
}

bool Graphics::Exists() { return current != nullptr; }

void Graphics::Resize(int32_t newWidth, int32_t newHeight) {
  if (newWidth == width && newHeight == height) return;
  width = newWidth;
  height = newHeight;
  if (device) device->Resize(width, height);
}

void Graphics::Draw(const View& view, std::span<const Drawing> drawings) {
  Sort(view, drawings);
  for (const Drawing* drawing : sorted) Record(*drawing);
  if (device) device->Draw(view, sorted);
}

void Graphics::Sort(const View& view, std::span<const Drawing> drawings) {
  sorting.clear();
  for (const Drawing& drawing : drawings) {
    if (!CanBeDrawn(drawing)) continue;
    const base::Vector3 place = view.worldToCamera.Point(drawing.localToWorld.Point({}));
    const bool isTransparent = IsTransparent(drawing);
    sorting.push_back({&drawing, isTransparent, isTransparent ? place.z : 0});
  }
  std::ranges::stable_sort(sorting, [](const Sorted& a, const Sorted& b) {
    if (a.drawing->sortingOrder != b.drawing->sortingOrder) return a.drawing->sortingOrder < b.drawing->sortingOrder;
    if (a.isTransparent != b.isTransparent) return b.isTransparent;
    return a.distance > b.distance;
  });

  sorted.clear();
  for (const Sorted& entry : sorting) sorted.push_back(entry.drawing);
}

void Graphics::Record(const Drawing& drawing) {
  if (recordCount == records.size()) records.emplace_back();
  RecordedDrawing& record = records[recordCount++];
  const Material& material = *drawing.material;
  record.name = drawing.name;
  record.mesh = drawing.mesh->name;
  record.material = material.name;
  record.shader = material.GetShader() ? std::string_view(material.GetShader()->name) : std::string_view();
  record.triangles = int32_t(drawing.mesh->Triangles().size() / 3);
  record.sortingOrder = drawing.sortingOrder;
  record.stencil = int32_t(material.GetFloat(Stencil));
  record.stencilOperation = int32_t(material.GetFloat(StencilOperation));
}

void Graphics::Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                    const Material* material) {
  if (device) device->Blit(source, target, material);
}

Picture Graphics::Screenshot() {
  UseRealDevice();
  return device->Read(nullptr);
}

Picture Graphics::Read(const RenderTexture& texture) {
  UseRealDevice();
  return device->Read(&texture);
}

void Graphics::Present(int32_t windowWidth, int32_t windowHeight) {
  if (device) device->Present(windowWidth, windowHeight);
}

void Graphics::UseRealDevice() {
  if (!device) device = std::make_unique<GlDevice>(false, width, height);
}

bool Graphics::IsRecording() const { return !device; }

GraphicsFacts Graphics::Facts() const { return device ? device->Facts() : GraphicsFacts(); }

std::span<const RecordedDrawing> Graphics::Recorded() const { return {records.data(), recordCount}; }

void Graphics::BeginFrame() { recordCount = 0; }

}  // namespace platform
