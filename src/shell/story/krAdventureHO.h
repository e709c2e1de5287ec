#pragma once

#include "shell/story/krAdventure.h"

// A hidden-object scene. It starts the search of its stage (HOStage.h) when it opens; at the end it gives
// that stage's reward from its panel's attribute "items", and leads to the place in "goto".
//
// Registered as it is, it draws all words by chance. A scene whose story needs certain ones names them:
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
    // Not while he reads the card that explains the search.
    bool CanAct() const override;

    // --- The end ---

    void OnComplete() override;
    bool Update(float time) override;
    void OnInputBlocked(bool blocked) override;

protected:
    // Names of the scene's nodes.
    struct StageWords {
        // Always on the list, unless they have been found.
        std::vector<std::string> fixed = {};
        // Never drawn by chance.
        std::vector<std::string> excluded = {};
        // Of the second stage: drawn by chance, but new in the picture, so that nobody goes by memory. The
        // first neither draws nor shows these, nor what is fixed for the second.
        std::vector<std::string> later = {};
    };
    virtual StageWords GetStageWords(int /*stage*/) const { return {}; }

private:
    void LaunchStage();
    void ChooseWords(int stage, int count);
    std::vector<std::string> GetLaterWords() const;
    void GiveReward();

    // The close button of the inner close-ups.
    ref<PaneObject> m_overlay;
    bool m_replayOver = false;
};
