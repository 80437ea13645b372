#pragma once

#include <string>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Component.h"
#include "game/board/core/data/CandyLevelData.h"

// Links the test accounts of DevSettings, and lists or deletes unique ids; in the development build only.
class TempTestFirebase final : public Component {
 public:
  static void Describe(Description<TempTestFirebase>& type);

  void OnGmailClick();
  void OnGmail2Click();
  void OnFacebookClick();
  void PrintAllLoggedInIds();
  void SetIDToDelete(const std::string& typed);
  void DeleteID();

  int IDToDelete = 0;
};

// Stored progress documents that a developer has copied out of the database.
struct FirebaseAllUserScriptable {
  struct UserData {
    static void Describe(Description<UserData>& type);

    int UniqueUserID = 0;
    // A JSON list of objects.
    std::string AllData;
  };

  static void Describe(Description<FirebaseAllUserScriptable>& type);
  static void printGlobalData(int uniqueId, const Json::Node& documents);

  // Logs the level of each but the last.
  void DisplayData() const;

  std::vector<UserData> AllFirebaseUserData;
};

// Holds settings only.
class SwitchDataToAnotherUniqueID final : public Component {
 public:
  void TestSwitch() {}
  void ClearAndGetDataFromGivenUniqueID(const std::string& /*uniqueId*/) {}

  int Id = 0;
};

class FindMixLevel final : public Component {
 public:
  std::vector<std::shared_ptr<CandyLevelData>> alllevels;
  std::string AffectedLevel;
  std::string str;
};
