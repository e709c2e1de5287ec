#include "tutorial/TutorialManager.h"

#include "core/Log.h"
#include "core/Signal.h"
#include "loading/cache/FileMapperLoad.h"
#include "tutorial/TutorialCD.h"

#include <algorithm>
#include <utility>

namespace {
const RegisterFileMapper<TutorialManager> chunk(FourCC("TUTL"));

enum Table { TABLE_TUTORIALS = 0, TABLE_EVENTS = 1 };
} // namespace

TutorialManager::TutorialManager()
    : m_eventNames{"BEGIN", "CLICK", "ANIM", "BACK"},
      m_factory([]() -> std::unique_ptr<Tutorial> { return std::make_unique<TutorialCD>(); })
{
}

TutorialManager::~TutorialManager() = default;

bool TutorialManager::BindTutorial(const std::string& name, TransformNode* panel)
{
    Tutorial* tutorial = GetTutorial(name);
    if (tutorial)
        tutorial->Activate(panel);
    return tutorial != nullptr;
}

bool TutorialManager::StartTutorial(const std::string& name, TransformNode* panel)
{
    if (!BindTutorial(name, panel))
        return false;
    PostClick();
    return true;
}

Tutorial* TutorialManager::GetTutorial(const std::string& name)
{
    const auto entry = m_tutorials.find(name);
    return entry != m_tutorials.end() ? Load(entry->second) : nullptr;
}

Tutorial* TutorialManager::Load(Entry& entry)
{
    // Reset the offset before loading, so that a damaged tutorial isn't read again at every request.
    if (const int offset = std::exchange(entry.offset, -1); !entry.tutorial && offset >= 0) {
        entry.tutorial =
            CreateReferenced<Tutorial>(FileMapperLoad::Instance(), *this, static_cast<std::uint32_t>(offset));
        if (!entry.tutorial)
            Log("TutorialManager: the data cache holds no tutorial at %i", offset);
    }
    return entry.tutorial.get();
}

Tutorial* TutorialManager::CreateTutorial(const std::string& name)
{
    if (m_tutorials.contains(name)) {
        Log("Tutorial %s exists", name.c_str());
        return nullptr;
    }
    std::unique_ptr<Tutorial> tutorial = m_factory();
    return tutorial ? (m_tutorials[name].tutorial = std::move(tutorial)).get() : nullptr;
}

void TutorialManager::PostEvent(int column)
{
    EmitSignal(SIGNAL_TUTORIAL_EVENT, column);
}

// --- Data cache ---

int TutorialManager::GetObjectCount(int table)
{
    return static_cast<int>(table == TABLE_EVENTS ? m_eventNames.size() : m_tutorials.size());
}

void TutorialManager::Describe(int table, int index, FileMapperEntry& entry)
{
    entry = {nullptr, "unknown", {}, 0};
    if (index < 0 || index >= GetObjectCount(table))
        return;
    if (table == TABLE_EVENTS) {
        entry.name = m_eventNames[static_cast<size_t>(index)];
    } else {
        const auto found = std::next(m_tutorials.begin(), index);
        entry.name = found->first;
        // This function is called to write a new data cache, which can only store loaded tutorials. If this
        // tutorial is still in the open cache, load it now.
        entry.object = Load(found->second);
    }
}

void TutorialManager::AddObject(int table, const char* name, int offset, const char*)
{
    if (table == TABLE_TUTORIALS) {
        Entry& entry = m_tutorials[name];
        if (entry.tutorial)
            entry.tutorial->Deactivate();
        entry = {nullptr, offset};
    } else if (std::find(m_eventNames.begin(), m_eventNames.end(), name) == m_eventNames.end()) {
        // A cache also lists the built-in events. Adding an event twice would shift the columns of the events
        // after it.
        AddEventName(name);
    }
}

IFileMapperObject* TutorialManager::CreateAt(IFileMapperLoader& loader, int offset)
{
    return CreateObjectAt(loader, *this, offset, m_factory);
}
