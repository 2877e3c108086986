#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <fstream>

#include "engine/network/ServiceAddress.h"

/// The services as a program of their own. Only for the files that know where the programs lie.
class Serve {
 public:
  explicit Serve(const std::string& arguments)
      : _program(popen(("exec " SERVE " " + arguments + " & echo $!; wait $!").c_str(), "r")) {
    char line[200] = "";
    _process = ReadInt(std::fgets(line, sizeof line, _program)).value();
    const std::string says = std::fgets(line, sizeof line, _program) ? line : "";
    const std::optional<int> port = ReadInt(says.substr(says.rfind(':') + 1));
    EXPECT_TRUE(port) << says;
    address.port = static_cast<uint16_t>(port.value_or(0));
  }
  ~Serve() {
    if (_program) End(SIGTERM);
  }
  /// Gives its exit code.
  int End(int signal) {
    kill(_process, signal);
    return pclose(std::exchange(_program, nullptr));
  }

  /// Its own, without the files that it serves.
  double Megabytes() const {
    std::ifstream file(Join("/proc/", _process, "/statm"));
    double total = 0, resident = 0, ofFiles = 0;
    file >> total >> resident >> ofFiles;
    return (resident - ofFiles) * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1024 * 1024);
  }

  ServiceAddress address;

 private:
  FILE* _program;
  int _process;
};
