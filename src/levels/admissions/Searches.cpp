#include "game/GameCreator.h"
#include "shell/story/krAdventureHO.h"

// The two searches, and the word that the story needs of each of their stages.
namespace {
class krAdmissionsHOBase : public krAdventureHO
{
public:
    krAdmissionsHOBase(const char* first, const char* second) : m_first(first), m_second(second) {}

protected:
    StageWords GetStageWords(int stage) const override
    {
        return stage == 1 ? StageWords{.fixed = {m_first}, .excluded = {m_first}}
                          : StageWords{.fixed = {m_second}};
    }

private:
    const char* m_first;
    const char* m_second;
};

struct krAdmissions_ReceptionHO : krAdmissionsHOBase {
    krAdmissions_ReceptionHO() : krAdmissionsHOBase("tweezers", "fire iron") {}
};

struct krAdmissions_MonitorsHO : krAdmissionsHOBase {
    krAdmissions_MonitorsHO() : krAdmissionsHOBase("master key", "billiard ball") {}
};

const RegisterLevel<krAdmissions_ReceptionHO> reception("Reception_HO", "Admissions");
const RegisterLevel<krAdmissions_MonitorsHO> monitors("Monitors_HO", "Admissions");
} // namespace
