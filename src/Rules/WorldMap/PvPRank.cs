namespace Ironvale.Rules;

/// <summary>A tier of the trophy ladder.</summary>
[Sheet("PvPRanks")]
public sealed class PvPRank : IDataDictItem<int>
{
    public int m_PvPTier = 1;

    /// <summary>The trophies required to reach the tier.</summary>
    public int m_VPUnlocked;

    /// <summary>The player is demoted below this many trophies.</summary>
    public int m_VPDemoted;

    public int GetID() => m_PvPTier;
}
