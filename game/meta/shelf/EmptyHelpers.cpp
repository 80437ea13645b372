/*
 * Registers the empty components and binds the two calls of ShaderLoader, so that content can
 * refer to them without any effect.
 */
#include "game/meta/shelf/EmptyHelpers.h"

REGISTER(RuntimeCutscenePlayerHelper);
REGISTER(AssetBundleShaderHelper);
REGISTER(ShaderLoader);

void ShaderLoader::Describe(Description<ShaderLoader>& type) {
  type.Call("AppyParticlesToAll", &ShaderLoader::AppyParticlesToAll)
      .Call("StartShowingParticleSystem", &ShaderLoader::StartShowingParticleSystem);
}
