#pragma once

#include "engine/ui/Controls.h"
#include "framework/binding/Bindable.h"
#include "framework/binding/ValueConverters.h"

namespace slider_access {
template <auto end> void setEnd(Slider& slider, float value) {
    slider.*end = value;
    slider.setValue(slider.value()); // which may lie outside now, or elsewhere on the track
}
}

struct SliderBindings {
    static constexpr Bindable<&Slider::value, &Slider::setValue> BindValue{};
    static constexpr Bindable<&Slider::max, &slider_access::setEnd<&Slider::max>> BindMaxValue{};
    static constexpr Bindable<&Slider::min, &slider_access::setEnd<&Slider::min>> BindMinValue{};
    static constexpr Bindable<&Slider::normalized, &Slider::setNormalized> BindNormalizedValue{};
};

namespace scrollbar_access {
inline void setSteps(Scrollbar& scrollbar, int steps) {
    scrollbar.steps = steps;
    scrollbar.setValue(scrollbar.value()); // which may lie between two steps now
}
}

struct ScrollbarBindings {
    static constexpr Bindable<&Scrollbar::size> BindSize{};
    static constexpr Bindable<&Scrollbar::value, &Scrollbar::setValue> BindValue{};
    static constexpr Bindable<&Scrollbar::steps, &scrollbar_access::setSteps> BindNumberOfSteps{};
};

struct ScrollRectBindings {
    static constexpr Bindable<&ScrollArea::decelerationRate> BindDecelerationRate{};
    static constexpr Bindable<&ScrollArea::elasticity> BindElasticity{};
    static constexpr Bindable<&ScrollArea::horizontal> BindHorizontal{};
    static constexpr Bindable<&ScrollArea::vertical> BindVertical{};
};

struct ToggleBindings {
    static constexpr Bindable<&Toggle::isOn, &Toggle::setOn> BindIsOn{};
};

struct ImageBindings { // to the image only
    static Binding BindFillAmount(Image& image, Property<float>& source, const BindingFilters<float>& filters = {}) {
        return kFill(image, source, BindingMode::OneWay, filters);
    }
    template <std::invocable SourceGetter>
    static Binding BindFillAmount(Image& image, SourceGetter sourceGetter, const BindingFilters<float>& filters = {}) {
        return kFill(image, std::move(sourceGetter), {}, BindingMode::OneWay, filters);
    }
    static Binding BindFillAmount(Image& image, Property<double>& source, const BindingFilters<float>& filters = {}) {
        return kFill.Converted(image, source, std::make_shared<FloatDoubleConverter>(), BindingMode::OneWay, filters);
    }

  private:
    static constexpr Bindable<&Image::fillAmount> kFill{};
};
