/*
 * Keeps JSON objects in the data folder and turns an Error from the file functions into a log
 * line, so that reading still yields an object.
 */
#include "engine/system/DataFile.h"

#include "engine/core/Errors.h"
#include "engine/core/Log.h"
#include "engine/system/Files.h"

namespace engine::detail {

Json readDataFile(const std::string& name) {
    const std::string path = Files::combine({Files::dataDir(), name});
    try {
        const auto content = Files::read(path);
        if (!content) return Json::object();
        // Without exceptions, broken text gives a value that is not an object, and so is treated
        // like a valid list or number.
        Json json = Json::parse(*content, nullptr, false);
        if (json.is_object()) return json;
        Log::error(path + " is damaged");
    } catch (const Error& error) {
        Log::error(error.what());
    }
    try {
        Log::warning("it is set aside as " + Files::setAside(path));
    } catch (const Error& error) {
        Log::error(error.what());
    }
    return Json::object();
}

bool writeDataFile(const std::string& name, const Json& content) {
    try {
        // Invalid UTF-8 is replaced, since dump would otherwise throw an exception of the JSON
        // library's own.
        const std::string text = content.dump(2, ' ', false, Json::error_handler_t::replace);
        Files::write(Files::combine({Files::dataDir(), name}), text);
        return true;
    } catch (const Error& error) {
        Log::error(error.what());
        return false;
    }
}

}
