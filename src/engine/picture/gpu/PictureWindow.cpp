/*
 * Keeps at most one window for each thread and reads finished frames back from the graphics
 * library.
 */
#include "engine/picture/gpu/PictureWindow.h"

#include <epoxy/gl.h>

#include <fstream>
#include <stdexcept>

#include "engine/device/Screen.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Texture.h"

namespace {
thread_local PictureWindow* current = nullptr;
// Never falls, so a later window on this thread gets a new number.
thread_local int count = 0;
}  // namespace

PictureWindow::PictureWindow() {
  // Thrown before anything is set: no destructor runs then, and the first window stays current.
  if (current) throw std::logic_error("this thread has a window already");
  current = this;
  ++count;
}

PictureWindow::~PictureWindow() { current = nullptr; }

PictureWindow* PictureWindow::Current() { return current; }
int PictureWindow::Number() { return count; }

void PictureWindow::Capture(Texture& into) const {
  // Otherwise there would be no fresh frame to read.
  if (!drawsEveryFrame) Picture::Draw();
  into.Resize(Screen::Width(), Screen::Height());
  std::vector<uint8_t>& pixels = into.pixels.Write();
  glReadPixels(0, 0, into.width, into.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  // Every fourth byte is alpha; the picture is made opaque whatever the window held there.
  for (std::size_t alpha = 3; alpha < pixels.size(); alpha += 4) pixels[alpha] = 255;
  into.Changed();
}

// Draws nothing first, unlike Capture.
Color PictureWindow::Pixel(int x, int y) const {
  uint8_t parts[4];
  glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, parts);
  return {parts[0] / 255.0f, parts[1] / 255.0f, parts[2] / 255.0f, 1};
}

void PictureWindow::SaveScreenshot(const std::string& file) const {
  Texture frame;
  Capture(frame);
  std::ofstream stream(file, std::ios::binary);
  stream << frame.EncodePng();
  // Flushing brings out errors still hidden in the buffer; a file that did not open fails here
  // too.
  if (!stream.flush()) throw std::runtime_error("the screenshot " + file + " cannot be written");
}
