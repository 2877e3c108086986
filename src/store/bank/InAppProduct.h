#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "store/bank/InAppInfo.h"

class Grid;
class Image;
class Label;
class Sprite;
struct PaidPack;

/// The tile of a pack of money, or of a subscription.
class InAppProduct : public Component {
 public:
  // --- Authored ---
  bool isSubscription = false;
  bool promoEnabled = false;
  float packPriceForAnalytics = 0;  // none: the price in dollars
  float scaleModifer = 2;           // so much smaller is the plain amount beside the threefold one
  Ref<Label> lbMoney, lbGiveCoins, lbTypeCash, lbAlternativePrice, nameLabel;
  Ref<Label> lbDescription;  // of a subscription
  Ref<Sprite> redLine;
  Ref<SceneObject> but, butNoActiv, promoButNoActive;  // for real money; a tile without them takes gold
  Ref<SceneObject> x3Sprite;                           // else the child of that name
  Ref<Label> x3price;                                  // else that one's child "Count"
  Ref<Image> icon;
  Ref<Grid> properisGrid;
  Ref<SceneObject> noAds, playersChoice, bestPrice;  // badges

  // --- The pack ---
  std::string idItems;  // in the device's store
  MoneyType coinsId = MoneyType::Cash;
  float dollarPrice = 0;
  std::string packNameForAnalytics;
  int alternativePriceSave = 0;  // in gold

  bool canBuy = false;
  int nomProduct = -1;      // its place among the store's products
  int kolAddMoneySave = 0;  // the money that it gives

  void Init(const InAppInfo& inAppInfo);
  /// The one that the server offers; there may be none.
  void InitSubscription();
  /// Fixes what it gives, once.
  void InitMoneyCount();
  /// Another amount from now on.
  void InitMoneyCount(int count);
  /// Shows an offer: the plain amount small, and the one that counts beside it.
  void PromoPriceUpdate(bool ignoreX3);
  /// Three times as much, while that event runs.
  void X3Update();

  /// Cannot be bought, until vklBut says otherwise.
  void reset();
  void vklBut(int placeInStore);
  PaidPack Pack() const;
  /// Of money, as it is on such a day.
  int Amount(bool isThreefold) const { return (isThreefold ? 3 : 1) * _moneyCount; }

  void Wake() override;
  void OnEnable() override;
  void Start() override;

 private:
  void ShowTexts();
  /// Only while the player may buy it.
  void ShowSubscription();
  void ShowPrice();
  void ShowPlainAmount();  // and gives it

  std::string _name;    // a term
  int _moneyCount = 0;  // without any offer
  bool _moneyCountInited = false;
  Color _defaultCountColor;
  Vector3 normalScale;
};
