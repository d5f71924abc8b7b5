/*
 * Finds texts in the selected language and writes and reads dates in a locale's form. The language
 * list and the text tables are read from JSON files on first use and kept until reload. A lookup
 * tries the selected language, then the first one, and finally falls back to the entry's name.
 * Dates are formatted from a pattern of letters; parsing sorts the numbers and names it finds into
 * day, month and year.
 */
#include "engine/assets/Locales.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"

#include <cstdlib>
#include <set>
#include <unordered_map>

namespace engine {

namespace {

using Table = std::unordered_map<std::string, std::string>;

struct Languages {
    std::vector<Locale> available;
    int selected = 0;
    std::unordered_map<std::string, Table> tables; // by path
    std::set<std::string> missing;                 // reported already
};
Languages& languages() {
    static Languages languages;
    return languages;
}

const Table& tableOf(const Locale& locale, std::string_view name) {
    const std::string path = "text/" + locale.code + "/" + std::string(name) + ".json";
    // The empty table is stored before the file is looked for, so a missing file is checked once
    // and not at each lookup. For code "en" and name "menu" the path is "text/en/menu.json".
    // References to a table stay valid when others are added, as unordered_map does not move its
    // elements.
    auto [entry, added] = languages().tables.try_emplace(path);
    if (!added || !Assets::exists(path)) return entry->second;
    if (const auto file = Assets::get<JsonFile>(path)) {
        FieldReader reader(path);
        for (auto& [key, value] : file->json.items()) {
            FieldReader::Place place(reader, key);
            readField(value, entry->second[key], reader);
        }
    }
    return entry->second;
}

}

namespace Locales {

const std::vector<Locale>& available() {
    auto& found = languages().available;
    if (!found.empty()) return found;
    constexpr auto path = "text/locales.json";
    if (const auto file = Assets::exists(path) ? Assets::get<JsonFile>(path) : nullptr) {
        FieldReader reader(path);
        readField(file->json, found, reader);
    }
    // The list is never empty after this, so index 0, the initial selection and the fallback of
    // find, is always valid.
    if (found.empty()) found.push_back({.code = "en", .name = "English"});
    return found;
}

int selected() { return languages().selected; }

void select(int index) {
    if (index < 0 || index >= int(available().size()))
        return Log::warning("there is no language " + std::to_string(index));
    if (index == selected()) return;
    // Set before the event, so listeners that look up texts get the new language.
    languages().selected = index;
    changed().emit(index);
}

Event<int>& changed() {
    static Event<int> event;
    return event;
}

// Also returns the selection to 0, without emitting changed. Listeners stay subscribed, since the
// event lives outside this state. Pointers from find and the reference from available must not be
// used afterwards.
void reload() { languages() = {}; }

std::string systemLanguage() {
    auto variable = [](const char* name) {
        const char* value = std::getenv(name);
        return std::string(value ? value : "");
    };
    std::string locale;
    // The first variable that is not empty wins; one set to an empty string counts as unset.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (locale.empty()) locale = variable(name);
    const bool plain = locale.empty() || locale == "POSIX" || locale == "C" || locale.starts_with("C.");
    if (plain) return "en";
    // LANGUAGE is a list of preferences and has a say only when the locale is not the plain C one.
    // Its first two characters are enough: "fr:en" gives "fr", as "de_DE.UTF-8" gives "de".
    if (const std::string wanted = variable("LANGUAGE"); !wanted.empty()) locale = wanted;
    std::string code = locale.substr(0, 2);
    for (char& letter : code) {
        if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
        if (letter < 'a' || letter > 'z') return "en";
    }
    return code.size() == 2 ? code : "en";
}

// The pointer leads into a cached table and is good until reload. Null means that neither the
// selected nor the first language has the entry.
const std::string* find(std::string_view table, std::string_view entry) {
    auto findIn = [&](int locale) -> const std::string* {
        const Table& texts = tableOf(available()[size_t(locale)], table);
        auto found = texts.find(std::string(entry));
        return found == texts.end() ? nullptr : &found->second;
    };
    const std::string* own = findIn(selected());
    return own || selected() == 0 ? own : findIn(0);
}

std::string text(std::string_view table, std::string_view entry) {
    if (const std::string* found = find(table, entry)) return *found;
    const std::string name = std::string(table) + "/" + std::string(entry);
    // Each missing text is warned about once; the caller still gets something to show.
    if (languages().missing.insert(name).second) Log::warning("no text \"" + name + "\"");
    return std::string(entry);
}

}

// Replaces {0}, {1} and so on with the arguments: "{0} coins" with the argument "5" gives "5
// coins". A brace without a number, without its closing brace or with an index beyond the
// arguments is copied as it stands. Inserted arguments are not searched for placeholders. Without
// a table, the entry itself is the text.
std::string LocalizedString::text() const {
    if (table.empty() || entry.empty()) return entry;
    const std::string pattern = Locales::text(table, entry);
    std::string result;
    for (size_t i = 0; i < pattern.size();) {
        size_t index = 0;
        const char* end = pattern.data() + pattern.size();
        // The min keeps the start within the pattern when the last character is reached.
        const auto number = std::from_chars(pattern.data() + std::min(i + 1, pattern.size()), end, index);
        const bool placeholder = pattern[i] == '{' && number.ec == std::errc() && number.ptr != end &&
                                 *number.ptr == '}' && index < args.size();
        if (placeholder) {
            result += args[index];
            i = size_t(number.ptr - pattern.data()) + 1;
        } else {
            result += pattern[i++];
        }
    }
    return result;
}

void FieldCodec<LocalizedString>::read(const Json& json, LocalizedString& value, FieldReader& reader) {
    std::string text;
    readField(json, text, reader);
    // Split at the first slash, so an entry may contain more of them: "menu/a/b" is entry "a/b" of
    // table "menu". An empty text is allowed and clears both parts.
    const size_t slash = text.find('/');
    if (slash == std::string::npos && !text.empty())
        return reader.error("expected \"table/entry\", not \"" + text + "\"");
    value.table = text.substr(0, slash);
    value.entry = text.empty() ? "" : text.substr(slash + 1);
}

// ---- Dates ----------------------------------------------------------------------------------------------------

namespace {

// 0 is Sunday.
int weekday(const DateTime& date) {
    constexpr std::array offsets{0, 3, 2, 5, 0, 3, 5, 1, 4, 6, 2, 4};
    // January and February count with the year before, which puts the leap day at the end of the
    // year. For 5 March 2024: 2024 + 506 - 20 + 5 + 2 + 5 = 2522, and 2522 % 7 = 2, a Tuesday. The
    // month must be 1 to 12, which formatDate makes sure of through possible.
    const int year = date.month < 3 ? date.year - 1 : date.year;
    return (year + year / 4 - year / 100 + year / 400 + offsets[size_t(date.month - 1)] + date.day) % 7;
}

bool possible(const DateTime& date) {
    if (date.year < 1 || date.year > 9999 || date.month < 1 || date.month > 12) return false;
    // So 2000 is a leap year and 1900 is not.
    const bool leap = date.year % 4 == 0 && (date.year % 100 != 0 || date.year % 400 == 0);
    constexpr std::array days{31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    const int last = days[size_t(date.month - 1)] + (leap && date.month == 2);
    auto within = [](int value, int end) { return value >= 0 && value < end; };
    return date.day >= 1 && date.day <= last && within(date.hour, 24) && within(date.minute, 60) &&
           within(date.second, 60);
}

// Pads with zeros but never cuts: 5 at width 2 gives "05", 123 stays "123".
std::string digits(int number, size_t width) {
    std::string text = std::to_string(number);
    return text.size() < width ? std::string(width - text.size(), '0') + text : text;
}

// count is how often the letter is repeated: for 5 March, "M" gives 3, "MM" 03, "MMM" the short
// name and "MMMM" the full one. Letters without a meaning come out unchanged, which is how
// separators get through.
std::string datePart(char letter, size_t count, const DateTime& date, const Locale& locale) {
    const size_t width = count > 1 ? 2 : 1;
    switch (letter) {
    case 'd':
        if (count > 2) return (count > 3 ? locale.days : locale.shortDays)[size_t(weekday(date))];
        return digits(date.day, width);
    case 'M':
        if (count > 2) return (count > 3 ? locale.months : locale.shortMonths)[size_t(date.month - 1)];
        return digits(date.month, width);
    case 'y':
        return count > 2 ? digits(date.year, 4) : digits(date.year % 100, width);
    case 'H':
        return digits(date.hour, width);
    case 'h':
        // Maps 0 to 12, 12 to 12 and 13 to 1.
        return digits((date.hour + 11) % 12 + 1, width);
    case 'm':
        return digits(date.minute, width);
    case 's':
        return digits(date.second, width);
    case 't':
        return date.hour < 12 ? locale.am : locale.pm;
    default:
        return std::string(count, letter);
    }
}

}

std::string formatDate(const DateTime& date, std::string_view pattern, const Locale& locale) {
    if (!possible(date)) return {};
    std::string text;
    for (size_t i = 0; i < pattern.size();) {
        const char letter = pattern[i];
        if (letter == '\'' || letter == '"') {
            // Quoted text is copied without its quotes; if the closing one is absent, it runs to
            // the end of the pattern.
            const size_t end = std::min(pattern.find(letter, i + 1), pattern.size());
            text += pattern.substr(i + 1, end - i - 1);
            i = end + 1;
            continue;
        }
        const size_t end = std::min(pattern.find_first_not_of(letter, i), pattern.size());
        text += datePart(letter, end - i, date, locale);
        i = end;
    }
    return text;
}

namespace {
// The numbers and names of a written date, sorted by what they can be.
struct DateWords {
    std::vector<int> date, time;
    int month = 0; // written as a name
    bool morning = false, evening = false;

    // False: the text is no date.
    bool take(std::string_view text, const Locale& locale) {
        // Cuts the text into runs of digits or of other characters, ending at marks too, so "5PM"
        // becomes "5" and "PM". A number with a colon on either side belongs to the time, others
        // to the date. Numbers of five or more digits make the whole text no date.
        for (size_t i = 0; i < text.size();) {
            const bool number = isDigit(text[i]);
            size_t end = i;
            while (end < text.size() && isDigit(text[end]) == number && !isMark(text[end])) ++end;
            const std::string_view word = text.substr(i, end - i);
            const bool ofTime = (end < text.size() && text[end] == ':') || (i > 0 && text[i - 1] == ':');
            if (number && word.size() < 5)
                (ofTime ? time : date).push_back(*numberIn<int>(word));
            else if (!word.empty() && (number || !takeName(word, locale)))
                return false;
            // A mark gives an empty word and is stepped over by itself; without this the loop
            // would not move on.
            i = word.empty() ? i + 1 : end;
        }
        return true;
    }

  private:
    static bool isDigit(char letter) { return letter >= '0' && letter <= '9'; }
    static bool isMark(char letter) { return std::string_view(" ,.-/:").find(letter) != std::string_view::npos; }
    bool takeName(std::string_view word, const Locale& locale) {
        // The beginning of a short name is enough because a dot ends a word: a locale's "Jan."
        // arrives here as "Jan".
        for (int i = 0; i < 12; ++i)
            if (word == locale.months[size_t(i)] || locale.shortMonths[size_t(i)].starts_with(word)) month = i + 1;
        morning = morning || word == locale.am;
        evening = evening || word == locale.pm;
        auto isDay = [&](const std::string& day) { return word == day; };
        return month || morning || evening || word == "T" || std::ranges::any_of(locale.days, isDay) ||
               std::ranges::any_of(locale.shortDays, isDay);
    }
};
}

std::optional<DateTime> parseDate(std::string_view text, const Locale& locale) {
    DateWords words;
    if (!words.take(text, locale)) return {};
    auto& [date, time, month, morning, evening] = words;
    const std::string_view pattern = locale.dateAndTime;
    const bool monthFirst = pattern.find('M') < pattern.find('d');
    // From here the numbers are brought into the order day, month, year. A first number above 31
    // can only be a year; with a month name just two numbers are expected.
    if (date.size() == (month ? 2 : 3) && date[0] > 31)
        std::ranges::reverse(date); // 2024-03-05
    else if (!month && date.size() == 3 && monthFirst)
        std::swap(date[0], date[1]);
    // A named month goes in the middle wherever it was written: "March 5, 2024" leaves 5 and 2024,
    // which become 5, 3, 2024.
    if (month) date.insert(date.begin() + std::min<ptrdiff_t>(1, std::ssize(date)), month);
    if (date.size() != 3 || time.size() == 1 || time.size() > 3) return {};
    // A date without a time means midnight, and absent seconds are 0.
    time.resize(3);
    // 12 in the morning is hour 0. In the evening 12 first becomes 0 and then 12 again, while 3
    // becomes 15.
    if ((morning || evening) && time[0] == 12) time[0] = 0;
    if (evening) time[0] += 12;
    // Short years below 50 fall in this century: 49 is 2049, 50 is 1950.
    if (date[2] < 100) date[2] += date[2] < 50 ? 2000 : 1900;
    const DateTime found{date[2], date[1], date[0], time[0], time[1], time[2]};
    // Refuses what the steps above let through, such as 30 February or hour 25 from "13:00 PM".
    return possible(found) ? std::optional(found) : std::nullopt;
}

}
