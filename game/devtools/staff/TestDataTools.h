#pragma once

#include <string>
#include <vector>

#include "engine/json/Node.h"
#include "engine/objects/Component.h"
#include "game/board/core/data/CandyLevelData.h"

// Links the test accounts from DevSettings, lists the accounts that are linked on this device, and deletes unique ids.
// Works only in the development build.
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

// The stored progress of players, which a developer has copied out of the database.
struct FirebaseAllUserScriptable {
  struct UserData {
    static void Describe(Description<UserData>& type);

    int UniqueUserID = 0;
    // The player's documents, as a JSON list of objects.
    std::string AllData;
  };

  static void Describe(Description<FirebaseAllUserScriptable>& type);
  static void printGlobalData(int uniqueId, const Json::Node& documents);

  // Writes the players' levels to the log, except for the last player in the list.
  void DisplayData() const;

  std::vector<UserData> AllFirebaseUserData;
};

// Only holds an id. Its functions do nothing.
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
