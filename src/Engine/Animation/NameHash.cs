namespace Ironvale.Engine;

/// <summary>Identifies an animator parameter or state, by name or by hash.</summary>
public readonly record struct NameHash(int Value)
{
    public static implicit operator NameHash(string name) => new(NameId.Of(name));

    public static implicit operator NameHash(int id) => new(id);
}
