/*
 * Looks up each OpenGL function by name through SDL and gives up at the first missing one, so a
 * graphics context must already be current.
 */
#include "engine/draw/gpu/Gl.h"

#include <SDL_video.h>

#include <string_view>

Gl gl;

bool Gl::Load() {
#define GL_LOAD(name)                                                         \
  name = reinterpret_cast<decltype(name)>(SDL_GL_GetProcAddress("gl" #name)); \
  if (!name) return false;
  GL_FUNCTIONS(GL_LOAD)
#undef GL_LOAD

  const auto* const version = reinterpret_cast<const char*>(GetString(GL_VERSION));
  hasSmallerCopies = version && !std::string_view(version).starts_with("OpenGL ES 2");
  return version != nullptr;
}
