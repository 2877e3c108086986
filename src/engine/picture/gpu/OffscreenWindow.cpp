#include <dlfcn.h>
#include <epoxy/egl.h>

#include <stdexcept>

#include "engine/device/Screen.h"
#include "engine/picture/gpu/DriverLeaks.h"
#include "engine/picture/gpu/PictureWindow.h"

namespace {

class OffscreenWindow final : public PictureWindow {
 public:
  OffscreenWindow(int width, int height) {
    // Each function of the graphics library is looked for here first, on the disk as long as this is not loaded.
    dlopen("libGL.so.1", RTLD_LAZY);
    // The display belongs to the whole process: other threads may draw through it when this window is gone.
    _display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    Check(eglInitialize(_display, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_ES_API));
    const EGLConfig config = Config();
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_CONTEXT_MINOR_VERSION, 0, EGL_NONE};
    const EGLint size[] = {EGL_WIDTH, width, EGL_HEIGHT, height, EGL_NONE};
    const DriverLeaks ignored;
    _context = eglCreateContext(_display, config, EGL_NO_CONTEXT, version);
    _surface = eglCreatePbufferSurface(_display, config, size);
    Check(_context && _surface && eglMakeCurrent(_display, _surface, _surface, _context));
    Screen::SetSize(width, height);
  }

  ~OffscreenWindow() override {
    eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroySurface(_display, _surface);
    eglDestroyContext(_display, _context);
    eglReleaseThread();
  }

 private:
  static void Check(bool isFine) {
    if (!isFine) throw std::runtime_error(Join("this machine cannot draw offscreen (EGL error ", eglGetError(), ")"));
  }

  EGLConfig Config() const {
    const EGLint wanted[][2] = {{EGL_SURFACE_TYPE, EGL_PBUFFER_BIT},
                                {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT},
                                {EGL_RED_SIZE, 8},
                                {EGL_GREEN_SIZE, 8},
                                {EGL_BLUE_SIZE, 8},
                                {EGL_ALPHA_SIZE, 8},  // or finer colours come first, which take longer to draw
                                {EGL_DEPTH_SIZE, 24},
                                {EGL_STENCIL_SIZE, 8},
                                {EGL_SAMPLES, 0},  // a captured picture would not show smoothed edges
                                {EGL_NONE}};
    EGLConfig config;
    EGLint count = 0;
    Check(eglChooseConfig(_display, wanted[0], &config, 1, &count) && count > 0);
    return config;
  }

  EGLDisplay _display;
  EGLContext _context;
  EGLSurface _surface;
};

}  // namespace

std::unique_ptr<PictureWindow> PictureWindow::Offscreen(int width, int height) {
  return std::make_unique<OffscreenWindow>(width, height);
}
