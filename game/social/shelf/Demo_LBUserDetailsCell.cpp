#include "game/social/shelf/Demo_LBUserDetailsCell.h"

#include "engine/ui/Text.h"
#include "game/social/teams/TeamViews.h"

REGISTER(Demo_LBUserDetailsCell);

void Demo_LBUserDetailsCell::Describe(Description<Demo_LBUserDetailsCell>& type) {
  type.Field("nameLabel", &Demo_LBUserDetailsCell::nameLabel)
      .Field("genderLabel", &Demo_LBUserDetailsCell::genderLabel)
      .Field("idLabel", &Demo_LBUserDetailsCell::idLabel);
}

void Demo_LBUserDetailsCell::ConfigureCell(const ContactInfo& contact, int cellIndex) {
  _cellIndex = cellIndex;
  TeamViews::ShowText(nameLabel, contact.Name);
  TeamViews::ShowText(genderLabel, contact.Gender);
  TeamViews::ShowText(idLabel, contact.id);
}
