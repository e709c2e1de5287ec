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

// Opens panels from their descriptions, and keeps track of them. Also holds the data that all panels share:
// the styles of buttons, the rules for panels that open or close at the same time, and the texts.
class PanelManager : public Singleton<PanelManager>, public IFileMapper
{
public:
    PanelManager();
    virtual ~PanelManager();

    // --- Opening and finding panels; null if there is no panel or description of that name ---

    // Returns the open panel of that name, or opens it.
    PaneObject* AddPanel(const std::string& name, CustomData* level = nullptr);
    // Always opens a new panel, even if one of that name is open.
    PaneObject* CreatePanel(const std::string& name, CustomData* level = nullptr);
    // Opens a new panel and closes all others.
    PaneObject* NewPanel(const std::string& name, CustomData* level = nullptr);
    // Opens a logo screen that shows the picture file `source`. If `total` and `hold` are negative, `source`
    // is the name of a panel instead. Returns null if there is no such picture or panel.
    LogoObject* AddLogo(const std::string& source, float total, float hold, int rotation, float scale,
                        bool skippable, math::vector2 position);

    // Returns the first open panel whose name matches. Skips panels that are closing.
    PaneObject* FindPanel(const char* pattern) const;
    // Returns all panels whose names match, including those that are closing.
    std::vector<PaneObject*> FindPanels(const char* pattern) const;
    // Like FindPanels, but returns weak references, for callers that may destroy some of these panels.
    std::vector<ref<PaneObject>> FindPanelRefs(const char* pattern) const;

    // If `animate` is false, the panels are destroyed at once.
    void CloseAllPanels(bool animate);
    // Resets the controls of this panel (see PanelControl::ResetState). Null resets those of all panels that
    // aren't closing.
    void ResetControls(PaneObject* panel);
    void SetAllEnabled(bool enabled);

    // --- A frame ---

    void Update();
    // Makes the button a candidate for touches that start on or near it in this frame or, while the button is
    // held down, for touches that end there. At the end of its update, the manager passes the touch to the
    // best candidate. Buttons call this function from UpdateInput.
    void RegisterSmartTouches(PanelControlButton& button);
    // Like RegisterSmartTouches, but `pressed` chooses between touches that start (true) and touches that end
    // (false).
    void RegisterSmartTouch(PanelControlButton& button, bool pressed);
    // Fills `out` with the models from `nodes` that are at or near a point, nearest first. If the radius is
    // negative, uses GetTouchThreshold.
    void CollectNearest(const std::vector<ref<Model>>& nodes, std::vector<ref<Model>>& out,
                        math::vector2 point, float radius) const;
    // Shows a value in the renderer's debug text, in every frame. Nothing calls it.
    void SetDebugValue(const std::string& name, std::variant<std::string, int, float> value);

    // --- Descriptions ---

    // Returns the description for the current language, or null. Loads it from the data cache if necessary.
    virtual std::shared_ptr<const PANEL_DESCRIPTOR> FindDescription(const char* name);
    // Returns the first language variant of the panel's description, for loaders. If there is no description,
    // adds an empty one, and sets `added` to true.
    std::shared_ptr<PANEL_DESCRIPTOR> FindOrAddDescription(const std::string& name, bool& added);
    // Sets up the panel, and creates its controls. False if the panel was closed or released in the process.
    virtual bool ApplyDescription(PaneObject* panel, std::shared_ptr<const PANEL_DESCRIPTOR> description);
    // Returns the descriptions of all controls with a matching name in all panels with a matching name. Each
    // control is listed before the controls inside it.
    std::vector<std::shared_ptr<const CONTROL_DESCRIPTOR>> FindControlDescriptors(const char* panels,
                                                                                  const char* pattern);
    static PanelControl* CloneControl(PanelControl* control, bool recursive);
    // Adds the bounds of a control to the area by which the player can drag a movable panel. Called by
    // PanelControl::Setup.
    void AddControlBounds(const math::rect& bounds) { m_controlBounds.AddRect(bounds); }

    // Adds an empty style. Null if the name is taken.
    std::shared_ptr<BUTTON_STYLE> AddStyle(const std::string& name);
    std::shared_ptr<BUTTON_STYLE> FindStyle(const char* name) const;
    // Null if the style isn't registered.
    const char* FindStyleName(const BUTTON_STYLE* style) const;

    // A rule that chooses the transitions of panels that open or close at the same time, for example when one
    // replaces another. Whenever a panel opens or closes, the first rule whose conditions are met is applied.
    // The functions ignore an empty panel name.
    class AnimState
    {
    public:
        // AddOpenState requires that a panel is open, and AddCloseState that it is closing. `anim` is the
        // index of the transition that this panel then plays: a fade-in for an open panel, a fade-out for a
        // closing one.
        void AddOpenState(const std::string& panel, int anim) { Add(m_open, panel, anim); }
        void AddCloseState(const std::string& panel, int anim) { Add(m_close, panel, anim); }
        // Requires that no panel of this name is open.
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

    // Returns false and changes nothing if texts are already loaded, or if the file isn't a valid text file.
    bool LoadTexts(const std::string& path);
    // If there is no text for the key, returns the key itself.
    const std::u16string& GetText(const std::string& key);
    bool HasText(const std::string& key) const { return m_texts.contains(key); }
    // Like GetText, but also replaces every "$KEY$" in the text by the text of that key.
    std::u16string GetTextExpanded(const std::string& key);
    void SetText(const std::string& key, const std::u16string& text);
    // True for characters that the player can type into an edit box.
    bool IsAlphabetChar(char16_t character) const;

    // --- Data cache ---

    std::uint32_t GetId() override { return FourCC("PNLS"); }
    int GetTableCount() override { return 2; }
    int GetObjectCount(int table) override;
    void Describe(int table, int index, FileMapperEntry& entry) override;
    void AddObject(int table, const char* name, int offset, const char* file) override;
    void FixUp(IFileMapperLoader& loader) override;
    // Reads the record at this offset. Null if its type is unknown, or if it was already read for the same
    // description (see MarkRead).
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override;

private:
    friend class PaneObject;

    struct PanelEntry {
        std::shared_ptr<PANEL_DESCRIPTOR> description;
        // The offset of a description that must still be loaded from the data cache. Otherwise -1.
        int offset = -1;
    };
    using PanelList = std::vector<ref<PaneObject>>;

    // A model at or near a touch. Models directly under the touch are preferred, then the nearest ones. If
    // two are equally near, the one with the nearest centre is preferred.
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

    // Transitions and closing
    void OpenTransition(PaneObject& panel, bool closeOthers);
    void CloseTransition(PaneObject& panel);
    bool PlayAnimState();
    void EndModalState(PaneObject& panel);
    void MoveToClosing(PaneObject& panel);
    void RemoveFromLists(const PaneObject* panel);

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

    // The names and offsets of the styles in the data cache, from AddObject until FixUp creates the styles.
    std::vector<std::pair<std::string, int>> m_cachedStyles;
    // The records read so far for the current description. m_isRead has a flag for each offset in the data
    // cache. m_readOffsets lists the offsets whose flags are set, so that they can be reset.
    std::vector<bool> m_isRead;
    std::vector<int> m_readOffsets;
    int m_readDepth = 0;

    // m_open holds all panels and logos, in order of opening, until they are destroyed. m_shown holds the
    // panels that aren't closing, and m_closing those that are.
    PanelList m_open;
    PanelList m_shown;
    PanelList m_closing;
    // A stack of the music to restore: a modal panel with its own music adds the music that was playing
    // before.
    std::vector<std::string> m_musicBefore;
    math::rect m_controlBounds;

    // Touches that started or ended in this frame.
    std::vector<int> m_pressedTouches;
    std::vector<int> m_releasedTouches;
    std::vector<Candidate> m_pressCandidates;
    std::vector<Candidate> m_releaseCandidates;

    std::map<std::string, std::variant<std::string, int, float>> m_debugValues;
};

// Replaces every '|' by a line break.
std::string BreakLines(const char* text); // nothing calls it
