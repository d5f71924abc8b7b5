#pragma once

#include "game/evening/IFmodIntParameterModel.h"

using namespace engine;

// The sound parameter is always the number less 1.
class FmodIntParameterModel : public IFmodIntParameterModel {
  public:
    FmodIntParameterModel() { writeParameter(); }
    Property<int32_t>& Value() override { return value_; }
    void Increment() override;
    void Set(int32_t value) override;

  private:
    void writeParameter() const;
    Property<int32_t> value_;
};
