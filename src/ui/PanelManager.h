#pragma once

#include "core/Singleton.h"
#include "core/ref.h"
#include "loading/IFileMapper.h"
#include "ui/PANEL_DESCRIPTOR.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <variant>
#include <vector>

class CustomData;
class LogoObject;
class Model;
class PaneObject;
class PanelControl;
class PanelControlButton;

// Turns the descriptions of panels into panels on the screen and keeps track of them. It also holds what data
// says about all panels: the styles of buttons, the rules by which panels come and go together, the texts.
class PanelManager : public Singleton<PanelManager>, public IFileMapper
{
public:
    PanelManager();
    ~PanelManager();

    // --- Opening and finding panels. A name without a description gives null. ---

    // The open panel of that name, else a new one.
    PaneObject* AddPanel(const std::string& name, CustomData* level = nullptr);
    // Always a new one.
    PaneObject* CreatePanel(const std::string& name, CustomData* level = nullptr);
    // Closes all others.
    PaneObject* NewPanel(const std::string& name, CustomData* level = nullptr);
    // A logo screen of a picture file, or of a panel when both times are negative.
    LogoObject* AddLogo(const std::string& source, float total, float hold, int rotation, float scale,
                        bool skippable, math::vector2 position);

    // The first open panel whose name matches and that isn't closing.
    PaneObject* FindPanel(const char* pattern) const;
    // Closing ones too.
    std::vector<PaneObject*> FindPanels(const char* pattern) const;

    // Without the animation they are gone at once.
    void CloseAllPanels(bool animate);
    // Of one panel, or of all.
    void ResetControls(PaneObject* panel);
    void SetAllEnabled(bool enabled);

    // --- A frame ---

    void Update();
    // A button asks whether a touch that went down, or up, in this frame is meant for it.
    void RegisterSmartTouch(PanelControlButton& button, bool pressed);
    void RegisterSmartTouches(PanelControlButton& button);
    // The models at a point, the nearest first. A negative radius takes the application's.
    void CollectNearest(const std::vector<ref<Model>>& nodes, std::vector<ref<Model>>& out,
                        math::vector2 point, float radius);
    // A line of the renderer's debug text, until it is set anew.
    void SetDebugValue(const std::string& name, std::variant<std::string, int, float> value);

    // --- Descriptions ---

    // In the current language, null when it has none. One that waits in the data cache is read now.
    virtual std::shared_ptr<const PANEL_DESCRIPTOR> FindDescription(const char* name);
    // The head of all languages, made when it is missing; created tells.
    std::shared_ptr<PANEL_DESCRIPTOR> FindOrAddDescription(const std::string& name, bool& created);
    virtual bool ApplyDescription(PaneObject* panel, std::shared_ptr<const PANEL_DESCRIPTOR> description);
    // The controls of a panel whose names match, each followed by those inside it.
    std::vector<std::shared_ptr<const CONTROL_DESCRIPTOR>> FindControlDescriptors(const char* panel,
                                                                                  const char* pattern);
    static PanelControl* CloneControl(PanelControl* control, bool recursive);

    // Null when the name is taken.
    std::shared_ptr<BUTTON_STYLE> AddStyle(const std::string& name);
    std::shared_ptr<BUTTON_STYLE> FindStyle(const char* name) const;
    // Null for a style that isn't here.
    const char* FindStyleName(const BUTTON_STYLE* style) const;

    // Rules for panels that come and go together; the first that fits takes the place of the panels' own
    // transitions.
    struct AnimState {
        struct Entry {
            std::string panel;
            int anim = -1;
        };
        std::vector<Entry> open;
        std::vector<Entry> close;
        std::vector<Entry> absent;
    };
    void AddAnimState(AnimState state) { m_animStates.push_back(std::move(state)); }

    // --- Texts for the player, by key ---

    // False, and unchanged, when there are texts already or the file is none.
    bool LoadTexts(const std::string& path);
    // A missing key gives the key itself, no key an empty text.
    const std::u16string& GetText(const std::string& key);
    bool HasText(const std::string& key) const { return m_texts.contains(key); }
    // With the texts of the keys that stand in it between two '$'.
    std::u16string GetTextExpanded(const std::string& key);
    void SetText(const std::string& key, const std::u16string& text);
    // Letters that a player's name may have.
    bool IsAlphabetChar(char16_t character);

    // --- The data cache ---

    std::uint32_t GetId() override { return FourCC("PNLS"); }
    int GetTableCount() override { return 2; }
    int GetObjectCount(int table) override;
    void Describe(int table, int index, FileMapperEntry& entry) override;
    void Enumerate(int table, std::vector<FileMapperEntry>& list) override;
    void EndSave() override {}
    void AddObject(int table, const char* name, int offset, const char* file) override;
    void FixUp(IFileMapperLoader& loader) override;
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override;
    int Resolve(int offset) override { return offset; }

private:
    friend class PaneObject;
    struct PanelEntry {
        std::shared_ptr<PANEL_DESCRIPTOR> description;
        // In the data cache, until the panel is first asked for.
        int offset = -1;
    };

    std::map<std::string, PanelEntry, std::less<>> m_descriptions;
    std::map<std::string, std::shared_ptr<BUTTON_STYLE>, std::less<>> m_styles;
    std::vector<AnimState> m_animStates;
    std::map<std::string, std::u16string, std::less<>> m_texts;
    std::map<std::string, std::u16string, std::less<>> m_missingTexts;

    std::vector<ref<PaneObject>> m_open;
    std::vector<ref<PaneObject>> m_shown;
    std::vector<ref<PaneObject>> m_closing;
};

// Replaces every '|' by a line break.
std::string BreakLines(const char* text);
