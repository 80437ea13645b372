/*
 * Creates helper objects from template paths in two steps: GenerateMultiLanguage runs at the
 * start, and GenerateAPIHandler three seconds later. If `isDeleteCurrentUserData` is set, the
 * stored ids of the user and team are deleted in between.
 */
#include "game/services/accounts/signin/APIGenerator.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

REGISTER(APIGenerator);

namespace {

constexpr float kGenerateAfterSeconds = 3;

}  // namespace

void APIGenerator::Describe(Description<APIGenerator>& type) {
  type.Field("APIHandlerTemplate", &APIGenerator::APIHandlerTemplate)
      .Field("FacebookLoginScriptTemplate", &APIGenerator::FacebookLoginScriptTemplate)
      .Field("SaveUserDataScriptTemplate", &APIGenerator::SaveUserDataScriptTemplate)
      .Field("MultiLanguageTemplate", &APIGenerator::MultiLanguageTemplate)
      .Field("isDeleteCurrentUserData", &APIGenerator::isDeleteCurrentUserData);
}

void APIGenerator::OnStart() {
  GenerateMultiLanguage();
  Tween::After(this, kGenerateAfterSeconds, &APIGenerator::GenerateObjects);
}

void APIGenerator::GenerateObjects() {
  if (isDeleteCurrentUserData) {
    // The keys are deleted and saved before GenerateAPIHandler, so whatever it creates no longer
    // finds the old ids in SPrefs.
    SPrefs::DeleteKey(DBKeys::Login_UserID);
    SPrefs::DeleteKey("CurrentUser_TeamID");
    SPrefs::Save();
  }
  GenerateAPIHandler();
}

void APIGenerator::GenerateOnce(const std::string& path) {
  // Takes the part after the last slash: "A/B/C" gives "C". Without a slash, rfind returns npos,
  // adding 1 wraps it to 0, and the whole path is the name.
  const std::string name = path.substr(path.rfind('/') + 1);
  if (path.empty() || Scenes::Find(name)) return;
  // The new object gets exactly the name searched for above, so a second call with this path finds
  // it and creates nothing.
  if (GameObject* const object = GameObject::Spawn(path)) object->SetName(name);
}
