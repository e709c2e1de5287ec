#include "game/GameCreator.h"
#include "shell/story/krAdventureHO.h"

// The two searches of the chapter Admissions, with the word that the story needs in each stage, and the words
// that are new in the second stage.
namespace {
class krAdmissionsHOBase : public krAdventureHO
{
public:
    krAdmissionsHOBase(StageWords first, StageWords second)
        : m_first(std::move(first)), m_second(std::move(second))
    {
    }

protected:
    StageWords GetStageWords(int stage) const override { return stage == 1 ? m_first : m_second; }

private:
    const StageWords m_first;
    const StageWords m_second;
};

struct krAdmissions_ReceptionHO : krAdmissionsHOBase {
    krAdmissions_ReceptionHO()
        : krAdmissionsHOBase(
              {.fixed = {"tweezers"}, .excluded = {"tweezers"}},
              {.fixed = {"fire iron"},
               .later = {"gingerbread man", "flask",       "test tubes", "camera",      "tooth",  "drum",
                         "paper clip",      "thermometer", "mortar",     "stethoscope", "record", "skull",
                         "plait",           "mask",        "necktie",    "cat",         "purse",  "doll",
                         "hip flask",       "bell",        "razor"}})
    {
    }
};

struct krAdmissions_MonitorsHO : krAdmissionsHOBase {
    krAdmissions_MonitorsHO()
        : krAdmissionsHOBase(
              {.fixed = {"master key"}, .excluded = {"master key"}},
              {.fixed = {"billiard ball"},
               .later = {"lighthouse", "submarine", "trophy",  "skate",   "headphones", "robot", "rabbit",
                         "aeroplane",  "sock",      "whale",   "thermos", "rocket",     "piggy", "torch",
                         "calculator", "mousetrap", "stapler", "cactus",  "binoculars", "egg",   "dart"}})
    {
    }
};

const RegisterLevel<krAdmissions_ReceptionHO> reception("Reception_HO", "Admissions");
const RegisterLevel<krAdmissions_MonitorsHO> monitors("Monitors_HO", "Admissions");
} // namespace
