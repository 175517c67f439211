namespace Ironvale.Game;

/// <summary>A list of behaviours that several templates refer to.</summary>
public abstract class SOTunableList<T> : DataAsset where T : DataAsset, ITunedCopy
{
    [Authored] private TunableList<T> m_List = new();

    public TunableList<T> List => m_List;
}
