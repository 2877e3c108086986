#pragma once

#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/text/Text.h"

/// The program behind ./serve, which stands beside this one.
class ServeProgram {
 public:
  ServeProgram() {
    const auto path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "serve";
    _output = popen(("exec " + path.string() + " 127.0.0.1:0 & echo $!; wait").c_str(), "r");
    char line[200] = "";
    _process = ReadInt(std::fgets(line, sizeof line, _output)).value();  // never 0, which would end this program too
    const std::string says = std::fgets(line, sizeof line, _output);
    port = static_cast<uint16_t>(std::atoi(says.substr(says.rfind(':') + 1).c_str()));
  }
  ~ServeProgram() {
    kill(_process, SIGTERM);
    pclose(_output);
  }

  double CpuSeconds() const {
    std::ifstream file("/proc/" + std::to_string(_process) + "/stat");
    std::string word;
    long ticks = 0;
    for (int i = 1; i <= 15 && file >> word; ++i)
      if (i >= 14) ticks += std::stol(word);
    return static_cast<double>(ticks) / static_cast<double>(sysconf(_SC_CLK_TCK));
  }
  double Kilobytes() const {
    std::ifstream file("/proc/" + std::to_string(_process) + "/statm");
    long total = 0, resident = 0;
    file >> total >> resident;
    return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / 1024;
  }

  uint16_t port = 0;

 private:
  FILE* _output;
  int _process;
};
