#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Product;
struct Reward;

/// One rental. While it lasts, the catalogue holds a copy of the product that counts as owned.
class RentedProductInfo : public Object {
 public:
  explicit RentedProductInfo(std::string id) : originalProductId(std::move(id)) {}

  const std::string originalProductId;

  Ref<Product> originalProduct() const;
  std::string rentedProductId() const;
  Ref<Product> rentedProduct() const { return _rentedProduct; }
  /// By the server's clock.
  int rentEndTime() const;
  /// Seconds left.
  int currentRentTime() const;
  void SetCurrentRentTime(int seconds);

  void CreateRentedProduct(const Product& original);
  void DestroyRentedProduct();

 private:
  Ref<Product> _rentedProduct;
};

/// Lends products for a while, by the server's clock. No rental ends during a match.
class RentProductManager : public Component {
 public:
  using Rentals = std::vector<std::shared_ptr<RentedProductInfo>>;

  static thread_local Ref<RentProductManager> instance;
  /// The stored rentals are back in the catalogue.
  static thread_local bool initialized;
  /// Their copies are still there.
  static thread_local Event<const Rentals&> onEndRent;
  /// The products of those that ended, until a window has told of them.
  static thread_local std::vector<std::string> untold;

  Rentals rentedProductsInfo;       // in the order they began
  std::vector<Reward> rewardsTest;  // for developers

  RentProductManager();
  ~RentProductManager() override;
  void Wake() override;
  void Start() override;
  void OnSceneLoaded(const std::string& activeScene) override;

  void EndRent(Rentals rentals);
  void EndRentAllProducts() { EndRent(rentedProductsInfo); }
  /// Ends those whose time is up.
  void UpdateProducts();
  void TestRewards();

 private:
  Routine Init();
  void InitRentedProductInfoContainer();
  void OnProductRent(Product& product, int rentTimeSeconds);
  void OnEndProductRent(Product& product);
  void OnEnterLobby();
  void OnExitLobby() { _check.Stop(); }
  Routine CheckExpiry();
  void Save() const;

  RoutineHandle _check;
  std::vector<std::string> _ended;  // and when; if a clock was ahead, they go on at the next start
};
