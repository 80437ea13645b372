/*
 * Looks for two things that can keep objects from being drawn together: blending by multiplication
 * and skeleton meshes with many points. OnEnabled goes through the drawables and passes the
 * skeletons it finds to Check, which needs no scene and just returns lines.
 */
#include "game/devtools/maptools/MapAuthoringAids.h"

#include "engine/draw/Skeleton.h"
#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"

REGISTER(MansionBatchBreakReasonChecker);

std::vector<std::string> MansionBatchBreakReasonChecker::Check(const Skeleton& skeleton) {
  std::vector<std::string> lines;
  for (const Skeleton::Skin& skin : skeleton.skins) {
    for (const auto& slot : skin.attachments) {
      for (const auto& [name, mesh] : slot) {
        // A slot may hold an empty mesh pointer, which is skipped. A mesh with exactly 900 points
        // passes, one with 901 is listed.
        if (!mesh || mesh->points.size() <= kMaxVertices) continue;
        lines.push_back(Concat("Object ", name, " has too many vertices (", mesh->points.size(),
                               "), which may cause batch breaks."));
      }
    }
  }
  return lines;
}

void MansionBatchBreakReasonChecker::OnEnabled() {
  for (const Drawable* const drawn : Scenes::FindAll<Drawable>()) {
    // All objects use the same shader. Only objects that multiply their colours can't be drawn together with others.
    if (drawn->GetBlend() == BlendMode::Multiply) {
      Log::Info("Object ", drawn->Object().Name(), " is using shader multiply which may not support batching.");
    }
    // The cast gives null for drawables that aren't skeleton views. Views that share a skeleton
    // repeat its lines, since nothing remembers which skeletons were checked.
    const auto* const view = dynamic_cast<const SkeletonView*>(drawn);
    if (!view || !view->GetSkeleton()) continue;
    for (const std::string& line : Check(*view->GetSkeleton())) Log::Info(line);
  }
}
