#pragma once

#include "core/Singleton.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class MODEL_DESCRIPTOR;
struct FileMapperEntry;

// Stores the descriptions of models by name. They are read from documents or from a data cache.
class ModelTable : public Singleton<ModelTable>
{
public:
    // Adds a model. False if the model already exists in that language.
    bool AddModel(const std::string& id, const char* locale, std::unique_ptr<MODEL_DESCRIPTOR> description);
    // Adds a second name for a model. False if there is no such model.
    bool AddModelReference(const std::string& id, const std::string& ref);
    // Returns the description for the current language, or the one for all languages. Null if there is
    // neither.
    std::shared_ptr<const MODEL_DESCRIPTOR> FindModelDescriptor(const char* name);
    void GetModelSpriteNames(const char* name, std::vector<std::string>& names); // nothing calls it

    // --- Data cache ---

    // Adds a model that is stored in the data cache. The model is only loaded when it is first needed.
    void AddCachedModel(const std::string& id, int offset);
    int GetCount() const { return static_cast<int>(m_models.size()); }
    void Describe(int index, FileMapperEntry& entry);

private:
    struct Entry {
        // Null for a model in the data cache that hasn't been loaded. Two names may share one description.
        std::shared_ptr<MODEL_DESCRIPTOR> description;
        int offset = -1;
        int useCount = 0;
    };

    // Returns the description. If it is still in the data cache, loads it first.
    static std::shared_ptr<MODEL_DESCRIPTOR> LoadModel(const std::string& name, Entry& entry);

    std::map<std::string, Entry, std::less<>> m_models;
};
