#pragma once

#include "core/Singleton.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class MODEL_DESCRIPTOR;
struct FileMapperEntry;

// The descriptions of models by name, from documents or from the data cache.
class ModelTable : public Singleton<ModelTable>
{
public:
    // False when the model is there already for that language.
    bool AddModel(const std::string& id, const char* locale, std::unique_ptr<MODEL_DESCRIPTOR> description);
    // A second name for a model; false when there is no such model.
    bool AddModelReference(const std::string& id, const std::string& ref);
    // As the current language has it; null when there is none.
    std::shared_ptr<const MODEL_DESCRIPTOR> FindModelDescriptor(const char* name);
    void GetModelSpriteNames(const char* name, std::vector<std::string>& names); // nothing calls it

    // --- The data cache ---

    // It is read when it is first asked for.
    void AddCachedModel(const std::string& id, int offset);
    int GetCount() const { return static_cast<int>(m_models.size()); }
    void Describe(int index, FileMapperEntry& entry);

private:
    struct Entry {
        // Null until a model of the data cache is first asked for. Two names may share one.
        std::shared_ptr<MODEL_DESCRIPTOR> description;
        int offset = -1;
        int useCount = 0;
    };

    // Takes it out of the data cache when it still waits there.
    static std::shared_ptr<MODEL_DESCRIPTOR> LoadModel(const std::string& name, Entry& entry);

    std::map<std::string, Entry, std::less<>> m_models;
};
