#include "world/proof/ProofReader.h"

#include "core/App.h"
#include "core/RunSettings.h"
#include "support/Complaints.h"
#include "ui/PanelManager.h"

#include <thread>

void ProofReader::Read(const std::string& folder)
{
    m_book.emplace(folder);
    // Thousands of lines would stand above the findings.
    App::SetTestMode(false);
    StartGame(false, folder);
    // The loader threads take real time.
    for (int frame = 0; frame < 20'000 && !PanelManager::Instance().FindPanel("MainMenu"); ++frame) {
        RunFrames(1, 0.1f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(PanelManager::Instance().FindPanel("MainMenu"));
    RunFrames(30, 0.1f);
    BecomeKnown();
    // What wasn't read at the start is a chapter.
    for (const std::string& chapter : m_book->folders) {
        const std::string name = static_cast<char>(std::tolower(chapter[0])) + chapter.substr(1);
        if (!HasLogged("Loading:data/" + name + "/") && name != GetRunSettings().language)
            Game().LoadChapter(chapter);
    }
    NoteComplaints("while the documents are read");
}

void ProofReader::NoteComplaints(const std::string& place)
{
    const std::vector<std::string> log = GetLog();
    for (const std::string& line :
         ::GetComplaints({log.begin() + static_cast<long>(m_linesRead), log.end()})) {
        // Most name their place themselves.
        if (line.starts_with("data/"))
            m_faults.insert(line);
        else
            Note(place, line);
    }
    m_linesRead = log.size();
}

std::vector<std::string> ProofReader::TakeFaults()
{
    NoteComplaints("the log");
    const std::set<std::string> faults = std::exchange(m_faults, {});
    return {faults.begin(), faults.end()};
}
