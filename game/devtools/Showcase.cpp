#include "game/devtools/Showcase.h"

#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/List.h"
#include "engine/ui/Text.h"

REGISTER(Showcase);

namespace {

struct Player {
  const char* name;
  const char* face;
};

constexpr Player kPlayers[] = {{"Poppy", "icon/fox"}, {"Basil", "icon/panda"},  {"Clementine", "icon/unicorn"},
                               {"Hazel", "icon/owl"}, {"Pip", "icon/cat-face"}, {"Juniper", "icon/koala"},
                               {"Otto", "icon/bear"}};
constexpr int kRows = 100;
constexpr int kMedals = 3;
constexpr int kOwnRow = 3;
constexpr int kStarsPerPlace = 9;

void FillRow(GameObject& row, int index) {
  const Player& player = kPlayers[index % std::size(kPlayers)];
  const bool hasMedal = index < kMedals;
  row.Get<Image>()->SetSprite(index == kOwnRow ? "ui/card-done" : "ui/card");
  row.Find("medal")->SetActive(hasMedal);
  if (hasMedal) row.Find("medal")->Get<Image>()->SetSprite(Concat("rank/", index + 1));
  row.Find("rank")->Get<Text>()->SetText(hasMedal ? "" : Concat(index + 1));
  row.Find("face")->Get<Image>()->SetSprite(player.face);
  row.Find("label")->Get<Text>()->SetText(player.name);
  row.Find("amount")->Get<Text>()->SetText(Concat((kRows - index) * kStarsPerPlace));
}

}  // namespace

void Showcase::Describe(Description<Showcase>& type) {
  type.Field("pages", &Showcase::pages)
      .Field("ranking", &Showcase::ranking)
      .Call("Open", &Showcase::Open)
      .Call("TurnPage", &Showcase::TurnPage);
}

void Showcase::Open(const std::string& scene) { Scenes::Load(scene); }

void Showcase::TurnPage() {
  pages->Children()[page]->SetActive(false);
  page = (page + 1) % pages->Children().size();
  pages->Children()[page]->SetActive(true);
}

void Showcase::OnStart() {
  if (ranking) ranking->SetSource({.count = [] { return kRows; }, .fill = FillRow});
}
