#pragma once

/// The software driver keeps some memory of each context until the process ends: no leak of ours. What is allocated
/// while this lives is not looked for. Suppressions alone would do, but each process would start a slow symboliser for
/// them.
class DriverLeaks {
 public:
  DriverLeaks();
  ~DriverLeaks();
};
