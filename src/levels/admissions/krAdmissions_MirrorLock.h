#pragma once

#include "levels/admissions/krAdmissions_Dials.h"

// The lock behind the mirror: ten digits on a dial, and a handle that goes down before the close-up closes.
class krAdmissions_MirrorLock : public krAdmissions_Dials
{
public:
    krAdmissions_MirrorLock();

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;

protected:
    explicit krAdmissions_MirrorLock(const Lock& lock) : krAdmissions_Dials(lock) {}

    void ShowOpening() override;
    void OnOpened() override;

private:
    void OnHandleDown();

    bool m_handleMoves = false;
};
