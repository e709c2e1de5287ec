#include "adventure/actions/advAction.h"
#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"
#include "shell/story/krAdventure.h"

#include <algorithm>

namespace {
constexpr char COUNT[] = "Mothers_Weights";
constexpr struct {
    const char* action;
    const char* item;
    const char* hint;
} WEIGHTS[] = {{"Weight1", "Mothers_Weight_1", "$ID_HINT_MOTHERS_WEIGHTS_EMPTY"},
               {"Weight2", "Mothers_Weight_2", "$ID_HINT_MOTHERS_WEIGHTS_EMPTY_BLANK"},
               {"Weight3", "Mothers_Weight_3", "$ID_HINT_MOTHERS_WEIGHTS_EMPTY_BLANK"}};
// The pictures of the pan when it contains one, two and three weights. Only the third picture includes the
// weights. In the first two, nodes such as "bg_weights3_Weight1" show the weights, because the player can add
// them in any order.
constexpr const char* PICTURES[] = {"bg_weights3", "bg_weights4", "bg_weights5"};

bool IsWeight(const std::string& action)
{
    return action.find("Weight") != std::string::npos;
}

// The pan that takes three weights, in any order. The data defines what happens when the pan is full.
class krMothers_Weight : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        for (int index = 0; index < std::ssize(PICTURES); ++index)
            Show(FindObject(PICTURES[index]), index < GetCount());
        ShowWeights(GetCount(), "");
    }

    void CreateActions() override
    {
        for (const auto& [action, item, hint] : WEIGHTS)
            AddZoneAction(CreateItemAction(action, "zone_PutLoadsAction", item, hint, 1, true, true));
    }

    bool IsActionAvailable(const std::string& name) override
    {
        return IsWeight(name) || krAdventure::IsActionAvailable(name);
    }

    bool PlayActionVisual(const std::string& name, const advActionParams& params) override
    {
        if (!IsWeight(name))
            return krAdventure::PlayActionVisual(name, params);
        if (GetCount() < std::ssize(PICTURES)) {
            ShowWeights(GetCount() + 1, name);
            FadeIn(FindObject(PICTURES[GetCount()]));
        }
        return true;
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (!IsWeight(name))
            return krAdventure::ExecuteAction(name, params);
        Profile::Instance().SetChapterInt(COUNT, GetCount() + 1, GetChapter());
        return true;
    }

private:
    int GetCount() const { return std::max(Profile::Instance().GetChapterInt(COUNT, GetChapter()), 0); }

    // Shows the weights that are in the pan, and the weight that is being added. Each of the first two
    // pictures has its own nodes for the weights. Only the nodes of the picture for `count` weights are
    // shown.
    void ShowWeights(int count, const std::string& arriving)
    {
        for (const auto& weight : WEIGHTS) {
            const bool isIn = arriving == weight.action || IsActionExecuted(weight.action);
            for (int index = 0; index < std::ssize(PICTURES); ++index)
                Show(FindObject(std::string(PICTURES[index]) + "_" + weight.action),
                     isIn && index == count - 1);
        }
    }
};

const RegisterLevel<krMothers_Weight> registration("Weights_Zoom", "Mothers");
} // namespace
