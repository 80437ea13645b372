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

// The functions of OpenGL ES 2 that the engine uses. They are looked up when the renderer starts, so a run that draws
// nothing loads no graphics driver.
struct Gl {
  // Looks up the functions for the current graphics context. Returns false if one is missing.
  bool Load();

#define GL_DECLARE(name) decltype(&::gl##name) name = nullptr;
  GL_FUNCTIONS(GL_DECLARE)  // NOLINT(readability-identifier-naming): the driver's names
#undef GL_DECLARE

  // True if any texture can have a smaller copy (a mipmap). Plain OpenGL ES 2 allows that only if its sides are powers
  // of two.
  bool hasSmallerCopies = false;
};

extern Gl gl;
