#pragma once

#include <GLES3/gl3.h>

// clang-format off
#define GL_FUNCTIONS(X) \
  X(AttachShader) X(BindAttribLocation) X(BindFramebuffer) X(BindTexture) X(BlendFuncSeparate) X(Clear) \
  X(ClearColor) X(CompileShader) X(CreateProgram) X(CreateShader) X(DeleteShader) X(DeleteTextures) X(Disable) \
  X(DrawElements) X(Enable) X(EnableVertexAttribArray) X(Finish) X(FramebufferTexture2D) X(GenFramebuffers) \
  X(GenTextures) X(GetProgramiv) X(GetString) X(GetUniformLocation) X(LinkProgram) X(ReadPixels) X(Scissor) \
  X(ReleaseShaderCompiler) X(ShaderSource) X(TexImage2D) X(TexParameteri) X(TexSubImage2D) X(Uniform4f) \
  X(UseProgram) X(VertexAttribPointer) X(Viewport)
// clang-format on

// The calls of OpenGL ES 2 that we use. They are looked up when the renderer starts, so a run that draws nothing
// never loads a graphics driver.
struct Gl {
  // For the current context. False when one is missing.
  bool Load();

#define GL_DECLARE(name) decltype(&::gl##name) name = nullptr;
  GL_FUNCTIONS(GL_DECLARE)  // NOLINT(readability-identifier-naming): the driver's names
#undef GL_DECLARE

  // ES 2 alone has smaller copies only of textures whose sides are powers of two.
  bool hasSmallerCopies = false;
};

extern Gl gl;
