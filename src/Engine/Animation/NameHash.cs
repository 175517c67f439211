namespace Ironvale.Engine;

/// <summary>Names a parameter or a state of an animator, by text or by its id.</summary>
public readonly record struct NameHash(int Value)
{
    public static implicit operator NameHash(string name) => new(NameId.Of(name));

    public static implicit operator NameHash(int id) => new(id);
}
