#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

#include "ui/Functors.h"
#include "ui/PanelManager.h"
#include "ui/descriptions/CacheRecord.h"

#include <typeinfo>

CONTROL_DESCRIPTOR::~CONTROL_DESCRIPTOR()
{
    // Free the list in a loop: for a long list, a recursion could overflow the stack.
    std::shared_ptr<CONTROL_DESCRIPTOR> next = std::move(nextSibling);
    while (next && next.use_count() == 1)
        next = std::move(next->nextSibling);
}

std::unique_ptr<CONTROL_DESCRIPTOR> CONTROL_DESCRIPTOR::Create(std::uint32_t kind)
{
    std::unique_ptr<CONTROL_DESCRIPTOR> record;
    switch (kind) {
    case CONTROL_PLAIN:
    case CONTROL_PROGRESS:
    case CONTROL_PARTICLE:
        record = std::make_unique<CONTROL_DESCRIPTOR>();
        break;
    case CONTROL_BUTTON:
    case CONTROL_CHECKBOX:
        record = std::make_unique<BUTTON_DESCRIPTOR>();
        break;
    case CONTROL_EDITBOX:
        record = std::make_unique<EDITOR_DESCRIPTOR>();
        break;
    case CONTROL_SLIDER:
        record = std::make_unique<SLIDER_DESCRIPTOR>();
        break;
    default:
        return nullptr;
    }
    record->type = kind;
    return record;
}

bool CONTROL_DESCRIPTOR::TakeFrom(LOCALE_DESCRIPTOR& other)
{
    auto* control = dynamic_cast<CONTROL_DESCRIPTOR*>(&other);
    if (!control)
        return false;
    name = std::move(control->name);
    position = control->position;
    scale = control->scale;
    rotation = control->rotation;
    model = std::move(control->model);
    nextSibling = std::move(control->nextSibling);
    firstChild = std::move(control->firstChild);
    type = control->type;
    text = std::move(control->text);
    absolute = control->absolute;
    showChildren = control->showChildren;
    hidden = control->hidden;
    animation = std::move(control->animation);
    animTime = control->animTime;
    animOffset = control->animOffset;
    animDelay = control->animDelay;
    flags = control->flags;
    data = control->data;
    sort = control->sort;
    attributes = std::move(control->attributes);
    return true;
}

std::unique_ptr<LOCALE_DESCRIPTOR> CONTROL_DESCRIPTOR::CreateNew() const
{
    return std::make_unique<CONTROL_DESCRIPTOR>();
}

void CONTROL_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(type);
    SaveLocale(saver);
    SaveKind(saver);
    WriteText(saver, name);
    saver.WriteVector2(position);
    saver.WriteVector2(scale);
    saver.WriteFloat(rotation);
    WriteText(saver, model);
    saver.WriteUInt(saver.WriteObjectRef(nextSibling.get()));
    saver.WriteUInt(saver.WriteObjectRef(firstChild.get()));
    saver.WriteUInt(saver.WriteObjectRef(text.get()));
    saver.WriteUInt(saver.WriteObjectRef(attributes.get()));
    saver.WriteBool(absolute);
    saver.WriteBool(showChildren);
    saver.WriteBool(hidden);
    WriteText(saver, animation);
    saver.WriteFloat(animTime);
    saver.WriteFloat(animOffset);
    saver.WriteFloat(animDelay);
    saver.WriteUInt(flags);
    saver.WriteInt(data);
    saver.WriteInt(sort);

    SaveVariants(saver);
    SaveList(saver, firstChild.get());
    if (text)
        saver.WriteObject(text.get());
    if (attributes)
        saver.WriteObject(attributes.get());
}

void CONTROL_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    const std::uint32_t nextVariant = LoadLocale(loader);
    LoadKind(loader);
    name = ReadText(loader);
    position = loader.ReadVector2();
    scale = loader.ReadVector2();
    rotation = loader.ReadFloat();
    model = ReadText(loader);
    m_nextOffset = loader.ReadUInt();
    const std::uint32_t childOffset = loader.ReadUInt();
    const std::uint32_t textOffset = loader.ReadUInt();
    const std::uint32_t attributeOffset = loader.ReadUInt();
    absolute = loader.ReadBool();
    showChildren = loader.ReadBool();
    hidden = loader.ReadBool();
    animation = ReadText(loader);
    animTime = loader.ReadFloat();
    animOffset = loader.ReadFloat();
    animDelay = loader.ReadFloat();
    flags = loader.ReadUInt();
    data = loader.ReadInt();
    sort = loader.ReadInt();

    firstChild = LoadList(loader, owner, childOffset);
    text = CreateReferenced<TEXT_DESCRIPTOR>(loader, owner, textOffset);
    attributes = CreateReferenced<ATTRIBUTE_DESCRIPTOR>(loader, owner, attributeOffset);
    LoadVariants(loader, owner, nextVariant);
}

void CONTROL_DESCRIPTOR::SaveList(IFileMapperSaver& saver, CONTROL_DESCRIPTOR* first)
{
    for (CONTROL_DESCRIPTOR* control = first; control; control = control->nextSibling.get())
        saver.WriteObject(control);
}

std::shared_ptr<CONTROL_DESCRIPTOR> CONTROL_DESCRIPTOR::LoadList(IFileMapperLoader& loader,
                                                                 IFileMapper& owner, std::uint32_t offset)
{
    std::shared_ptr<CONTROL_DESCRIPTOR> first;
    std::shared_ptr<CONTROL_DESCRIPTOR>* link = &first;
    while ((*link = CreateReferenced<CONTROL_DESCRIPTOR>(loader, owner, offset))) {
        offset = (*link)->m_nextOffset;
        link = &(*link)->nextSibling;
    }
    return first;
}

bool BUTTON_DESCRIPTOR::TakeFrom(LOCALE_DESCRIPTOR& other)
{
    auto* button = dynamic_cast<BUTTON_DESCRIPTOR*>(&other);
    if (!button)
        return false;
    actions = std::move(button->actions);
    shortcuts = std::move(button->shortcuts);
    silence = button->silence;
    press = button->press;
    style = std::move(button->style);
    return CONTROL_DESCRIPTOR::TakeFrom(other);
}

std::unique_ptr<LOCALE_DESCRIPTOR> BUTTON_DESCRIPTOR::CreateNew() const
{
    return std::make_unique<BUTTON_DESCRIPTOR>();
}

void BUTTON_DESCRIPTOR::SaveKind(IFileMapperSaver& saver)
{
    saver.WriteUInt(static_cast<std::uint32_t>(actions.size()));
    for (const Action& action : actions) {
        saver.WriteUInt(Functors::Instance().GetActionKey(action.index));
        WriteText(saver, action.param);
    }
    saver.WriteUInt(static_cast<std::uint32_t>(shortcuts.size()));
    for (unsigned char key : shortcuts)
        saver.WriteUInt(key);
    saver.WriteBool(silence);
    saver.WriteBool(press);
    saver.WriteUInt(saver.WriteStringRef(PanelManager::Instance().FindStyleName(style.get())));
}

void BUTTON_DESCRIPTOR::LoadKind(IFileMapperLoader& loader)
{
    actions.resize(static_cast<size_t>(loader.ReadCount(8)));
    for (Action& action : actions) {
        action.index = Functors::Instance().FindActionByKey(loader.ReadUInt());
        action.param = ReadText(loader);
    }
    shortcuts.resize(static_cast<size_t>(loader.ReadCount(4)));
    for (unsigned char& key : shortcuts)
        key = static_cast<unsigned char>(loader.ReadUInt());
    silence = loader.ReadBool();
    press = loader.ReadBool();
    style = PanelManager::Instance().FindStyle(loader.GetString(loader.ReadUInt()));
}

bool EDITOR_DESCRIPTOR::TakeFrom(LOCALE_DESCRIPTOR& other)
{
    auto* editor = dynamic_cast<EDITOR_DESCRIPTOR*>(&other);
    if (!editor)
        return false;
    okButton = std::move(editor->okButton);
    cancelButton = std::move(editor->cancelButton);
    maxLength = editor->maxLength;
    cursor = editor->cursor;
    return CONTROL_DESCRIPTOR::TakeFrom(other);
}

std::unique_ptr<LOCALE_DESCRIPTOR> EDITOR_DESCRIPTOR::CreateNew() const
{
    return std::make_unique<EDITOR_DESCRIPTOR>();
}

void EDITOR_DESCRIPTOR::SaveKind(IFileMapperSaver& saver)
{
    WriteText(saver, okButton);
    WriteText(saver, cancelButton);
    saver.WriteInt(maxLength);
    saver.WriteUInt(cursor);
}

void EDITOR_DESCRIPTOR::LoadKind(IFileMapperLoader& loader)
{
    okButton = ReadText(loader);
    cancelButton = ReadText(loader);
    maxLength = loader.ReadInt();
    cursor = loader.ReadUInt();
}

bool SLIDER_DESCRIPTOR::TakeFrom(LOCALE_DESCRIPTOR& other)
{
    auto* slider = dynamic_cast<SLIDER_DESCRIPTOR*>(&other);
    if (!slider)
        return false;
    offset = slider->offset;
    return CONTROL_DESCRIPTOR::TakeFrom(other);
}

std::unique_ptr<LOCALE_DESCRIPTOR> SLIDER_DESCRIPTOR::CreateNew() const
{
    return std::make_unique<SLIDER_DESCRIPTOR>();
}

void SLIDER_DESCRIPTOR::SaveKind(IFileMapperSaver& saver)
{
    saver.WriteInt(offset);
}

void SLIDER_DESCRIPTOR::LoadKind(IFileMapperLoader& loader)
{
    offset = loader.ReadInt();
}
