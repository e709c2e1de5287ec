#include "levels/intro/Prologue.h"
#include "tutorial/TutorialManager.h"

namespace {
// The postman, seen through the peephole of the door.
class krIntro_PeepHole : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        AddKnocking(*this);
    }

    void CreateActions() override
    {
        AddLocationAction(CreateHintAction("HintPeepHole", "", "$ID_HINT_INTRO_DOOR_PEEPHOLE"));
        AddLocationAction(CreateAction("Tutorial", "", true, false));
    }

    bool IsActionAvailable(const std::string& name) override
    {
        return name == "HintPeepHole" || name == "Tutorial" || krAdventure::IsActionAvailable(name);
    }

    bool PlayActionVisual(const std::string& name, const advActionParams& params) override
    {
        if (name != "Tutorial")
            return krAdventure::PlayActionVisual(name, params);
        TutorialManager::Instance().PostClick();
        return true;
    }
};

const RegisterLevel<krIntro_PeepHole> registration("glazok_zoom", "Intro");
} // namespace
