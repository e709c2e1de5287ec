#pragma once

#include "core/Singleton.h"
#include "core/math/rect.h"
#include "core/ref.h"
#include "loading/cache/IFileMapper.h"
#include "ui/descriptions/PANEL_DESCRIPTOR.h"

#include <map>
#include <memory>
#include <string>
#include <tuple>
#include <variant>
#include <vector>

class CustomData;
class LogoObject;
class Model;
class PaneObject;
class PanelControl;
class PanelControlButton;
class TransformNode;

// Turns the descriptions of panels into panels on the screen and keeps track of them. It also holds what data
// says about all panels: the styles of buttons, the rules by which panels come and go together, the texts.
class PanelManager : public Singleton<PanelManager>, public IFileMapper
{
public:
    PanelManager();
    virtual ~PanelManager();

    // --- Opening and finding panels. A name without a description gives null. ---

    // The open panel of that name, else a new one.
    PaneObject* AddPanel(const std::string& name, CustomData* level = nullptr);
    // Always a new one.
    PaneObject* CreatePanel(const std::string& name, CustomData* level = nullptr);
    // Closes all others.
    PaneObject* NewPanel(const std::string& name, CustomData* level = nullptr);
    // A logo screen of a picture file, or of a panel when both times are negative. Null without that.
    LogoObject* AddLogo(const std::string& source, float total, float hold, int rotation, float scale,
                        bool skippable, math::vector2 position);

    // The first open panel whose name matches and that isn't closing.
    PaneObject* FindPanel(const char* pattern) const;
    // Closing ones too.
    std::vector<PaneObject*> FindPanels(const char* pattern) const;
    // The same as references, for a caller whose own steps may end some of these panels.
    std::vector<ref<PaneObject>> FindPanelRefs(const char* pattern) const;

    // Without the animation they are gone at once.
    void CloseAllPanels(bool animate);
    // Of one panel, or of all.
    void ResetControls(PaneObject* panel);
    void SetAllEnabled(bool enabled);

    // --- A frame ---

    void Update();
    // A button asks for the touches of this frame that may be meant for it.
    void RegisterSmartTouches(PanelControlButton& button);
    // The same for the touches that began in this frame, or for those that ended.
    void RegisterSmartTouch(PanelControlButton& button, bool pressed);
    // The models at a point, the nearest first. A negative radius takes the application's.
    void CollectNearest(const std::vector<ref<Model>>& nodes, std::vector<ref<Model>>& out,
                        math::vector2 point, float radius) const;
    // A line of the renderer's debug text in every frame.
    // Nothing calls it.
    void SetDebugValue(const std::string& name, std::variant<std::string, int, float> value);

    // --- Descriptions ---

    // In the current language, null when it has none. One that waits in the data cache is read now.
    virtual std::shared_ptr<const PANEL_DESCRIPTOR> FindDescription(const char* name);
    // The head of all languages, for loaders; an empty one is made when it is missing.
    std::shared_ptr<PANEL_DESCRIPTOR> FindOrAddDescription(const std::string& name, bool& added);
    // False when somebody closed or released the panel meanwhile.
    virtual bool ApplyDescription(PaneObject* panel, std::shared_ptr<const PANEL_DESCRIPTOR> description);
    // The controls whose names match, of all panels whose names do, each followed by those inside it.
    std::vector<std::shared_ptr<const CONTROL_DESCRIPTOR>> FindControlDescriptors(const char* panels,
                                                                                  const char* pattern);
    static PanelControl* CloneControl(PanelControl* control, bool recursive);
    // A control tells where it is while its panel is built: there the panel can be dragged.
    void AddControlBounds(const math::rect& bounds) { m_controlBounds.AddRect(bounds); }

    // Null when the name is taken.
    std::shared_ptr<BUTTON_STYLE> AddStyle(const std::string& name);
    std::shared_ptr<BUTTON_STYLE> FindStyle(const char* name) const;
    // Null for a style that isn't here.
    const char* FindStyleName(const BUTTON_STYLE* style) const;

    // A rule for panels that come and go together: the first that fits takes the place of the panels' own
    // transitions. The patterns of an empty panel name are left out.
    class AnimState
    {
    public:
        // A panel that must be on the screen, or closing, and the number of the transition that it plays.
        void AddOpenState(const std::string& panel, int anim) { Add(m_open, panel, anim); }
        void AddCloseState(const std::string& panel, int anim) { Add(m_close, panel, anim); }
        // A panel that must not be on the screen.
        void AddAbsentState(const std::string& panel) { Add(m_absent, panel, -1); }

    private:
        friend class PanelManager;
        struct Entry {
            std::string panel;
            int anim;
        };
        static void Add(std::vector<Entry>& list, const std::string& panel, int anim);

        std::vector<Entry> m_open;
        std::vector<Entry> m_close;
        std::vector<Entry> m_absent;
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
    bool IsAlphabetChar(char16_t character) const;

    // --- The data cache ---

    std::uint32_t GetId() override { return FourCC("PNLS"); }
    int GetTableCount() override { return 2; }
    int GetObjectCount(int table) override;
    void Describe(int table, int index, FileMapperEntry& entry) override;
    void AddObject(int table, const char* name, int offset, const char* file) override;
    void FixUp(IFileMapperLoader& loader) override;
    // Null for what is damaged: an unknown record, or one that holds itself.
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override;

private:
    friend class PaneObject;

    struct PanelEntry {
        std::shared_ptr<PANEL_DESCRIPTOR> description;
        // In the data cache, until the panel is first asked for.
        int offset = -1;
    };
    using PanelList = std::vector<ref<PaneObject>>;

    // A model at or near a touch. Points on the model itself come first, the nearest centre before others.
    struct Candidate {
        auto GetOrder() const { return std::tuple(near, distance, fromCentre); }

        ref<Model> node;
        int touch;
        bool near;
        float distance;
        float fromCentre;
    };

    // Opening
    PaneObject* BuildPanel(const std::string& name, std::shared_ptr<const PANEL_DESCRIPTOR> description,
                           CustomData* level);
    void CreateControls(const std::shared_ptr<const CONTROL_DESCRIPTOR>& first, TransformNode* parent,
                        const PaneObject& pane);
    void PlayMusic(PaneObject& panel);

    // Transitions, and what a panel asks for when it closes
    void OpenTransition(PaneObject& panel, bool closeOthers);
    void CloseTransition(PaneObject& panel);
    bool PlayAnimState();
    void LeaveModalRole(PaneObject& panel);
    void MoveToClosing(PaneObject& panel);
    void Forget(const PaneObject* panel);

    // Touches
    void CollectTouches();
    void DeliverTouches();
    static void AddCandidate(std::vector<Candidate>& list, Model& node, math::vector2 point, float radius,
                             int touch);
    static void SortCandidates(std::vector<Candidate>& list);

    bool MarkRead(int offset);
    bool LoadEntry(const std::string& name, PanelEntry& entry);

    std::map<std::string, PanelEntry, std::less<>> m_descriptions;
    std::map<std::string, std::shared_ptr<BUTTON_STYLE>, std::less<>> m_styles;
    std::vector<AnimState> m_animStates;
    std::map<std::string, std::u16string, std::less<>> m_texts;
    std::map<std::string, std::u16string, std::less<>> m_missingTexts;

    // Styles of the data cache, until all its entries are known.
    std::vector<std::pair<std::string, int>> m_cachedStyles;
    // The records that were read for the current one: a bit for each place in the cache, and the places.
    std::vector<bool> m_isRead;
    std::vector<int> m_readOffsets;
    int m_readDepth = 0;

    // In the order of their opening, logos too.
    PanelList m_open;
    PanelList m_shown;
    PanelList m_closing;
    // What played before each modal panel with music of its own.
    std::vector<std::string> m_musicBefore;
    math::rect m_controlBounds;

    // Those that went down or up in this frame.
    std::vector<int> m_pressedTouches;
    std::vector<int> m_releasedTouches;
    std::vector<Candidate> m_pressCandidates;
    std::vector<Candidate> m_releaseCandidates;

    std::map<std::string, std::variant<std::string, int, float>> m_debugValues;
};

// Replaces every '|' by a line break.
std::string BreakLines(const char* text); // nothing calls it
