#include "platform/render/gl/Gl.h"

namespace platform {
namespace {

template <void (*Create)(GLsizei, GLuint*), void (*Delete)(GLsizei, const GLuint*)>
GlObject Make(const std::shared_ptr<GlBin>& bin) {
  GLuint object = 0;
  Create(1, &object);
  return GlObject(bin, object, [](GLuint thrown) { Delete(1, &thrown); });
}

}  // namespace

GlObject GlObject::Texture(const std::shared_ptr<GlBin>& bin) { return Make<glGenTextures, glDeleteTextures>(bin); }
GlObject GlObject::Buffer(const std::shared_ptr<GlBin>& bin) { return Make<glGenBuffers, glDeleteBuffers>(bin); }
GlObject GlObject::VertexArray(const std::shared_ptr<GlBin>& bin) {
  return Make<glGenVertexArrays, glDeleteVertexArrays>(bin);
}
GlObject GlObject::Framebuffer(const std::shared_ptr<GlBin>& bin) {
  return Make<glGenFramebuffers, glDeleteFramebuffers>(bin);
}
GlObject GlObject::Renderbuffer(const std::shared_ptr<GlBin>& bin) {
  return Make<glGenRenderbuffers, glDeleteRenderbuffers>(bin);
}

}  // namespace platform
