namespace Ironvale.Game.Core;

/// <summary>Names a class in authored data.</summary>
/// <remarks>Unused: content gives the name of a class directly.</remarks>
public sealed class SerializedType
{
    public string m_Type = "";

    /// <summary>Null unless the game or the engine has such a class.</summary>
    public Type? Value
    {
        get => field ??= Engine.Types.Find(m_Type);
        set;
    }

    public static implicit operator Type?(SerializedType? serialized) => serialized?.Value;
}
