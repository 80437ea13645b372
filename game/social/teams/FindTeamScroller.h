#pragma once

#include "engine/draw/Sprite.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"
#include "game/social/teams/TeamRows.h"

class Image;
class InputField;

// The team search. It begins with suggestions. Then it shows the loaded teams whose name or id contains the keyword,
// and searches the database if none has exactly that name.
class FindTeamScroller final : public TeamRows {
 public:
  // The team search that was opened last.
  static inline Ref<FindTeamScroller> THIS;

  static void Describe(Description<FindTeamScroller>& type);
  // Returns true if the search can't suggest any teams, for example because the lists of teams and players are not
  // loaded.
  static bool CheckConditions();
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  void OnActive(bool isInnerCall);
  void SearchClick();
  // Searches for this keyword. Stops an earlier search that still waits for the database.
  void SearchTeam(const std::string& teamNameKeyWord);
  void OnValueChange(const std::string& value);
  void Clear();
  void SetUsers();

  void OnEnabled() override;

  std::string SearchTeamKeyWord;

 private:
  Routine Search();
  void ShowSearched(bool searched);

  Ref<InputField> inpField;
  Ref<Image> SearchImage;
  Ref<Text> SearchText;
  SpritePtr graySearch;
  SpritePtr blueSearch;
  StyleName blueTextmaterial;
  StyleName grayTextmaterial;
  Ref<GameObject> SearchIcon;
  Ref<GameObject> ClearIcon;
  Ref<GameObject> SuggestText;
  Running searching;
};
