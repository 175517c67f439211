namespace Ironvale.Game;

/// <summary>The list of all tiers in the profile, scrolled to the player's own.</summary>
public sealed class PvPInfo : Behaviour
{
    private const float MARGIN = 4;

    private readonly List<PvPTierPanel> m_PvPTierPanels = [];
    private bool m_Initialized;
    private bool m_ForceMoved = true;

    [Authored] public PvPTierPanel? TemplateTierPanel { get; private set; }
    [Authored] public Transform? TierPanelParent { get; private set; }
    [Authored] public ScrollView? Scroll { get; private set; }

    public void Initialize()
    {
        m_ForceMoved = false;
        if (m_Initialized)
        {
            m_PvPTierPanels.ForEach(static panel => panel.ReInit());
            return;
        }

        m_Initialized = true;
        foreach (PvPRank rank in PvpRankDB.GetValues())
        {
            PvPTierPanel panel = World.Copy(TemplateTierPanel!, TierPanelParent!);
            panel.Initialize(rank);
            m_PvPTierPanels.Add(panel);
        }
    }

    /// <summary>Waits until the list has been laid out.</summary>
    protected override void EachFrame()
    {
        if (m_ForceMoved || Scroll!.Content!.Size.Y <= 0)
            return;
        m_ForceMoved = true;

        // The tier before the player's own comes first, so that both are in view in full.
        int own = m_PvPTierPanels.FindIndex(static panel => panel.IsPlayerTier);
        if (own >= 0)
            Scroll.StartAt((RectTransform)m_PvPTierPanels[Math.Max(own - 1, 0)].Transform, MARGIN);
    }
}
