#include "engine/dialogue/Holders.h"

#include "engine/dialogue/DialogueDatabase.h"

namespace engine {

DatabaseObject* ReferenceHolder::get() const { return id_ ? DialogueDatabase::instance().find(id_) : nullptr; }

void ReferenceHolder::setFromObject(const DatabaseObject* object) {
    id_ = object && object->alive() ? object->id() : 0;
}

void ReferenceListHolder::setIds(std::vector<uint64_t> ids) {
    ids_ = std::move(ids);
    objects_ = nullptr;
}

const std::shared_ptr<ObjectList>& ReferenceListHolder::getObjects() const {
    if (objects_) return objects_;
    objects_ = std::make_shared<ObjectList>();
    for (uint64_t id : ids_)
        if (DatabaseObject* object = DialogueDatabase::instance().find(id)) objects_->push_back(object);
    return objects_;
}

void ReferenceListHolder::setFromList(std::shared_ptr<ObjectList> list) {
    if (!list) throw NullReference("no list of objects given");
    ids_.clear();
    for (const DatabaseObject* object : *list) ids_.push_back(object ? object->id() : 0);
    objects_ = std::move(list);
}

}
