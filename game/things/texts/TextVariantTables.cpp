/*
 * Loads the text tables from JSON and answers lookups by key and column. Load fills one set of
 * tables for each text variant and one table of spoken lines; afterwards both lookups end in the
 * same function, which gives back the key itself when row or column is missing. In either kind of
 * table column 0 is the key and the languages follow from 1.
 */
#include "game/things/texts/TextVariantTables.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Locales.h"

using namespace engine;

static constexpr int kTextVariants = 2;

// Writers may leave the quotes off a number.
static Json withTexts(Json tables) {
    // Three levels down: table, row, cell. A bare 7 becomes "7" here, because the rows are read as
    // strings.
    for (Json& table : tables)
        for (Json& row : table)
            for (Json& cell : row)
                if (cell.is_number() || cell.is_boolean()) cell = cell.dump();
    return tables;
}

// Nothing, and logged, for a file that cannot be read; the others still serve.
template <class T> static T readFile(const std::string& path) {
    T content;
    FieldReader reader(path);
    if (const auto file = Assets::get<JsonFile>(path)) readField(withTexts(file->json), content, reader);
    return content;
}

void TextVariantTables::Load() {
    // Variants are added even when their files can't be read, so a second call throws after a
    // failed reading as well.
    if (!variants_.empty()) throw InvalidOperation("the text tables are loaded once");
    for (int i = 0; i < kTextVariants; ++i) {
        auto read = readFile<std::map<std::string, std::vector<Row>>>("text/records-" + std::to_string(i) + ".json");
        // This reference holds only until the next emplace_back, which may move the vector's
        // elements; each set is therefore filled before the next is added.
        Tables& tables = variants_.emplace_back();
        // The enum's value is the index both here and in GetText, so enumNames must list the
        // tables in the enum's order. A name absent from the file gives an empty table.
        for (size_t table = 0; table < tables.size(); ++table)
            tables[table] = byKey(std::move(read[std::string(enumNames(TextTable{})[table])]));
    }
    lines_ = readLines();
}

std::string TextVariantTables::GetText(TextTable table, std::string_view key, int column, int textVariant) const {
    const bool isLoaded = textVariant >= 0 && textVariant < static_cast<int>(variants_.size());
    return isLoaded ? textOf(variants_[size_t(textVariant)][size_t(table)], key, column) : std::string(key);
}

std::string TextVariantTables::FindByText(std::string_view key, int column) const {
    return textOf(lines_, key, column);
}

std::string TextVariantTables::textOf(const Table& table, std::string_view key, int column) {
    const auto row = table.find(key);
    const bool hasText = row != table.end() && column >= 0 && column < static_cast<int>(row->second.size());
    return hasText ? row->second[size_t(column)] : std::string(key);
}

TextVariantTables::Table TextVariantTables::readLines() {
    Table lines;
    const std::vector<Locale>& languages = Locales::available();
    for (size_t i = 0; i < languages.size(); ++i) {
        auto texts = readFile<std::map<std::string, std::string>>("text/" + languages[i].code + "/story.json");
        for (auto& [key, text] : texts) {
            // A new row starts with the key in every cell. With three languages it has four cells,
            // and a text of the second language replaces the one in column 2.
            Row& row = lines.try_emplace(key, languages.size() + 1, key).first->second;
            if (!text.empty()) row[i + 1] = std::move(text); // not translated yet
        }
    }
    return lines;
}

TextVariantTables::Table TextVariantTables::byKey(std::vector<Row> rows) {
    Table table;
    for (Row& row : rows) {
        if (row.empty()) continue;
        // Copied, not moved: the row keeps its key in column 0, and moving it out would leave the
        // languages' columns in place but that cell without its text.
        std::string key = row.front();
        table.try_emplace(std::move(key), std::move(row)); // the first row of a key counts
    }
    return table;
}
