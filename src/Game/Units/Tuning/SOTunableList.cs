namespace Ironvale.Game;

/// <summary>A list of behaviours that several templates refer to.</summary>
public abstract class SOTunableList<TList, T> : DataAsset
    where TList : TunableList<T>, new()
    where T : DataAsset, ITunedCopy
{
    [Authored] private TList m_List = new();

    public TList List => m_List;
}
