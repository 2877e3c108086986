#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// What the tutorial hands out for a while. Its time passes in matches only.
class TemporalProductManager {
 public:
  struct ProductData {
    std::string key;      // the product's id
    int time = 0;         // seconds left; below 0 once it has ended
    std::string keyShop;  // what the shop offers in its place
  };

  /// Those that have ended too.
  static std::vector<ProductData> products();
  static void AddProduct(const std::string& key, int time, const std::string& keyShop);
  /// For what has ended, the lobby is asked to offer it for sale.
  static void RefreshTime(int deltaTime);
  /// Whether that text stands in the id of one of them.
  static bool IsAvailable(std::string_view keyProduct);
  static void ClearProduct() { SaveData({}); }

 private:
  static void SaveData(const std::vector<ProductData>& products);
};

struct TimingProduct {
  std::string idProd = "Secret";
  int TimerSec = 100;

  std::string KeyForSave() const { return "Timer_" + idProd; }
  void SaveTimer() const;
  void LoadTimer();
};

/// Counts the seconds of products down while the game runs.
class TemporaryProductManager : public Component {
 public:
  static constexpr int sendEventTimeLess = 21600;

  static thread_local Ref<TemporaryProductManager> instance;
  /// Every second, for each that has ended.
  static thread_local Event<const TimingProduct&> timeIsUp;
  /// Every second, for each with `sendEventTimeLess` or less left.
  static thread_local Event<const TimingProduct&> timeAlmostIsUp;

  std::vector<TimingProduct> listTimingProducts;
  bool timerIsStarted = false;

  void Wake() override { instance = this; }
  void Start() override;
  void LateUpdate() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

  /// Adds to the time of one that is there.
  void AddTimingProduct(const std::string& idProd, int timeInSec);
  void StartTimer();
  void SaveListProduct() const;
  void LoadListProduct();

 private:
  float _timer = 0;  // since the last whole second
};
