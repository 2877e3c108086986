#pragma once

#include <string>
#include <string_view>

/// The keys of stores, signatures and outside services. They are settings and stand in no code: lines of a file, each a
/// name and bytes in Base64. A release brings its own file. Where a key is missing, one is made up and kept there, so
/// that development needs no set-up. Never log a key.
class Secrets {
 public:
  /// Where this client reads them; without a file they live in memory only. Several games may share one.
  static void Open(const std::string& file);
  /// Random bytes of that size the first time, and the same ever after. Throws where the file holds no usable key.
  static std::string Get(const std::string& name, int size);
  /// The file of the keys that the game shares with its services, so that these can be given away without the others.
  /// Those of services that run elsewhere cannot be made up.
  enum class Missing : bool { IsMadeUp, Throws };
  static void OpenShared(const std::string& file, Missing missing = Missing::IsMadeUp);
  /// The same as Get, from the shared file where there is one.
  static std::string GetShared(const std::string& name, int size);
  /// From a file of its own beside the shared one, so that it is not given away with that.
  static std::string GetApart(const std::string& name, int size);
  /// Only for this client and this run.
  static void Set(const std::string& name, std::string bytes);
};
