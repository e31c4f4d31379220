#include "platform/debug/PanelMeshes.h"

#include <imgui/imgui.h>

#include "platform/render/Graphics.h"
#include "platform/render/Material.h"

namespace platform {
namespace {

base::Color ToColor(uint32_t packed) {
  const auto part = [packed](int shift) { return float(packed >> shift & 255) / 255; };
  return {part(IM_COL32_R_SHIFT), part(IM_COL32_G_SHIFT), part(IM_COL32_B_SHIFT), part(IM_COL32_A_SHIFT)};
}

}  // namespace

PanelMeshes::PanelMeshes() : pictures(1) {}
PanelMeshes::~PanelMeshes() = default;

void PanelMeshes::SetFontPicture(ImFontAtlas& atlas) {
  Picture picture;
  uint8_t* pixels = nullptr;
  atlas.GetTexDataAsRGBA32(&pixels, &picture.width, &picture.height);
  picture.pixels.assign(pixels, pixels + size_t(picture.width) * size_t(picture.height) * 4);
  pictures[0] = std::make_shared<Texture>(std::move(picture), "Panels");
  pictures[0]->filterMode = FilterMode::Bilinear;
  atlas.SetTexID(nullptr);
}

void* PanelMeshes::Add(std::shared_ptr<Texture> picture) {
  pictures.push_back(std::move(picture));
  return reinterpret_cast<void*>(pictures.size() - 1);
}

PanelMeshes::Batch& PanelMeshes::BatchFor(const std::shared_ptr<Texture>& picture) {
  if (batchCount > 0 && batches[batchCount - 1]->picture == picture) return *batches[batchCount - 1];
  if (batchCount == batches.size()) {
    Batch& made = *batches.emplace_back(std::make_unique<Batch>());
    made.material = std::make_shared<Material>(Shader::Find("Debug/Panels"));
    made.mesh.name = made.material->name = "Panels";
  }
  Batch& batch = *batches[batchCount++];
  batch.picture = picture;
  batch.material->SetMainTexture(picture);
  batch.positions.clear();
  batch.uvs.clear();
  batch.colors.clear();
  batch.clips.clear();
  batch.triangles.clear();
  return batch;
}

void PanelMeshes::Append(Batch& batch, const ImDrawList& list, const ImDrawCmd& command) {
  const ImDrawIdx* indices = list.IdxBuffer.Data + command.IdxOffset;
  const ImDrawIdx* end = indices + command.ElemCount;
  const auto [lowest, highest] = std::minmax_element(indices, end);
  const auto shift = int32_t(batch.positions.size()) - *lowest;
  const base::Vector4 clip = {command.ClipRect.x, command.ClipRect.y, command.ClipRect.z, command.ClipRect.w};
  for (uint32_t i = *lowest; i <= *highest; ++i) {
    const ImDrawVert& vertex = list.VtxBuffer[int(command.VtxOffset + i)];
    batch.positions.push_back({vertex.pos.x, vertex.pos.y, 0});
    batch.uvs.push_back({vertex.uv.x, 1 - vertex.uv.y});
    batch.colors.push_back(ToColor(vertex.col));
    batch.clips.push_back(clip);
  }
  for (const ImDrawIdx* index = indices; index != end; ++index) batch.triangles.push_back(*index + shift);
}

void PanelMeshes::Convert(const ImDrawData& data) {
  batchCount = 0;
  for (int i = 0; i < data.CmdListsCount; ++i)
    for (const ImDrawCmd& command : data.CmdLists[i]->CmdBuffer)
      if (command.ElemCount > 0)
        Append(BatchFor(pictures[reinterpret_cast<size_t>(command.GetTexID())]), *data.CmdLists[i], command);
  for (size_t i = 0; i < batchCount; ++i) {
    Batch& batch = *batches[i];
    batch.mesh.SetVertices(batch.positions);
    batch.mesh.SetUvs(0, batch.uvs);
    batch.mesh.SetColors(batch.colors);
    batch.mesh.SetTangents(batch.clips);
    batch.mesh.SetTriangles(batch.triangles);
  }
}

void PanelMeshes::Draw(const ImDrawData* data) {
  if (data && std::exchange(isStale, false)) Convert(*data);
  if (batchCount == 0) return;
  Graphics& graphics = Graphics::Current();
  const auto width = float(graphics.Width()), height = float(graphics.Height());
  std::vector<Drawing> drawings;
  for (size_t i = 0; i < batchCount; ++i)
    drawings.push_back({.mesh = &batches[i]->mesh,
                        .material = batches[i]->material.get(),
                        .sortingOrder = int32_t(i),
                        .name = "Panels"});
  graphics.Draw({.projection = base::Matrix4::Orthographic(0, width, height, 0, -1, 1),
                 .pixels = {0, 0, width, height},
                 .clear = ClearFlags::Nothing},
                drawings);
}

}  // namespace platform
