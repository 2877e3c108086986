#pragma once

#include <string>
#include <vector>

#include "progression/gacha/GotchaChest.h"
#include "support/TourPlayer.h"

class MarketPanel;

/// For TourStart::stored: level 12, and money for the cheaper half of the shop.
void StoreShopper(const std::string& name);

// The columns of the open shop
MarketPanel& ShopCategories();
MarketPanel& ShopFolders();
MarketPanel& ShopTiles();
OnScreen ShopButton(const std::string& id, MarketPanel& (*panel)());
std::vector<std::string> IdsOn(const Player& player, MarketPanel& (*panel)());

void OpenShopFolder(Player player, const char* category, const char* folder);
/// Taps its tile, unless it is chosen.
void ChooseProduct(Player player, const std::string& id);
std::string ChosenProduct(const Player& player);

extern const OnScreen closeBank;
extern const OnScreen openWoodenChest;
/// How much of a prize the player has, in the game whose thread asks.
int StockOf(const GotchaReward& reward);
