#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class BaseCharacterAction;
class MyQuestManager;
class Signals;

// Switches a character's objects by the quests that are done, and remembers that under keys of the character.
class CharacterComponentActions final : public Component {
 public:
  struct CharacterActivityObjects {
    static void Describe(Description<CharacterActivityObjects>& type);

    std::string ObjectName;
    std::vector<Ref<BaseCharacterAction>> ObjectActionsToPerform;
  };

  // The quest that switches an object on, and the one that switches it off again.
  struct CharacterPerformCancelActionData {
    static void Describe(Description<CharacterPerformCancelActionData>& type);

    std::string ObjectName;
    int ActionPerformCharacterTaskNo = 0;
    int ActionCancelCharacterTaskNo = 0;
  };

  static void Describe(Description<CharacterComponentActions>& type);

  // Once in the component's life.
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
