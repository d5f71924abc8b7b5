/*
 * Writes each value the parameter streams, and each notice, over what its label showed before.
 */
#include "game/inn/ParameterDisplay.h"

#include "game/evening/IFmodIntParameterModel.h"

void ParameterDisplayPresenter::Initialize() {
    Subscriptions +=
        parameter_.Value().stream().subscribe([this](int32_t value) { View->SetValueText(std::to_string(value)); });
    Subscriptions += notices_.AddListener([this](const std::string& text) { View->SetMessageText(text); });
}
