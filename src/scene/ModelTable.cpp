/*
 * Keeps one entry per model name and loads cached models on first use. Anything that needs a
 * description goes through LoadModel, which turns a cache offset into an object once and then
 * returns that object. An entry with neither a description nor an offset yields null.
 */
#include "scene/ModelTable.h"

#include "core/Log.h"
#include "loading/cache/FileMapperLoad.h"
#include "scene/GfxCache.h"
#include "scene/MODEL_DESCRIPTOR.h"

#include <iterator>
#include <utility>

bool ModelTable::AddModel(const std::string& id, const char* locale,
                          std::unique_ptr<MODEL_DESCRIPTOR> description)
{
    // Creates an empty entry for a new name, for which LoadModel returns null. A cached model is
    // loaded here, so that the new language joins its variants instead of replacing them.
    Entry& entry = m_models[id];
    const std::shared_ptr<MODEL_DESCRIPTOR> head = LoadModel(id, entry);
    description->name = id;
    if (!head) {
        description->SetLocale(locale);
        entry.description = std::move(description);
        return true;
    }
    LOCALE_DESCRIPTOR* variant = head->AddVariant(locale);
    return variant && variant->TakeFrom(*description);
}

bool ModelTable::AddModelReference(const std::string& id, const std::string& ref)
{
    // Uses find, because operator[] would add an empty entry for an unknown name.
    const auto model = m_models.find(ref);
    if (model == m_models.end())
        return false;
    // Load the model first, because its second name shares the description.
    if (LoadModel(ref, model->second))
        m_models[id] = model->second;
    return true;
}

std::shared_ptr<const MODEL_DESCRIPTOR> ModelTable::FindModelDescriptor(const char* name)
{
    const auto entry = name ? m_models.find(name) : m_models.end();
    if (entry == m_models.end())
        return nullptr;
    const std::shared_ptr<MODEL_DESCRIPTOR> head = LoadModel(entry->first, entry->second);
    const MODEL_DESCRIPTOR* variant = head ? std::as_const(*head).GetLocalized() : nullptr;
    if (!variant)
        return nullptr;
    ++entry->second.useCount;
    // The pointer leads to the variant but shares ownership of the head, so the head lives as long
    // as the caller keeps the result.
    return {head, variant};
}

void ModelTable::GetModelSpriteNames(const char* name, std::vector<std::string>& names)
{
    names.clear();
    if (const auto model = FindModelDescriptor(name)) {
        for (const SPRITE_DESCRIPTOR& sprite : model->sprites)
            names.push_back(sprite.texture);
    }
}

// --- The data cache ---

void ModelTable::AddCachedModel(const std::string& id, int offset)
{
    m_models[id] = {nullptr, offset, 0};
}

void ModelTable::Describe(int index, FileMapperEntry& entry)
{
    // The index counts in name order and must be below GetCount(). Adding a model can shift the
    // indexes. The entry gets a plain pointer, and the table stays the owner.
    const auto model = std::next(m_models.begin(), index);
    entry.name = model->first;
    // If the model is still in the old data cache, load it now. This function is called to write a new data
    // cache, which can only store loaded models.
    entry.object = LoadModel(model->first, model->second).get();
}

std::shared_ptr<MODEL_DESCRIPTOR> ModelTable::LoadModel(const std::string& name, Entry& entry)
{
    if (entry.description || entry.offset == -1)
        return entry.description;
    FileMapperLoad& cache = FileMapperLoad::Instance();
    entry.description = CreateReferenced<MODEL_DESCRIPTOR>(cache, GfxCache::Instance(),
                                                           static_cast<std::uint32_t>(entry.offset));
    if (!entry.description) {
        Log("Damaged model in the data cache:%s", name.c_str());
        // Later calls then return null at once, without reading the damaged data or logging again.
        entry.offset = -1;
    }
    for (LOCALE_DESCRIPTOR* variant = entry.description.get(); variant; variant = variant->GetNextVariant())
        static_cast<MODEL_DESCRIPTOR*>(variant)->name = name;
    return entry.description;
}
