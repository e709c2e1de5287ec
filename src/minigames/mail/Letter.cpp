#include "minigames/mail/Letter.h"

#include "minigames/mail/MailPanels.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

void Letter::Open()
{
    Close();
    read = true;
    m_panel = PanelManager::Instance().AddPanel("Admission_EMail1_Letter");
    if (m_panel)
        ShowMailText(*m_panel.Get(), "text", text);
    EnableSendButton();
}

void Letter::Send()
{
    draft = false;
    EnableSendButton();
}

void Letter::Close()
{
    CloseMailPanel(m_panel);
}

void Letter::EnableSendButton() const
{
    if (PanelControl* button = m_panel ? m_panel->FindChild<PanelControl>("btn_send") : nullptr)
        button->SetEnabled(draft);
}
