#include "game/liveops/shelf/CreatePlayerPoses.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Rect.h"

REGISTER(CreatePlayerPoses);

void CreatePlayerPoses::Describe(Description<CreatePlayerPoses>& type) {
  type.Field("profileTransforms", &CreatePlayerPoses::profileTransforms)
      .Call("MakePlayerPoses", &CreatePlayerPoses::MakePlayerPoses);
}

void CreatePlayerPoses::MakePlayerPoses() {
  const size_t count = profileTransforms.size();
  for (size_t k = 1; k <= count; ++k) {
    GameObject& pose = GameObject::Create(Concat("PlayerProfilePos_", k), &Object());
    pose.Add<Rect>();
    pose.SetPosition(profileTransforms[count - k]->Position());
  }
}
