#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class BaseCharacterAction;
class MyQuestManager;
class Signals;

// Changes a character's objects when certain quests are done. Stores which objects are changed, under keys that begin
// with the character's name.
class CharacterComponentActions final : public Component {
 public:
  struct CharacterActivityObjects {
    static void Describe(Description<CharacterActivityObjects>& type);

    std::string ObjectName;
    std::vector<Ref<BaseCharacterAction>> ObjectActionsToPerform;
  };

  // After the first quest an object's actions are performed, and after the second one they are reverted.
  struct CharacterPerformCancelActionData {
    static void Describe(Description<CharacterPerformCancelActionData>& type);

    std::string ObjectName;
    int ActionPerformCharacterTaskNo = 0;
    int ActionCancelCharacterTaskNo = 0;
  };

  static void Describe(Description<CharacterComponentActions>& type);

  // Updates the stored keys. Only the first call does something.
  void CheckCharaterPerformOrCancelAction();
  void PerFormActionToAllObjects();

  void OnCreated() override;

 private:
  std::string KeyOf(const std::string& objectName) const;

  std::vector<CharacterActivityObjects> MyActivityObjects;
  std::vector<CharacterPerformCancelActionData> characterPerformCancelDatas;
  bool checkOnceOnly = false;
  Ref<Signals> _signalBus;
  Ref<MyQuestManager> _questManager;
};
