/*
 * Keeps a registry of the textures that documents name, with their groups and language, and loads
 * the textures of chosen groups bit by bit. Preload only queues names; Step, called after each
 * frame, loads them for a limited time and finally calls Finish. The number of entries marked as
 * pending must match m_pending, because progress, the loading loop and the end of loading all
 * depend on it.
 */
#include "render/TextureGroups.h"

#include "core/LoaderLock.h"
#include "core/Log.h"
#include "core/RunSettings.h"
#include "core/Timer.h"
#include "loading/Documents.h"
#include "render/Gfx.h"

#include <algorithm>
#include <utility>

// --- Textures named in documents ---

void TextureGroups::Register(const std::string& name, std::uint32_t groups)
{
    // Adds to the groups from earlier calls, and creates the entry if the name is new.
    m_registry[name].groups |= groups;
}

void TextureGroups::SetLocale(const std::string& name, const std::string& locale)
{
    const auto found = m_registry.find(name);
    if (found == m_registry.end())
        return;
    std::string& known = found->second.locale;
    // A texture used in two languages, such as "en" and then "de", gets "__", which Preload
    // accepts for every language.
    if (known.empty())
        known = locale;
    else if (known != locale)
        known = "__";
}

void TextureGroups::SetElement(const std::string& name, const char* element, const std::string& id,
                               const std::string& place)
{
    // Only the first element is kept; later ones don't replace it.
    if (const auto [entry, isNew] = m_elements.try_emplace(name); isNew)
        entry->second = FormatString(" (<%s> %s in %s)", element, id.c_str(), place.c_str());
}

void TextureGroups::ReportMissing(const std::string& name) const
{
    const auto found = m_elements.find(name);
    LogOnce(name, "Texture not found:%s%s", name.c_str(),
            found != m_elements.end() ? found->second.c_str() : "");
}

// --- Loading ---

void TextureGroups::SetCallbacks(std::function<void(float)> onProgress, std::function<void()> onFinished)
{
    m_onProgress = std::move(onProgress);
    m_onFinished = std::move(onFinished);
    m_frames = 0;
}

void TextureGroups::Release(const Preloaded& preloaded)
{
    m_pending -= preloaded.pending ? 1 : 0;
    m_gfx.ReleaseTexture(preloaded.texture);
}

void TextureGroups::Preload(std::uint32_t groups)
{
    m_active = true;
    // Textures that the new groups also need stay, so they aren't loaded twice.
    std::erase_if(m_preloaded, [&](Preloaded& texture) {
        if (m_registry[texture.name].groups & groups)
            return false;
        Release(texture);
        return true;
    });

    const std::string& language = GetRunSettings().language;
    for (const auto& [name, entry] : m_registry) {
        const bool spoken = entry.locale.empty() || entry.locale == "__" || entry.locale == language;
        const auto isSame = [&wanted = name](const Preloaded& texture) { return texture.name == wanted; };
        if (!(entry.groups & groups) || !spoken ||
            std::any_of(m_preloaded.begin(), m_preloaded.end(), isSame))
            continue;
        m_preloaded.push_back({name});
        ++m_pending;
    }
    // Includes entries still pending from an earlier preload.
    m_total = m_pending;
    Log("Preload :%i", m_pending);
}

void TextureGroups::ShowProgress()
{
    if (!m_onProgress)
        return;
    // With 2 of 8 textures pending, this is 0.75. With nothing to load it is 1.
    float progress = m_total > 0 ? 1 - static_cast<float>(m_pending) / static_cast<float>(m_total) : 1.0f;
    // While documents are being read, they account for the second half of the progress.
    if (LoaderLock::GetThreadCount() > 0)
        progress = (progress + (m_pending == 0 ? Documents::GetProgress() : 0)) / 2;
    m_onProgress(progress);
}

void TextureGroups::Step()
{
    constexpr double SECONDS_A_FRAME = 0.1;
    ++m_frames;
    if (m_active) {
        StopWatch watch;
        watch.Start();
        // The time is checked between textures, so one slow file can exceed the limit.
        while (m_pending > 0 && watch.GetElapsed() < SECONDS_A_FRAME) {
            // Searches from the end, so the last queued is loaded first. An entry is certain to be
            // found while m_pending is above 0.
            const auto next = std::find_if(m_preloaded.rbegin(), m_preloaded.rend(),
                                           [](const Preloaded& texture) { return texture.pending; });
            next->pending = false;
            next->texture = m_gfx.GetTexture(next->name);
            --m_pending;
            ShowProgress();
        }
        // Keeps reporting while only the documents are still being read.
        if (m_pending == 0)
            ShowProgress();
    }
    // Also wait for the loader threads, because onFinished uses the objects that the documents describe.
    if (!m_active || m_frames < 3 || m_pending > 0 || LoaderLock::GetThreadCount() > 0)
        return;
    Timer::Instance().Reset();
    Finish();
}

void TextureGroups::Finish()
{
    m_active = false;
    m_onProgress = nullptr;
    // Clear m_onFinished before the call, which may begin the next preload.
    if (const auto onFinished = std::exchange(m_onFinished, nullptr))
        onFinished();
}

void TextureGroups::StopAt(float progress)
{
    if (m_onProgress)
        m_onProgress(progress);
    // m_onFinished is kept, so IsPreloading stays true if it was set, but Step does nothing more
    // until the next Preload.
    m_active = false;
}

int TextureGroups::Unload(std::uint32_t oldGroups, std::uint32_t newGroups)
{
    if (oldGroups == newGroups)
        return 0;
    // Going from group 1 to 2, a texture in group 1 alone is released, and one in both stays.
    std::erase_if(m_preloaded, [&](Preloaded& texture) {
        const std::uint32_t groups = m_registry[texture.name].groups;
        if (!(groups & oldGroups) || groups & newGroups)
            return false;
        Release(texture);
        return true;
    });
    // Counts what the new groups need in addition, without loading it or checking the language.
    return static_cast<int>(std::count_if(m_registry.begin(), m_registry.end(), [&](const auto& entry) {
        return !(entry.second.groups & oldGroups) && entry.second.groups & newGroups;
    }));
}
