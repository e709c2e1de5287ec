#pragma once

#include "shell/story/krAdventure.h"

// A hidden-object scene. It has one or two searches, stage 1 and stage 2, which the player plays at different
// points of the story. When the scene opens, it starts the current one (see HOStage.h). When the search ends,
// the player gets the reward for this search from the panel's attribute "items", and travels to the place in
// the attribute "goto".
//
// By default, all words are chosen at random. If the story needs certain words, override GetStageWords:
//
//     StageWords GetStageWords(int stage) const override
//     {
//         return stage == 1 ? StageWords{{"tweezers"}, {"tweezers"}} : StageWords{{"fire iron"}};
//     }
class krAdventureHO : public krAdventure
{
public:
    // --- The start ---

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void SetupZoomZones() override;
    void CreateActions() override;
    bool IsActionAvailable(const std::string& name) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    void SelectHOItems(int count, int shapes) override;
    std::string GetGameplayPanelName() const override;

    // --- The search, and the close-ups inside it ---

    void FlyFoundItem(Model* node, math::vector2 target, NodeCallback effect) override;
    void ShowCrazyCursor() override {}
    PaneObject* OpenScenePanel(const std::string& name) override;
    bool OpenZoom(Model* zone) override;
    void HideZoomFrame() override;
    bool ShowHint() override;
    // Also false while the player reads the card that explains the search.
    bool CanAct() const override;

    // --- The end ---

    void OnComplete() override;
    bool Update(float time) override;
    void OnInputBlocked(bool blocked) override;

protected:
    // Rules for choosing the words of a search. Each entry is the name of a node in the scene.
    struct StageWords {
        // Words that are always on the list, unless the player has already found their objects.
        std::vector<std::string> fixed = {};
        // Words that are never chosen at random.
        std::vector<std::string> excluded = {};
        // Only used for stage 2: words that the second search may choose at random. The first search neither
        // lists these words nor shows their objects, because the player would otherwise already know where
        // the objects are. A replay consists of the first search only, which can then use these words.
        //
        // The `fixed` words of stage 2 never appear in the first search, not even in a replay.
        std::vector<std::string> later = {};
    };
    virtual StageWords GetStageWords(int /*stage*/) const { return {}; }

private:
    void LaunchStage();
    void ChooseWords(int stage, int count);
    std::vector<std::string> GetLaterWords() const;
    void GiveReward();

    // The panel with the close button for the close-ups inside the search.
    ref<PaneObject> m_closeButtonPanel;
    bool m_replayOver = false;
};
