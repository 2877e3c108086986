/*
 * Runs a material's shader over a whole image, reading one image and writing another, so that
 * effects can be chained. The window cannot be sampled as a texture, so its pixels are first
 * copied into one; the smaller images are drawn through framebuffers of their own. All are made on
 * first use and kept between calls.
 */
#include "engine/device/Screen.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/gpu/Painter.h"
#include "engine/picture/gpu/Shader.h"

namespace {

/// Fills the screen where no camera looks at it.
const Mesh& WholeScreen() {
  thread_local Ref<Mesh> mesh;
  if (mesh) return *mesh;
  mesh = Resources::Create<Mesh>();
  mesh->AddQuad({-1, -1}, {-1, 1}, {1, 1}, {1, -1});
  mesh->Changed();
  return *mesh;
}

}  // namespace

/// With as many colours as the window has: else it could not be copied into one.
Painter::ScreenImage::ScreenImage(int width, int height)
    : width(width),
      height(height),
      texture(glGenTextures, glDeleteTextures),
      frame(glGenFramebuffers, glDeleteFramebuffers) {
  GLint alphaBits = 0;
  glGetIntegerv(GL_ALPHA_BITS, &alphaBits);
  glBindTexture(GL_TEXTURE_2D, texture);
  // This storage can never change its size, which is why Get builds a new image instead of
  // resizing.
  glTexStorage2D(GL_TEXTURE_2D, 1, alphaBits > 0 ? GL_RGBA8 : GL_RGB8, width, height);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
  for (const GLenum border : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, border, GL_CLAMP_TO_EDGE);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

const Painter::ScreenImage& Painter::Get(Image image) {
  // A window of 1920 by 1080 gives steps of 480 by 270; one 3 pixels high would give 0, hence the
  // least of 1.
  const int share = image == Image::Screen ? 1 : 4;
  const int width = std::max(Screen::Width() / share, 1), height = std::max(Screen::Height() / share, 1);
  std::optional<ScreenImage>& found = _images[static_cast<std::size_t>(image)];
  // Replacing destroys the old texture, so a reference from Get lasts only until a call that finds
  // another size.
  if (!found || found->width != width || found->height != height) found.emplace(width, height);
  return *found;
}

void Painter::Draw(const Material& material, Image from, Image to) {
  const Shader* shader = material.GetShader();
  if (!shader) return;
  const ScreenImage& seen = Get(from);
  // Copies from the framebuffer in use, so this must come before the target is bound.
  if (from == Image::Screen) {
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, seen.texture);
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, seen.width, seen.height);
  }
  const ScreenImage& target = Get(to);
  glBindFramebuffer(GL_FRAMEBUFFER, to == Image::Screen ? 0 : GLuint(target.frame));
  glViewport(0, 0, target.width, target.height);
  if (to != Image::Screen) {
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  }

  SetView({});
  DrawList list;
  list.Begin({}, {}, true);
  list.Add(WholeScreen(), material, {});
  const std::vector<const DrawList::Batch*> batches = list.Batches();
  SendInstances(batches);
  Use(*batches.at(0), {});
  // Use binds the material's own textures, so the image goes to the unit of "_Image" only after
  // it.
  const auto unit = std::ranges::find(shader->textures, "_Image") - shader->textures.begin();
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, seen.texture);
  DrawMesh(*batches[0]);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}
