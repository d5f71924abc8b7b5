#pragma once

#include "game/things/texts/ITextVariantTables.h"

#include <array>
#include <unordered_map>
#include <vector>

// The tables lie in text/records-<text variant>.json: lists of rows, each a key and its text in every language. What
// people say is in text/<language>/story.json.
class TextVariantTables : public ITextVariantTables {
  public:
    void Load() override;
    std::string GetText(TextTable table, std::string_view key, int column, int textVariant) const override;
    std::string FindByText(std::string_view key, int column) const override;

  private:
    struct KeyHash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    using Row = std::vector<std::string>;
    using Table = std::unordered_map<std::string, Row, KeyHash, std::equal_to<>>;
    static Table byKey(std::vector<Row> rows);
    static Table readLines();
    static std::string textOf(const Table& table, std::string_view key, int column);

    using Tables = std::array<Table, enumNames(TextTable{}).size()>;
    std::vector<Tables> variants_; // empty until they are loaded
    Table lines_;
};
