/*
 * Extends the action list so that a row shows its action's sound file and whether that file exists
 * in the chapter's folder, and writes out the names whenever a non-empty list is laid out.
 */
#include "adventure/scene/advSoundsList.h"

#include "adventure/scene/advAdventure2.h"
#include "loading/file.h"
#include "platform/System.h"
#include "scene/sprites/SpriteText.h"

bool advSoundsList::Open(const std::string& panelName)
{
    // Set before the base class opens the panel, because SetupRow needs the folder to look for the
    // files.
    m_folder = "sound/" + m_scene->GetChapter() + "/";
    if (!advActionList::Open(panelName))
        return false;
    if (Model* caption = GetPanel()->FindChild<Model>("SOUND_Debug_Folder"))
        caption->SetText("Folder: " + m_folder);
    return true;
}

void advSoundsList::Layout()
{
    advActionList::Layout();
    if (!m_scene || m_rows.empty())
        return;
    std::string report;
    for (std::size_t i = 0; i < m_rows.size(); ++i)
        report += std::to_string(i) + ")\t" + m_scene->GetSoundFile(*m_rows[i].action) + "\n";
    System::ReplaceFile("location sounds.txt", report.data(), report.size());
}

void advSoundsList::SetupRow(int index, const Row& row)
{
    const std::string name = m_scene->GetSoundFile(*row.action);
    row.label->GetTextSprite()->SetColor(file::Exists(m_folder + name) ? 0xFF44FF44 : 0xFFFF0000);
    row.label->SetText(name);
    advActionList::SetupRow(index, row);
}
