#pragma once

#include "framework/OneShotOperation.h"

#include <string>

class ILogService {
  public:
    virtual ~ILogService() = default;
    virtual void Log(const std::string& message) = 0;
};

class DebugLogService : public ILogService {
  public:
    void Log(const std::string& message) override;
};

class LogOperation : public Operation<std::string> {
  public:
    explicit LogOperation(ILogService& log) : log_(log) {}

  protected:
    void OnExecute(std::string message) override { log_.Log(message); }

  private:
    ILogService& log_;
};
