namespace Ironvale.Game;

/// <summary>A single value that several templates share.</summary>
/// <remarks>Unused: no asset refers to others in this way.</remarks>
public abstract class SOValue<T> : DataAsset
{
    [Authored] private T m_Value = default!;

    public T Value => m_Value;
}
