#pragma once

#include "engine/time/Timers.h"
#include "framework/binding/ReactiveBindings.h"

#include <chrono>

// As the player's language writes them. A text that cannot be read back is the type's default: 0, or the first of
// January of the year 1.
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;

struct FloatDoubleConverter : IValueConverter<float, double> {
    float Convert(const double& value) const override { return float(value); }
    double ConvertBack(const float& value) const override { return value; }
};
struct IntStringConverter : IValueConverter<std::string, int> {
    std::string Convert(const int& value) const override;
    int ConvertBack(const std::string& text) const override;
};
struct FloatStringConverter : IValueConverter<std::string, float> {
    std::string Convert(const float& value) const override;
    float ConvertBack(const std::string& text) const override;
};
struct DoubleStringConverter : IValueConverter<std::string, double> {
    std::string Convert(const double& value) const override;
    double ConvertBack(const std::string& text) const override;
};
struct DateTimeStringConverter : IValueConverter<std::string, DateTime> {
    explicit DateTimeStringConverter(std::string format) : Format(std::move(format)) {}
    std::string Format; // as `formatDate` takes it; empty: date and time as the language writes them
    std::string Convert(const DateTime& value) const override;
    DateTime ConvertBack(const std::string& text) const override;
};
struct TimeSpanStringConverter : IValueConverter<std::string, TimeSpan> { // [-][d.]hh:mm:ss[.fffffff]
    std::string Convert(const TimeSpan& value) const override;
    TimeSpan ConvertBack(const std::string& text) const override;
};

// What writes the values of a property.
inline auto ConverterFor(const Property<int>&) { return std::make_shared<IntStringConverter>(); }
inline auto ConverterFor(const Property<float>&) { return std::make_shared<FloatStringConverter>(); }
inline auto ConverterFor(const Property<double>&) { return std::make_shared<DoubleStringConverter>(); }
inline auto ConverterFor(const Property<TimeSpan>&) { return std::make_shared<TimeSpanStringConverter>(); }
