#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/services/accounts/records/LBUserDetail.h"

class Image;
class Text;
class ThemeChanger;

// Shows what only the passes' ranking has in a row: the slogan, some marks, and how long the player took for all steps.
// RankingRow on the same object shows the rest.
class CookPass_LbUserDetails final : public Component {
 public:
  static void Describe(Description<CookPass_LbUserDetails>& type);
  static std::string GetPassedTime(DateTime startDate, DateTime endDate);

  void SetData(const UserPtr& user, int index);

 private:
  void SetGender(std::string_view gender);
  void SetSlogon(std::string_view slogan);
  void SetCookPassTime();
  void OnClick();

  Ref<Text> Slogan;
  Ref<GameObject> TeamBlock;
  Ref<Image> Team_icon;
  Ref<GameObject> VipTag;
  Ref<Text> CookPassTime;
  Ref<ThemeChanger> GenderObj;
  UserPtr userDetail;
};
