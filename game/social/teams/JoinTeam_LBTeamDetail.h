#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/TeamDetail.h"

class Button;
class Image;
class Text;

// A team's row in the search results and in the list of all teams.
class JoinTeam_LBTeamDetail final : public Component {
 public:
  struct TeamBlock {
    static void Describe(Description<TeamBlock>& type);
    Ref<Image> Team_badge;
    Ref<Text> Team_name;
    Ref<Text> Team_Desc;
  };
  struct RightBlock {
    static void Describe(Description<RightBlock>& type);
    Ref<Text> Members;
    Ref<Text> MembersTagText;
    Ref<Button> JoinBtn;
  };

  static void Describe(Description<JoinTeam_LBTeamDetail>& type);

  void SetData(const TeamPtr& teamdetail, int rowIndex);
  void JoinClick();

  TeamPtr teamDetail;
  int index = 0;

 private:
  TeamBlock teamblock;
  RightBlock rightBlock;
  Ref<GameObject> privateMark;
};
