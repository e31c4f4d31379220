#include "platform/render/gl/GlDevice.h"

#include "platform/render/Sky.h"

namespace platform {
namespace {

const PropertyId Stencil = "_Stencil";
const PropertyId StencilComparison = "_StencilComp";
const PropertyId StencilOperation = "_StencilOp";
const PropertyId MainTexture = "_MainTex";

constexpr int CompareEqual = 3;
constexpr int IncrementSaturate = 3;
constexpr int DecrementSaturate = 4;

const base::Matrix4 SquareToClip = base::Matrix4::Transform({-1, -1, 0}, {}, {2, 2, 1});

void SetMatrix(GLint location, const base::Matrix4& matrix) {
  if (location >= 0) glUniformMatrix4fv(location, 1, false, matrix.values.data());
}

void SetEnabled(GLenum feature, bool isOn) { isOn ? glEnable(feature) : glDisable(feature); }

// Materials that say nothing about the stencil draw where it is equal to their value, which is 0 outside of all clips.
void SetStencil(const Material& material) {
  const bool hasStencil = material.HasProperty(Stencil);
  SetEnabled(GL_STENCIL_TEST, hasStencil);
  if (!hasStencil) return;

  const bool isEqual = !material.HasProperty(StencilComparison) || material.GetFloat(StencilComparison) == CompareEqual;
  glStencilFunc(isEqual ? GL_EQUAL : GL_ALWAYS, GLint(material.GetFloat(Stencil)), 0xFF);
  const auto operation = int(material.GetFloat(StencilOperation));
  glStencilOp(GL_KEEP, GL_KEEP,
              operation == IncrementSaturate   ? GL_INCR
              : operation == DecrementSaturate ? GL_DECR
                                               : GL_KEEP);
}

void SetState(const Shader& shader) {
  SetEnabled(GL_BLEND, shader.blend != Shader::Blend::None);
  glBlendFunc(GL_ONE, shader.blend == Shader::Blend::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
  SetEnabled(GL_DEPTH_TEST, shader.depth != Shader::Depth::Ignore);
  glDepthMask(shader.depth == Shader::Depth::Write);
  glColorMask(shader.drawsColor, shader.drawsColor, shader.drawsColor, shader.drawsColor);
}

std::string_view RendererName() { return reinterpret_cast<const char*>(glGetString(GL_RENDERER)); }

bool IsSoftware() {
  const std::string_view renderer = RendererName();
  return renderer.starts_with("llvmpipe") || renderer.starts_with("softpipe");
}

std::shared_ptr<Mesh> MakeSquare() {
  const base::Vector3 vertices[] = {{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 1, 0}};
  const base::Vector2 uvs[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
  const int32_t triangles[] = {0, 2, 1, 2, 3, 1};
  auto mesh = std::make_shared<Mesh>();
  mesh->SetVertices(vertices);
  mesh->SetUvs(0, uvs);
  mesh->SetTriangles(triangles);
  return mesh;
}

}  // namespace

GlDevice::GlDevice(bool hasWindow, int32_t width, int32_t height)
    : context(hasWindow ? nullptr : std::make_unique<OffScreenContext>()), square(MakeSquare()) {
  bones = GlObject::Buffer(bin);
  glBindBuffer(GL_UNIFORM_BUFFER, bones);
  glBufferData(GL_UNIFORM_BUFFER, GlPrograms::MaxBones * sizeof(base::Matrix4), nullptr, GL_STREAM_DRAW);
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, bones);
  glVertexAttrib4f(GLuint(MeshChannel::Color), 1, 1, 1, 1);
  glDepthFunc(GL_LEQUAL);
  Resize(width, height);
}

GraphicsFacts GlDevice::Facts() const {
  constexpr GLenum TotalAvailableKilobytes = 0x9048;  // not every driver knows it, and then it stays 0
  GLint major = 0, minor = 0, kilobytes = 0;
  glGetIntegerv(GL_MAJOR_VERSION, &major);
  glGetIntegerv(GL_MINOR_VERSION, &minor);
  glGetIntegerv(TotalAvailableKilobytes, &kilobytes);
  glGetError();
  return {.name = std::string(RendererName()),
          .vendor = reinterpret_cast<const char*>(glGetString(GL_VENDOR)),
          .memoryMegabytes = kilobytes / 1024,
          .shaderLevel = 10 * major + minor};
}

GlDevice::~GlDevice() {
  screen = nullptr;
  square = nullptr;
  bones = GlObject();
  bin->Empty();
}

void GlDevice::Resize(int32_t width, int32_t height) {
  constexpr int32_t DepthBits = 24;
  const int32_t samples = IsSoftware() ? 1 : 4;  // four double the time that a processor takes for a frame
  screen = std::make_shared<RenderTexture>(width, height, DepthBits, RenderTextureFormat::Color, samples);
}

void GlDevice::Draw(const View& view, std::span<const Drawing* const> drawings) {
  bin->Empty();
  textures.BeginView();
  textures.DrawInto(view.target ? *view.target : *screen);
  glViewport(GLint(view.pixels.x), GLint(view.pixels.y), GLsizei(view.pixels.width), GLsizei(view.pixels.height));
  Clear(view);
  viewSize = {view.pixels.width, view.pixels.height};

  const base::Matrix4 worldToClip = view.projection * view.worldToCamera;
  cameraPosition = view.worldToCamera.Inverse().Point({});
  if (view.clear == ClearFlags::Skybox) DrawSky(view, worldToClip);
  for (const Drawing* drawing : drawings) DrawMesh(*drawing, worldToClip);
}

void GlDevice::Clear(const View& view) {
  GLbitfield what = GL_STENCIL_BUFFER_BIT;
  if (view.clear != ClearFlags::Nothing) what |= GL_DEPTH_BUFFER_BIT;
  if (view.clear == ClearFlags::SolidColor || view.clear == ClearFlags::Skybox) what |= GL_COLOR_BUFFER_BIT;

  glEnable(GL_SCISSOR_TEST);
  glScissor(GLint(view.pixels.x), GLint(view.pixels.y), GLsizei(view.pixels.width), GLsizei(view.pixels.height));
  glColorMask(true, true, true, true);
  glDepthMask(true);
  const base::Color color = view.background;
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(what);
  glDisable(GL_SCISSOR_TEST);
}

void GlDevice::DrawSky(const View& /*view*/, const base::Matrix4& worldToClip) {
  const std::shared_ptr<Material> sky = SkyMaterial();
  if (!sky) return;
  const GlProgram* program = Use(*sky, false);
  if (!program) return;
  SetMatrix(program->localToWorld, SquareToClip);
  SetMatrix(program->clipToWorld, worldToClip.Inverse());
  meshes.Draw(*square);
}

void GlDevice::DrawMesh(const Drawing& drawing, const base::Matrix4& worldToClip) {
  const bool hasBones = !drawing.bones.empty();
  const ShownMesh shown = {*drawing.mesh, worldToClip, drawing.localToWorld, viewSize};
  textures.SetShownMesh(hasBones ? nullptr : &shown);
  const GlProgram* program = Use(*drawing.material, hasBones);
  textures.SetShownMesh(nullptr);
  if (!program) return;
  SetMatrix(program->localToWorld, drawing.localToWorld);
  SetMatrix(program->worldToClip, worldToClip);
  if (hasBones) UploadBones(drawing);
  if (drawing.material->Opacity() < 1) {
    // One sees through it as a whole, not through its front to its back.
    glColorMask(false, false, false, false);
    meshes.Draw(*drawing.mesh);
    glColorMask(true, true, true, true);
    glEnable(GL_BLEND);
  }
  meshes.Draw(*drawing.mesh);
}

void GlDevice::UploadBones(const Drawing& drawing) {
  std::array<base::Matrix4, GlPrograms::MaxBones> matrices;
  const std::span<const base::Matrix4> poses = drawing.mesh->BindPoses();
  const size_t count = std::min({drawing.bones.size(), poses.size(), matrices.size()});
  for (size_t i = 0; i < count; ++i) matrices[i] = drawing.bones[i] * poses[i];
  glBindBuffer(GL_UNIFORM_BUFFER, bones);
  glBufferSubData(GL_UNIFORM_BUFFER, 0, GLsizeiptr(count * sizeof(base::Matrix4)), matrices.data());
}

// None where nothing can be drawn with the material.
const GlProgram* GlDevice::Use(const Material& material, bool hasBones) {
  if (material.IsDestroyed() || !material.GetShader()) return nullptr;
  const Shader& shader = *material.GetShader();
  const GlProgram& program = programs.Get(material.GetShader(), material.Keywords(), hasBones);
  if (program.program == 0) return nullptr;

  glUseProgram(program.program);
  SetState(shader);
  SetStencil(material);
  Apply(program, material, textures);
  if (program.cameraPosition >= 0)
    glUniform3f(program.cameraPosition, cameraPosition.x, cameraPosition.y, cameraPosition.z);
  return &program;
}

void GlDevice::Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                    const Material* material) {
  Material through = material ? *material : Material(Shader::Find("Shaders/Copy.shader"));
  through.SetTexture(MainTexture, source);

  const RenderTexture& drawn = target ? *target : *screen;
  textures.DrawInto(drawn);
  glViewport(0, 0, drawn.Width(), drawn.Height());
  const GlProgram* program = Use(through, false);
  if (!program) return;
  SetMatrix(program->localToWorld, base::Matrix4());
  SetMatrix(program->worldToClip, SquareToClip);
  meshes.Draw(*square);
}

Picture GlDevice::Read(const RenderTexture* texture) {
  const RenderTexture& read = texture ? *texture : *screen;
  Picture picture{.width = read.Width(), .height = read.Height()};
  const size_t row = size_t(picture.width) * 4;
  std::vector<uint8_t> pixels(row * size_t(picture.height));
  glBindFramebuffer(GL_FRAMEBUFFER, textures.FramebufferOf(read));
  glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());

  picture.pixels.reserve(pixels.size());
  for (size_t y = size_t(picture.height); y-- > 0;) {  // the card gives the lowest row first
    for (size_t at = y * row; at < (y + 1) * row; at += 4) {
      const uint32_t alpha = texture ? pixels[at + 3] : 255;  // nothing lies behind the screen
      for (size_t channel = 0; channel < 3; ++channel)
        picture.pixels.push_back(
            alpha == 0 ? 0 : uint8_t(std::min(255u, (pixels[at + channel] * 255u + alpha / 2) / alpha)));
      picture.pixels.push_back(uint8_t(alpha));
    }
  }
  return picture;
}

void GlDevice::Present(int32_t width, int32_t height) {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, textures.FramebufferOf(*screen));
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glDisable(GL_SCISSOR_TEST);
  const bool isStretched = width != screen->Width() || height != screen->Height();
  glColorMask(true, true, true, true);
  glBlitFramebuffer(0, 0, screen->Width(), screen->Height(), 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                    isStretched ? GL_LINEAR : GL_NEAREST);
}

}  // namespace platform
