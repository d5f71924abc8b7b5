#pragma once

#include "game/audio/IFmodIntParameterModel.h"

// The sound parameter is always the number less 1.
class FmodIntParameterModel : public IFmodIntParameterModel {
  public:
    FmodIntParameterModel() { writeParameter(); }
    engine::Property<int32_t>& Value() override { return value_; }
    void Increment() override;
    void Set(int32_t value) override;

  private:
    void writeParameter() const;
    engine::Property<int32_t> value_;
};
