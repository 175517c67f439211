namespace Ironvale.Game;

/// <summary>A single value that several templates share.</summary>
public abstract class SOValue<T> : DataAsset
{
    [Authored] private T m_Value = default!;

    public T Value => m_Value;
}
