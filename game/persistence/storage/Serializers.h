#pragma once

#include "engine/core/Errors.h"
#include "engine/core/Fields.h"
#include "engine/core/Json.h"
#include "engine/system/Files.h"

#include <memory>
#include <optional>
#include <string>

using namespace engine;

// The byte form of one record type.
template <class T> class IRecordSerializer {
  public:
    virtual ~IRecordSerializer() = default;
    // Throws when there are no bytes or when they are no record; the caller then tries an older copy.
    virtual std::unique_ptr<T> Deserialize(const std::optional<Bytes>& bytes) const = 0;
    virtual Bytes Serialize(const T& record) const = 0; // throws when the record cannot be stored
    // Whether an entry is worth keeping as the backup copy.
    virtual bool IsReadable(const Bytes& bytes) const { return true; }
};

// The text form of one type.
template <class T> class ITextSerializer {
  public:
    virtual ~ITextSerializer() = default;
    virtual std::string Serialize(const T& value) const = 0;
    virtual T Deserialize(const std::string& text) const = 0; // throws for a text that is no T
};

// JSON by the conversions of the JSON library.
template <class T> class JsonNetTextSerializer : public ITextSerializer<T> {
  public:
    std::string Serialize(const T& value) const override { return Json(value).dump(); }
    T Deserialize(const std::string& text) const override { return Json::parse(text).template get<T>(); }
};

// JSON with the members in the type's field table; of a null only an empty text remains.
template <class T> class JsonUtilityTextSerializer : public ITextSerializer<std::shared_ptr<T>> {
  public:
    std::string Serialize(const std::shared_ptr<T>& value) const override {
        if (!value) return {};
        Json json = Json::object();
        T::kFields.fields.apply([&](auto... field) { ((json[field.name] = (*value).*field.member), ...); });
        return json.dump();
    }
    std::shared_ptr<T> Deserialize(const std::string& text) const override {
        if (text.empty()) return nullptr;
        auto value = std::make_shared<T>();
        FieldReader reader("stored text");
        detail::readMembers(Json::parse(text), *value, reader, false);
        if (reader.errors()) throw FormatError("a stored text does not fit its type");
        return value;
    }
};
