/*
 * Keeps the coin label equal to the stored balance. One event reports coins used in the level, the
 * other reports changes of the wallet. Both lead to ShowCoin, which reads the balance anew instead
 * of using the event's number.
 */
#include "game/minigames/tray/screen/CoinGroup.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/wallet/DataStoreManager.h"

REGISTER(CoinGroup);

void CoinGroup::Describe(Description<CoinGroup>& type) { type.Field("txtCoin", &CoinGroup::txtCoin); }

void CoinGroup::OnStart() {
  GameDelegates::onCoinsUsedInGame.Add(this, [this](int) { ShowCoin(); });
  // Listen to the wallet too. Win rewards and purchases change it without raising onCoinsUsedInGame.
  DataStoreManager::ScoreTypeAmountChange.Add(this, [this](const DataAmountChangeArgs<ScoreTypeEnum>& change) {
    if (change.ItemType == ScoreTypeEnum::Coin) ShowCoin();
  });
  ShowCoin();
}

void CoinGroup::ShowCoin() {
  // A punch that is cut off can leave the label at a size in between. Without the kill and the
  // reset to 1, quick changes in a row could leave it too big or too small.
  Tween::KillAll(txtCoin->Object());
  txtCoin->SetText(KovrinExtensionsMethods::ToFormat(MyDB::GetIntData(DBKeys::CoinStorage)));
  txtCoin->Object().SetLocalScale(1);
  Tween::PunchScale(txtCoin->Object(), 0.3f, 0.2f, 10, 2).SetEase(Ease::InOutBack).SetLoops(3);
}
