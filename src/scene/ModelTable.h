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
    // Adds a model. False if the model already exists in that language.
    bool AddModel(const std::string& id, const char* locale, std::unique_ptr<MODEL_DESCRIPTOR> description);
    // Adds a second name for a model. False if there is no such model.
    bool AddModelReference(const std::string& id, const std::string& ref);
    // Returns the model for the current language. Null if there is none.
    std::shared_ptr<const MODEL_DESCRIPTOR> FindModelDescriptor(const char* name);
    void GetModelSpriteNames(const char* name, std::vector<std::string>& names); // nothing calls it

    // --- The data cache ---

    // Adds a model of the data cache, which is loaded when it's needed for the first time.
    void AddCachedModel(const std::string& id, int offset);
    int GetCount() const { return static_cast<int>(m_models.size()); }
    void Describe(int index, FileMapperEntry& entry);

private:
    struct Entry {
        // Null until a model of the data cache is loaded. Two names may share one description.
        std::shared_ptr<MODEL_DESCRIPTOR> description;
        int offset = -1;
        int useCount = 0;
    };

    // Returns the description. If it's still in the data cache, loads it first.
    static std::shared_ptr<MODEL_DESCRIPTOR> LoadModel(const std::string& name, Entry& entry);

    std::map<std::string, Entry, std::less<>> m_models;
};
