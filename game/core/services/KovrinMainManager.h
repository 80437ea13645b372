#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Strings.h"
#include "game/core/services/I_Service.h"

// Holds the player's test group. It is ready one frame after its start.
class KovrinMainManager final : public Component, public I_Service {
 public:
  static constexpr char TEST_GROUP_A[] = "A";
  static constexpr char TEST_GROUP_B[] = "B";
  static constexpr char TEST_GROUP_C[] = "C";
  static constexpr char TEST_GROUP_D[] = "D";

  void OnStart() override;
  bool IsReady() const override { return _isReady; }

  std::string getSettings(std::string_view key, std::string_view defaultValue = {}) const;
  const std::string& getTestGroup();

  bool BrandNewUser() const { return brandNewUser; }
  void SetBrandNewUser(bool value) { brandNewUser = value; }
  bool OfflineReady() const { return offlineReady; }
  void SetOfflineReady(bool value) { offlineReady = value; }

 private:
  Routine GetReady();

  bool brandNewUser = false;
  bool offlineReady = false;
  bool _isReady = false;
  std::string testGroup;
  StringMap<std::string> _settings;
};

namespace KovrinStoreHelper {

// Does nothing, because it has no address to open. Use Links::OpenGameStore instead.
void OpenStoreLink(KovrinMainManager& mainManager);

}  // namespace KovrinStoreHelper
