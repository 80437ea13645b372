/*
 * Remembers a guest's idle animation in `myAnimation` and in the local store. Choosing and playing
 * are separate: `ChangeIdleAnimation` plays nothing, and `Loop` doesn't change `myAnimation`.
 */
#include "game/meta/makeover/characters/MakeOverSpineIdleHandler.h"

#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

REGISTER(MakeOverSpineIdleHandler);

void MakeOverSpineIdleHandler::Describe(Description<MakeOverSpineIdleHandler>& type) {
  type.Base<EpisodeInfo>()
      .Field("defaultAnimation", &MakeOverSpineIdleHandler::defaultAnimation)
      .Field("myAnimation", &MakeOverSpineIdleHandler::myAnimation);
}

std::string MakeOverSpineIdleHandler::path() const { return Concat(EpisodeInfo::path(), idlePrefix); }

void MakeOverSpineIdleHandler::LoadData() {
  myAnimation = MyDB::GetStringData(SaveKey());
  // An empty result from the store means the default. `SaveData` therefore never writes an empty
  // name.
  if (myAnimation.empty()) myAnimation = defaultAnimation;
}

void MakeOverSpineIdleHandler::SaveData() const {
  if (!myAnimation.empty()) MyDB::SETDATA(SaveKey(), myAnimation, GetTypeClass::StringType());
}

void MakeOverSpineIdleHandler::ChangeIdleAnimation(std::string_view animationName, bool IsSaveImmidiate) {
  myAnimation = animationName;
  // Without this flag, the choice is lost unless `SaveData` is called later.
  if (IsSaveImmidiate) SaveData();
}

void MakeOverSpineIdleHandler::Loop(std::string_view animation, SpineTextureChange* character) {
  if (!character) return;
  // Logs `myAnimation` as it is when the callback runs, not the `animation` passed in.
  const auto report = [this] { DebugClass::DebugNormalMessage("Idle Changed to ", myAnimation); };
  character->PlayIdleSpineAnimation(animation, {this, report});
}
