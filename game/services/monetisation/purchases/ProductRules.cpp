// Content checks for everything that is sold for money: prices, contents and store buttons must name the same products.

#include "engine/app/ContentCheck.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Strings.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/shell/localisation/TermStore.h"

namespace {

constexpr char kPrices[] = "settings/store.json";
constexpr char kGoods[] = "collections/Products.json";

// Products of these families list their contents in Products.json. What the others contain is set by their event or
// offer.
constexpr ProductFamily kFilled[] = {ProductFamily::Plain,  ProductFamily::CoinPack, ProductFamily::OfferPack,
                                     ProductFamily::Bundle, ProductFamily::Welcome,  ProductFamily::Starter};

std::vector<std::string> ProductsIn(const Json::Node& file) {
  std::vector<std::string> ids;
  for (const Json::Node& product : file["products"]) ids.push_back(product["id"].Text());
  return ids;
}

void ExpectProduct(const Json::Node& product, const Json::Node& other, std::string_view what, Reading& faults) {
  const std::string& id = product["id"].Text();
  if (std::ranges::count(ProductsIn(other), id) > 0) return;
  faults.Complain(product, Concat("\"", id, "\" has no line in content/", what));
}

// Complains if a product has no picture, or if the picture does not exist. The desktop's store shows it when the player
// pays. The general check of pictures does not find this one, because the store's file only holds its name as a text.
void ExpectPicture(const Json::Node& ware, Reading& faults) {
  const std::string& picture = ware["picture"].Text();
  if (picture.empty()) {
    return faults.Complain(ware, Concat("\"", ware["id"].Text(), "\" needs a \"picture\", such as \"shop/coins-1\""));
  }
  if (Assets::Exists<Sprite>(picture)) return;
  faults.Complain(ware["picture"], NoSuchName(picture, Assets::Paths<Sprite>(), "shop/"));
}

const ContentRule kProductsArePricedAndFilled([](Reading& faults) {
  const Json::Node prices = ContentFiles::ReadJson(kPrices);
  const Json::Node goods = ContentFiles::ReadJson(kGoods);
  for (const Json::Node& ware : prices["products"]) {
    ExpectProduct(ware, goods, Concat(kGoods, ", where it says what the buyer gets"), faults);
    if (ware["price"].Float() <= 0) {
      faults.Complain(ware, Concat("\"", ware["id"].Text(), "\" needs a price, such as \"price\": 4.99"));
    }
    ExpectPicture(ware, faults);
  }
  for (const Json::Node& product : goods["products"]) {
    ExpectProduct(product, prices, Concat(kPrices, ", where it has its price"), faults);
    if (product.Has("title")) TermStore::Get().CheckTerm(product["title"], faults);
    const auto family = ParseEnum<ProductFamily>(product.Text("family", "Plain"));
    if (!family || std::ranges::count(kFilled, *family) == 0 || product["m_packData"].Size() > 0) continue;
    faults.Complain(product, Concat("\"", product["id"].Text(), "\" gives nothing; list its goods in \"m_packData\""));
  }
});

// Returns the id of the product that a button sells. For a button that its template repeats, returns the first id, for
// example "coins.1" for "coins.{i+1}".
std::string ProductOf(const Json::Node& button) {
  return Strings::Replace(Strings::Replace(button["product"].Text(), "{i+1}", "1"), "{i}", "0");
}

void CheckButtons(const Json::Node& node, const std::vector<std::string>& known, Reading& faults) {
  const std::string id = ProductOf(node);
  if (!id.empty() && !id.starts_with('#') && std::ranges::count(known, id) == 0) {
    faults.Complain(node["product"], Concat("the store sells no \"", id, "\"", Strings::Suggestion(id, known)));
  }
  for (const Json::Node& child : node) CheckButtons(child, known, faults);
}

const ContentRule kButtonsSellWhatThereIs([](const Json::Node& file, Reading& faults) {
  if (file.File().find("/templates/") == std::string_view::npos) return;
  CheckButtons(file, ProductsIn(ContentFiles::ReadJson(kPrices)), faults);
});

}  // namespace
