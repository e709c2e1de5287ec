#include "audio/SoundManager.h"
#include "levels/gate/GateShared.h"
#include "shell/diary/krDiary.h"

namespace {
constexpr int POSTCARD_PAGE = 1;

// Boxes that the removal men have left by the wall. The player opens them, and finds the crowbar in one box
// and a postcard in another.
class krGate_Crates : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        InitBoxes();
        ShowBoxStates(true);
        Show(FindObject("fact_01"), !krDiary::IsPageOpened(GATE_DIARY, POSTCARD_PAGE, krDiary::STORY));
        AddForestSounds(*this);
    }

    void CreateActions() override
    {
        // Add this action before the actions of the boxes. Otherwise, automatic play would close the lid over
        // the postcard again.
        AddZoneAction(CreateAction("GetFact", "zone_fact", true, false));
        CreateBoxActions("Gate_crates");
        if (advActionBase* crowbarBox = FindAction("zone_box20_open"))
            crowbarBox->SetImportantFlag(true);
    }

    bool IsActionAvailable(const std::string& name) override
    {
        return name == "GetFact" ? IsSet("Gate_crates_box11_opened") : krAdventure::IsActionAvailable(name);
    }

    bool PlayActionVisual(const std::string& name, const advActionParams& params) override
    {
        // Play the sound of the box. If the action runs without a click, `params` may contain no zone, so
        // there is no sound.
        if (const Model* zone = params.GetZoneNode(); zone && name.find("_open") != std::string::npos) {
            if (const char* sound = zone->GetAttributeString("sound"))
                PlaySoundEffect(sound);
        }
        if (name != "GetFact")
            return krAdventure::PlayActionVisual(name, params);

        Show(FindObject("fact_01"), false);
        krDiary::Instance().AddFact(GATE_DIARY, POSTCARD_PAGE, nullptr);
        SetValue("Gate_crates_fact_get");
        SetTutorialText("$ID_HINT_GATE_POSTCARD");
        return true;
    }
};

const RegisterLevel<krGate_Crates> registration("crates", "Gate");
} // namespace
