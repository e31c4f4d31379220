#include "platform/render/gl/GlMeshes.h"

#include "platform/render/GpuResource.h"

namespace platform {
namespace {

struct GlMesh : GpuResource {
  std::weak_ptr<GlBin> device;
  GlObject vertexArray;
  GlObject vertices;  // all channels, one behind the other
  GlObject indices;
  uint32_t version = 0;
};

struct Channel {
  MeshChannel channel;
  GLenum type;
  size_t stride;
  const void* data;
  size_t count;

  size_t Size() const { return stride * count; }
  GLint Components() const { return GLint(type == GL_FLOAT ? stride / sizeof(float) : stride); }
};

template <class Value>
Channel Floats(MeshChannel channel, const std::vector<Value>& values) {
  return {channel, GL_FLOAT, sizeof(Value), values.data(), values.size()};
}

void Upload(GlMesh& held, std::span<const Channel> channels, size_t vertexCount,
            const std::vector<int32_t>& triangles) {
  size_t size = 0;
  for (const Channel& channel : channels)
    if (channel.count >= vertexCount) size += channel.Size();

  glBindVertexArray(held.vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, held.vertices);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(size), nullptr, GL_STREAM_DRAW);
  size_t offset = 0;
  for (const Channel& channel : channels) {
    const auto index = GLuint(channel.channel);
    if (channel.count < vertexCount) {
      glDisableVertexAttribArray(index);
      continue;
    }
    glBufferSubData(GL_ARRAY_BUFFER, GLintptr(offset), GLsizeiptr(channel.Size()), channel.data);
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, channel.Components(), channel.type, false, GLsizei(channel.stride),
                          reinterpret_cast<const void*>(offset));
    offset += channel.Size();
  }
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, held.indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(triangles.size() * sizeof(int32_t)), triangles.data(),
               GL_STREAM_DRAW);
}

}  // namespace

void GlMeshes::Draw(const Mesh& mesh) {
  auto* held = static_cast<GlMesh*>(mesh.resource.get());
  if (held == nullptr || held->device.lock() != bin) {
    auto made = std::make_shared<GlMesh>();
    made->device = bin;
    made->vertexArray = GlObject::VertexArray(bin);
    made->vertices = GlObject::Buffer(bin);
    made->indices = GlObject::Buffer(bin);
    made->version = mesh.version - 1;
    held = made.get();
    mesh.resource = std::move(made);
  }

  if (held->version != mesh.version) {
    held->version = mesh.version;
    const Channel channels[] = {
        Floats(MeshChannel::Position, mesh.vertices),
        Floats(MeshChannel::Normal, mesh.normals),
        Floats(MeshChannel::Tangent, mesh.tangents),
        Floats(MeshChannel::Color, mesh.colors),
        Floats(MeshChannel::Uv0, mesh.uvs[0]),
        Floats(MeshChannel::Uv1, mesh.uvs[1]),
        Floats(MeshChannel::Uv2, mesh.uvs[2]),
        Floats(MeshChannel::Uv3, mesh.uvs[3]),
        Floats(MeshChannel::Weights, mesh.weights),
        {MeshChannel::Bones, GL_UNSIGNED_BYTE, 4, mesh.bones.data(), mesh.bones.size()},
    };
    Upload(*held, channels, mesh.vertices.size(), mesh.triangles);
  }
  glBindVertexArray(held->vertexArray);
  glDrawElements(GL_TRIANGLES, GLsizei(mesh.triangles.size()), GL_UNSIGNED_INT, nullptr);
}

}  // namespace platform
