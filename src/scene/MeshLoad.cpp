// Loaders of mesh documents: "Mesh" with its "Transform", "Vertex", "Face" and "Material" elements.

#include "core/Log.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "scene/sprites/Sprite3D.h"

namespace {
// Keeps the sprite found by Load, so that the loaders of the inner elements can ask for it through
// GetSprite.
class MeshLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        // The sprite comes from the parent given to the document, not from the parent element.
        m_sprite = dynamic_cast<Sprite3D*>(element.GetDocument().GetParent());
        if (!m_sprite) {
            Log("%s: <Mesh> can only be used for a 3D sprite", element.GetPlace().c_str());
            element.LeaveOut();
            return;
        }
        m_sprite->GetMesh().textureSets = Attribute("num_txt", element).AsInt();
        m_sprite->GetMesh().vertexColors = Attribute("color", element).AsBool();
        // Start from a default transform. A "Transform" element inside the mesh replaces it later,
        // in ReadTransform.
        m_sprite->SetTransform({});
    }

    // Returns the sprite that receives an element inside "Mesh". Null if the element is somewhere else, or if
    // its "Mesh" has no sprite.
    static Sprite3D* GetSprite(ILoadable* parent, IElementLoad& element)
    {
        const auto* mesh = dynamic_cast<MeshLoad*>(parent);
        if (!mesh)
            Log("%s: <%s> must be in a <Mesh>", element.GetPlace().c_str(), element.GetName());
        // A "Mesh" without a sprite has already logged its own message in Load, so its inner
        // elements are left out without another one.
        if (mesh && mesh->m_sprite)
            return mesh->m_sprite;
        element.LeaveOut();
        return nullptr;
    }

private:
    Sprite3D* m_sprite = nullptr;
};

// Loads an element inside "Mesh" into the sprite.
template <void (*Read)(Sprite3D& sprite, IElementLoad& element)>
class PartLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // This null test lets the Read functions take a reference and do without a check of their
        // own.
        if (Sprite3D* sprite = MeshLoad::GetSprite(parent, element))
            Read(*sprite, element);
    }
};

void ReadTransform(Sprite3D& sprite, IElementLoad& element)
{
    math::matrix4 transform;
    for (int i = 0; i < 16; ++i) {
        // The attribute names run from "_11" to "_44", with the row first: i = 6 gives '1' + 1 and
        // '1' + 2, so "_23".
        const char name[] = {'_', static_cast<char>('1' + i / 4), static_cast<char>('1' + i % 4), '\0'};
        const Attribute attribute(name, element);
        // A missing attribute leaves the cell as the default matrix has it.
        if (attribute.AsString())
            transform.m[i] = attribute.AsFloat();
    }
    sprite.SetTransform(transform);
}

void ReadVertex(Sprite3D& sprite, IElementLoad& element)
{
    const auto read = [&](const char* name) { return Attribute(name, element).AsFloat(); };
    sprite.GetMesh().vertices.push_back({read("x"), read("y"), read("z"), read("nx"), read("ny"), read("nz"),
                                         element.GetColor(), read("tx"), read("ty"), read("tx1"),
                                         read("ty1")});
}

void ReadFace(Sprite3D& sprite, IElementLoad& element)
{
    // A negative number wraps around in the cast: -1 becomes 4294967295.
    const auto read = [&](const char* name) {
        return static_cast<std::uint32_t>(Attribute(name, element).AsInt());
    };
    sprite.GetMesh().faces.push_back({{read("id0"), read("id1"), read("id2")}, read("mtl")});
}

void ReadMaterial(Sprite3D& sprite, IElementLoad& element)
{
    // The current count is the index after the last material, so a new material goes to the end.
    // If both attributes are given, the texture wins. With neither, no material is set.
    if (const char* texture = Attribute("texture", element).AsString())
        sprite.SetMaterialTexture(sprite.GetMaterialCount(), texture);
    else if (const char* model = Attribute("model", element).AsString())
        sprite.SetMaterialFromModel(sprite.GetMaterialCount(), model);
}

const RegisterElement<MeshLoad> mesh("Mesh");
const RegisterElement<PartLoad<ReadTransform>> transform("Transform");
const RegisterElement<PartLoad<ReadVertex>> vertex("Vertex");
const RegisterElement<PartLoad<ReadFace>> face("Face");
const RegisterElement<PartLoad<ReadMaterial>> material("Material");
} // namespace
