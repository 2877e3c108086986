/*
 * Derives the server addresses from `Http::Server()`, which is asked on each call.
 */
#include "backend/URLs.h"

#include "engine/http/Http.h"

std::string URLs::pathToServer() { return Http::Server(); }
std::string URLs::zavServer() { return Http::Server() + "ravlo/action.php"; }
std::string URLs::assetBundleServer() { return Http::Server(); }
