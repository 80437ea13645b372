/*
 * Looks up an address by its index in a content file and has the system open it, or reports a
 * fault if there is none.
 */
#include "game/core/app/OtherGameLinks.h"

#include "engine/device/System.h"
#include "engine/files/Assets.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

REGISTER(OtherGameLinks);

namespace {

using Addresses = std::vector<std::string>;
constexpr char kFile[] = "settings/other-games";

}  // namespace

CHECK_CONTENT(kFile, Addresses);

void OtherGameLinks::Describe(Description<OtherGameLinks>& type) { type.Call("OpenGame", &OtherGameLinks::OpenGame); }

void OtherGameLinks::OpenGame(int index) {
  const auto addresses = Assets::Load<Addresses>(kFile);
  // The cast turns -1 into a huge number, so one comparison rejects negative indexes too. With
  // three addresses, 0 to 2 pass.
  if (!addresses || size_t(index) >= addresses->size()) return Fault::Report(Concat(kFile, " lacks game ", index));
  System::Current().OpenAddress((*addresses)[index]);
}
