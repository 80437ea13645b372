#pragma once

#include "engine/objects/Component.h"

// Creates objects for the team features from templates, unless these objects exist already. The game sets none of the
// templates, because `ProjectInstaller` creates the APIHandler.
class APIGenerator final : public Component {
 public:
  static inline Ref<APIGenerator> THIS;

  static void Describe(Description<APIGenerator>& type);

  void GenerateObjects();
  void GenerateMultiLanguage() const { GenerateOnce(MultiLanguageTemplate); }
  void GenerateAPIHandler() const { GenerateOnce(APIHandlerTemplate); }
  void GenerateFaceBookLoginScript() const { GenerateOnce(FacebookLoginScriptTemplate); }
  void GenerateSaveUserDataScript() const { GenerateOnce(SaveUserDataScriptTemplate); }

  void OnCreated() override { THIS = this; }
  void OnStart() override;

 private:
  static void GenerateOnce(const std::string& path);

  // The paths of the templates. Nothing is created for an empty one.
  std::string APIHandlerTemplate;
  std::string FacebookLoginScriptTemplate;
  std::string SaveUserDataScriptTemplate;
  std::string MultiLanguageTemplate;
  // For developers: each start deletes the stored ids of the signed-in player and their team.
  bool isDeleteCurrentUserData = false;
};
