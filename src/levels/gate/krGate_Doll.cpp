#include "adventure/inventory/advInventory.h"
#include "anim/Animator.h"
#include "audio/SoundManager.h"
#include "game/achievements/AchievementManager.h"
#include "levels/gate/GateShared.h"
#include "minigames/BoardNodes.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "shell/diary/krDiary.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr int DOLL_PAGE = 3;

// Close-up of the doll, who sits on the gloves. Once clicked, she flies into the bar and gives the hints from
// then on.
class krGate_Doll : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        Show(FindObject("doll"), !IsSet(DOLL_FOUND));
        Show(FindObject("doll_light"), !IsSet(DOLL_FOUND));
        Show(FindObject("glove"), !IsActionExecuted("GetKey"));
        AddOutdoorAmbience();
    }

    void CreateActions() override
    {
        AddZoneAction(CreateAction("GetDoll", "zone_doll", true, true));
        AddZoneAction(CreateAction("GetKey", "zone_key", true, true));
        AddZoneAction(CreateHintAction("HintCandle", "zone_candle", "$ID_HINT_GATE_GARDEN_CANDLE"));
        AddLocationAction(CreateHintAction("HintDoll", "", "$ID_HINT_GATE_GARDEN_DOLL"));
    }

    bool IsActionAvailable(const std::string& name) override
    {
        if (name == "GetKey")
            return IsSet(DOLL_FOUND);
        return name == "GetDoll" || name == "HintDoll" || name == "HintCandle" ||
               krAdventure::IsActionAvailable(name);
    }

    bool PlayActionVisual(const std::string& name, const advActionParams& params) override
    {
        if (name == "GetDoll") {
            FlyDollToBar();
            AchievementManager::Instance().Unlock("CertainPartGame1", -1, true);
            SetTutorialText("$ID_HINT_GATE_DOLL_TAKEN");
        } else if (name == "GetKey") {
            FadeOut(FindObject("glove"));
            AddItemToInventory("Gate_Garden_Gloves", params.GetZoneNode(), advInventory::SCALE_IN_SCENES);
        } else {
            return krAdventure::PlayActionVisual(name, params);
        }
        PlaySoundEffect("add_item");
        return true;
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (name != "GetDoll")
            return krAdventure::ExecuteAction(name, params);
        SetValue(DOLL_FOUND);
        krDiary::OpenPage(GATE_DIARY, DOLL_PAGE, krDiary::STORY);
        return true;
    }

private:
    Model* FindInBar(const char* name) const
    {
        return GetMenuZoneRoot() ? FindObject(name, GetMenuZoneRoot()) : nullptr;
    }

    void FlyDollToBar()
    {
        constexpr float flightTime = 1;
        constexpr int aboveTheBar = 5000;
        FadeOut(FindInBar("HintButton2"), 0.5f);
        FadeOut(FindObject("doll_light"), 0.2f);
        krGameManager::Instance().BlockInput(flightTime + 0.1f);

        Model* doll = FindObject("doll");
        Model* seat = FindInBar("doll");
        if (!doll || !seat) {
            OnDollArrived(doll);
            return;
        }
        doll->SetSort(aboveTheBar, true, false);
        const math::vector2 target = ConvertPoint(seat->GetWorldPosition(), nullptr, doll->GetParent());
        if (Animator* flight =
                doll->MoveToWithCallback(target, flightTime, &krGate_Doll::OnDollArrived, this))
            flight->AddByName("fd_fly");
    }

    void OnDollArrived(TransformNode* flown)
    {
        if (IsClosed())
            return;
        Show(flown, false);
        Show(FindInBar("HintButton"));
        Model* seat = FindInBar("doll");
        if (!seat)
            return;
        FadeIn(seat, 0.3f);
        if (ParticleEmitter* sparks = ParticleManager::Instance().CreateEmitter(seat, "doll_change", 0, 0)) {
            sparks->SetLayer(50, false);
            sparks->SetSort(100, true, true);
        }
    }
};

const RegisterLevel<krGate_Doll> registration("doll_zoom", "Gate");
} // namespace
