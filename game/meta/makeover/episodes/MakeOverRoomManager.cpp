#include "game/meta/makeover/episodes/MakeOverRoomManager.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"

REGISTER(MakeOverRoomManager);

void MakeOverRoomManager::Describe(Description<MakeOverRoomManager>& type) {
  type.Field("DustyPart", &MakeOverRoomManager::DustyPart)
      .Field("Mask", &MakeOverRoomManager::Mask)
      .Field("Area_Tasks", &MakeOverRoomManager::Area_Tasks)
      .Field("FinalPos", &MakeOverRoomManager::FinalPos);
}

void MakeOverRoomManager::OnCreated() {
  if (Mask) mypos = Mask->Object().Position();
  ResetRoom();
}

void MakeOverRoomManager::SetDusty() { ShowDust(true); }

void MakeOverRoomManager::MoveMasks() {
  if (!Mask || !FinalPos) return ResetRoom();
  wipe.Kill();
  wipe = Tween::Move(Mask, FinalPos->Position(), kWipeSeconds).OnComplete(this, &MakeOverRoomManager::ResetRoom);
}

void MakeOverRoomManager::ResetRoom() {
  wipe.Kill();
  ShowDust(false);
  if (Mask) Mask->Object().SetPosition(mypos);
}

void MakeOverRoomManager::ShowDust(bool shown) {
  if (DustyPart) DustyPart->Object().SetActive(shown);
  if (Mask) Mask->Object().SetActive(shown);
}
