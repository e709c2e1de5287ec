#include "world/proof/ProofReader.h"

#include "core/App.h"
#include "core/StringUtils.h"
#include "support/Complaints.h"

void ProofReader::Read(const std::string& folder)
{
    m_book.emplace(folder);
    // Thousands of lines would stand above the findings.
    App::SetTestMode(false);
    ASSERT_NO_FATAL_FAILURE(StartShell({.folder = folder, .realChapters = true}));
    BecomeKnown();
    // What wasn't read at the start is a chapter.
    for (const std::string& chapter : m_book->folders) {
        if (!HasLogged("Loading:data/" + ToLower(chapter) + "/"))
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
