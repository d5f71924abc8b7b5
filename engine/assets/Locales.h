#pragma once

#include "engine/core/Fields.h"
#include "engine/core/GameObject.h"
#include "engine/time/Event.h"
#include "engine/time/Timers.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace engine {

struct Locale {
    std::string code, name; // "en", "English"
    std::array<std::string, 12> months{"January", "February", "March",     "April",   "May",      "June",
                                       "July",    "August",   "September", "October", "November", "December"};
    std::array<std::string, 12> shortMonths{"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                            "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    std::array<std::string, 7> days{"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
    std::array<std::string, 7> shortDays{"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    std::string am = "AM", pm = "PM";
    std::string decimalPoint = ".", thousandsMark = ",", dateAndTime = "dd/MM/yyyy HH:mm:ss";
    static constexpr auto kFields =
        fields<&Locale::code, &Locale::name, &Locale::months, &Locale::shortMonths, &Locale::days, &Locale::shortDays,
               &Locale::am, &Locale::pm, &Locale::decimalPoint, &Locale::thousandsMark, &Locale::dateAndTime>();
};

// Texts by table and entry, from text/<locale>/<table>.json.
namespace Locales {
const std::vector<Locale>& available(); // in the order of text/locales.json
int selected();
void select(int index);
Event<int>& changed();
std::string systemLanguage();                                     // two letters, from the environment
std::string text(std::string_view table, std::string_view entry); // first locale, then the entry's name, when missing
const std::string* find(std::string_view table, std::string_view entry);
void reload(); // after the content root was set; starts in the first language
}

struct LocalizedString {
    std::string table, entry;
    std::vector<std::string> args; // for {0}, {1} …
    std::string text() const;      // in the current language, looked up at every call; the entry itself without a table
    bool set() const { return !entry.empty(); }
};
template <> struct FieldCodec<LocalizedString> { // "table/entry"
    static void read(const Json& json, LocalizedString& value, FieldReader& reader);
};

// Pattern letters d dd ddd dddd M MM MMM MMMM yy yyyy H HH h hh m mm s ss tt; quoted text as it stands.
std::string formatDate(const DateTime& date, std::string_view pattern, const Locale& locale);
// As people write one: in the locale's order, with or without a time, or with the year in front.
std::optional<DateTime> parseDate(std::string_view text, const Locale& locale);

}
