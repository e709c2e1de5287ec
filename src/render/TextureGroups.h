#pragma once

#include "render/TxtBlockMapper.h"

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

class Gfx;

// The part of the renderer that lists the textures named in documents, and loads the textures of a group over
// several frames. Most functions are documented in Gfx.
class TextureGroups
{
public:
    explicit TextureGroups(Gfx& gfx) : m_gfx(gfx) {}

    void Register(const std::string& name, std::uint32_t groups);
    void SetLocale(const std::string& name, const std::string& locale);
    TextureRegistry& GetRegistry() { return m_registry; }
    int GetCount() const { return static_cast<int>(m_registry.size()); }
    void SetElement(const std::string& name, const char* element, const std::string& id,
                    const std::string& place);
    void ReportMissing(const std::string& name) const;

    void SetCallbacks(std::function<void(float)> onProgress, std::function<void()> onFinished);
    void SetProgress(std::function<void(float)> onProgress) { m_onProgress = std::move(onProgress); }
    void Preload(std::uint32_t groups);
    bool IsPreloading() const { return m_onFinished != nullptr; }
    // Loads some more textures, and calls onFinished after the last one. Called after each frame.
    void Step();
    // Calls onFinished at once, even if some textures aren't loaded yet.
    void Finish();
    void StopAt(float progress);
    int Unload(std::uint32_t oldGroups, std::uint32_t newGroups);

private:
    // A texture that has been preloaded or will be. `texture` is -1 until the file is loaded, and also if the
    // file can't be read.
    struct Preloaded {
        std::string name;
        int texture = -1;
        bool pending = true;
    };

    void Release(const Preloaded& preloaded);
    void ShowProgress();

    Gfx& m_gfx;
    TextureRegistry m_registry;
    // The first element that uses each texture, as text for the log.
    std::map<std::string, std::string, std::less<>> m_elements;

    std::vector<Preloaded> m_preloaded;
    int m_total = 0;
    int m_pending = 0;
    bool m_active = false;
    int m_frames = 0;
    std::function<void(float)> m_onProgress;
    std::function<void()> m_onFinished;
};
