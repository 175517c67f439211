namespace Ironvale.Game.Core;

/// <summary>Names a class in authored data.</summary>
public sealed class SerializedType
{
    public string m_Type = "";

    /// <summary>Null if there is no such class.</summary>
    public Type? Value
    {
        get => field ??= Engine.Types.Find(m_Type, typeof(object)) ?? Type.GetType(m_Type);
        set;
    }

    public static implicit operator Type?(SerializedType? serialized) => serialized?.Value;
}
