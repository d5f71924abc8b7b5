/*
 * Turns numbers, dates and time spans into text and back. Floating-point numbers and dates follow
 * the selected language; integers and time spans are written the same in all languages. Reading
 * first trims the text or hands it to parseDate, and a failure becomes a default value instead of
 * an exception.
 */
#include "framework/binding/ValueConverters.h"

#include "engine/assets/Locales.h"
#include "engine/core/Numbers.h"

#include <charconv>
#include <cmath>

namespace {

// Asked anew at each use, so a change of language counts from the next conversion on. The selected
// index must lie within the available locales.
const Locale& locale() { return Locales::available()[size_t(Locales::selected())]; }

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view kSpace = " \t\r\n";
    // For a blank text the search gives npos; min turns that into the full size, since
    // remove_prefix must not go past the end.
    const size_t first = std::min(text.find_first_not_of(kSpace), text.size());
    text.remove_prefix(first);
    return text.substr(0, text.find_last_not_of(kSpace) + 1);
}

// "+5" becomes "5", but "+-5" stays as it is, so that it does not pass for -5.
std::string_view withoutPlus(std::string_view text) {
    return text.starts_with('+') && !text.starts_with("+-") ? text.substr(1) : text;
}

template <class T> std::string written(T value) {
    const T size = std::abs(value);
    // Outside this range the exponent form keeps the text short: 2e15 gives "2e+15". NaN fails the
    // comparisons and goes that way too. Both forms fit well within 64 characters.
    const bool plain = size == 0 || (size >= T(1e-5) && size < T(1e15));
    std::array<char, 64> digits;
    const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), value,
                                   plain ? std::chars_format::fixed : std::chars_format::scientific);
    std::string text(digits.data(), end.ptr);
    if (const size_t point = text.find('.'); point != std::string::npos) text.replace(point, 1, locale().decimalPoint);
    return text;
}

template <class T> T readNumber(std::string_view text) {
    std::string plain(withoutPlus(trimmed(text)));
    const size_t point = plain.find(locale().decimalPoint);
    std::string whole = plain.substr(0, point);
    // Done before the "." is put in, as that can be the thousands mark itself. With a decimal
    // comma, "1.234,5" splits into "1.234" and "5", and becomes "1234" and then "1234.5".
    std::erase(whole, locale().thousandsMark[0]);
    plain = point == std::string::npos ? whole : whole + "." + plain.substr(point + locale().decimalPoint.size());
    const T value = numberIn<T>(plain).value_or(T{});
    return std::isfinite(value) ? value : T{};
}

constexpr int64_t kSecond = TimeSpan::period::den;

// "04" of "02:03:04", and what is left before it.
std::optional<int64_t> takeLast(std::string_view& text, char mark, int64_t below) {
    const size_t at = text.rfind(mark);
    const auto number = numberIn<uint32_t>(text.substr(at == std::string_view::npos ? 0 : at + 1));
    // Without a mark the whole text was the number and nothing is left. The text shrinks even if
    // the number is refused.
    text = text.substr(0, at == std::string_view::npos ? 0 : at);
    return number && *number < below ? std::optional<int64_t>(*number) : std::nullopt;
}

}

std::string IntStringConverter::Convert(const int& value) const { return std::to_string(value); }
// Unlike readNumber, this takes out no thousands marks; Convert writes none.
int IntStringConverter::ConvertBack(const std::string& text) const {
    return numberIn<int>(withoutPlus(trimmed(text))).value_or(0);
}
std::string FloatStringConverter::Convert(const float& value) const { return written(value); }
float FloatStringConverter::ConvertBack(const std::string& text) const { return readNumber<float>(text); }
std::string DoubleStringConverter::Convert(const double& value) const { return written(value); }
double DoubleStringConverter::ConvertBack(const std::string& text) const { return readNumber<double>(text); }

std::string DateTimeStringConverter::Convert(const DateTime& value) const {
    return formatDate(value, Format.empty() ? locale().dateAndTime : Format, locale());
}
DateTime DateTimeStringConverter::ConvertBack(const std::string& text) const {
    return parseDate(text, locale()).value_or(DateTime{1, 1, 1});
}

std::string TimeSpanStringConverter::Convert(const TimeSpan& value) const {
    // Negated as unsigned, because the lowest int64_t has no positive counterpart.
    const auto ticks = uint64_t(value.count() < 0 ? -uint64_t(value.count()) : uint64_t(value.count()));
    const uint64_t seconds = ticks / kSecond, fraction = ticks % kSecond, days = seconds / 86400;
    std::array<char, 64> text;
    int length = std::snprintf(text.data(), text.size(), "%s%s%02d:%02d:%02d", value.count() < 0 ? "-" : "",
                               days ? (std::to_string(days) + ".").c_str() : "", int(seconds / 3600 % 24),
                               int(seconds / 60 % 60), int(seconds % 60));
    if (fraction) length += std::snprintf(text.data() + length, text.size() - size_t(length), ".%07d", int(fraction));
    return std::string(text.data(), size_t(length));
}

TimeSpan TimeSpanStringConverter::ConvertBack(const std::string& written) const {
    std::string_view text = trimmed(written);
    const bool negative = text.starts_with('-');
    if (negative) text.remove_prefix(1);
    int64_t fraction = 0;
    const size_t colon = text.rfind(':'), point = text.rfind('.');
    // A point before the last colon separates the days, as in "1.02:03"; only one after it starts
    // a fraction.
    if (colon != std::string_view::npos && point != std::string_view::npos && point > colon) {
        std::string digits(text.substr(point + 1));
        if (digits.size() > 7) return {};
        // Filled up on the right to whole ticks: ".5" becomes 5000000, half a second.
        digits.resize(7, '0');
        const auto number = numberIn<uint32_t>(digits);
        if (!number) return {};
        fraction = *number;
        text = text.substr(0, point);
    }
    const auto colons = std::ranges::count(text, ':');
    // Parts that the text leaves out stay 0; nullopt marks one that was refused.
    std::optional<int64_t> seconds = 0, minutes = 0, hours = 0, days = 0;
    if (colons > 2) return {};
    if (colons == 2) seconds = takeLast(text, ':', 60);
    if (colons > 0) {
        minutes = takeLast(text, ':', 60);
        // Takes "02" from "1.02" and leaves "1" for the days.
        hours = takeLast(text, '.', 24);
    }
    // Up to 10,675,198 days and a full day's time fit into int64_t ticks, so the sum below cannot
    // overflow. A text without colons is a number of days.
    if (!text.empty()) days = takeLast(text, '.', 10'675'199);
    if (!seconds || !minutes || !hours || !days || !text.empty()) return {};
    const int64_t ticks = (((*days * 24 + *hours) * 60 + *minutes) * 60 + *seconds) * kSecond + fraction;
    return TimeSpan(negative ? -ticks : ticks);
}
