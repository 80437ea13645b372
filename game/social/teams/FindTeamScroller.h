#pragma once

#include "engine/draw/Sprite.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"
#include "game/social/teams/TeamRows.h"

class Image;
class InputField;

// The team search: suggestions at first, then what a piece of a name or an id finds, here or in the cloud.
class FindTeamScroller final : public TeamRows {
 public:
  // The one that was shown last.
  static inline Ref<FindTeamScroller> THIS;

  static void Describe(Description<FindTeamScroller>& type);
  // True when searching is not possible.
  static bool CheckConditions();
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  void OnActive(bool isInnerCall);
  void SearchClick();
  // Ends a search that still waits for the cloud.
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
