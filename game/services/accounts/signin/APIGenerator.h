#pragma once

#include "engine/objects/Component.h"

// Makes the service objects of the team features from the templates that it is given, each once.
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

  // Paths of templates; each may be empty.
  std::string APIHandlerTemplate;
  std::string FacebookLoginScriptTemplate;
  std::string SaveUserDataScriptTemplate;
  std::string MultiLanguageTemplate;
  // For developers: every start forgets whose record and team were loaded.
  bool isDeleteCurrentUserData = false;
};
