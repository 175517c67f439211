namespace Ironvale.Game;

/// <summary>A shared list of passives that is neither copied nor tuned.</summary>
public sealed class PassiveList : DataAsset
{
    [Authored] private List<Passive2> m_References = [];

    public IReadOnlyList<Passive2> References => m_References;
}
