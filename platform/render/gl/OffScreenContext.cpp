#include "platform/render/gl/OffScreenContext.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

#include "base/Exception.h"

#ifdef __SANITIZE_THREAD__
// The software renderer has threads of its own, and ways to wait for them that the sanitizer does not know.
extern "C" const char* __tsan_default_suppressions() { return "race:swrast_dri.so\n"; }
#endif

namespace platform {
namespace {

[[noreturn]] void Fail(const char* what) { throw base::Exception(std::string("No picture without a window: ") + what); }

// Stays for the rest of the run: the drivers take long to start, and don't clean up well when they are unloaded.
EGLDisplay Display() {
  static const EGLDisplay display = [] {
    const EGLDisplay found = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (found == EGL_NO_DISPLAY || !eglInitialize(found, nullptr, nullptr))
      Fail("the drivers have no off-screen display");
    return found;
  }();
  return display;
}

}  // namespace

OffScreenContext::OffScreenContext() : display(Display()) {
  if (!eglBindAPI(EGL_OPENGL_API)) Fail("the drivers have no OpenGL");

  const EGLint wanted[] = {EGL_SURFACE_TYPE, 0, EGL_RENDERABLE_TYPE, EGL_OPENGL_BIT, EGL_NONE};
  EGLConfig config = nullptr;
  EGLint count = 0;
  if (!eglChooseConfig(display, wanted, &config, 1, &count) || count == 0) Fail("no fitting configuration");

  const EGLint version[] = {
      EGL_CONTEXT_MAJOR_VERSION,           3,       EGL_CONTEXT_MINOR_VERSION, 3, EGL_CONTEXT_OPENGL_PROFILE_MASK,
      EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT, EGL_NONE};
  context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
  if (context == EGL_NO_CONTEXT) Fail("no OpenGL 3.3");
  if (!eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context))
    Fail("the context can't be used without a surface");
}

OffScreenContext::~OffScreenContext() {
  eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
  eglDestroyContext(display, context);
}

}  // namespace platform
