#include "game/evening/FmodIntParameterModel.h"

#include "engine/audio/Audio.h"
#include "game/config/SoundBank.h"

using namespace engine;

void FmodIntParameterModel::Increment() { Set(int32_t(uint32_t(value_.get()) + 1)); } // goes round at the end

void FmodIntParameterModel::Set(int32_t value) {
    value_.set(value);
    writeParameter();
}

void FmodIntParameterModel::writeParameter() const {
    Audio::setParam(SoundBank::instance().IntParameterName, float(value_.get()) - 1);
}
