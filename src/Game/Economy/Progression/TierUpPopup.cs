/*
 * Shows the old tier's icon while the figure spawns, swaps it for the new one after
 * LEVEL_SWAP_TIME, and lists the unlocked cards once the spawn animation has ended. Initialize
 * must run first: it stores the faction and tier that OnSpawned later passes to DisplayUnlocks,
 * and removes the cards of the previous run. From the swap on, a press or the back button closes
 * the popup.
 */
namespace Ironvale.Game.UI;

/// <summary>Celebrates a new tier and shows the cards that it unlocks.</summary>
public sealed class TierUpPopup : CelebrationPopup
{
    private readonly List<SimpleUnitPanel> m_UnitPanels = [];
    private Faction m_Faction;
    private int m_Tier;
    /// <summary>
    /// True from Initialize until the icon swap; presses are ignored meanwhile, so a stray tap
    /// can't skip the new tier.
    /// </summary>
    private bool m_Spawning;

    [Authored] public SimpleUnitPanel? TemplateUnitPanel { get; private set; }
    [Authored] public RewardGrid? UnitPanelParent { get; private set; }

    /// <summary>Holds the cards and their count.</summary>
    [Authored] public SceneObject? UnlockPanel { get; private set; }
    [Authored] public Text? UnlockCount { get; private set; }
    [Authored] public Text? TierUpText { get; private set; }
    [Authored] public Text? NewTierText { get; private set; }
    [Authored] public Image? TierIcon { get; private set; }

    public void Initialize(Faction faction, int tier)
    {
        m_Faction = faction;
        m_Tier = tier;
        m_Spawning = true;
        m_UnitPanels.ForEach(static panel => World.Destroy(panel.Object));
        m_UnitPanels.Clear();

        UnlockPanel!.Active = TierUpText!.Object.Active = NewTierText!.Object.Active = false;
        LocUtil.AssignText(NewTierText, $"{LocUtil.Localize("Text_COMMON_Tier")} {tier} · {LocUtil.Localize($"Text_Tier{tier:00}")}");
        // Starts with the tier before, but not below 1: tier 3 starts with icon 2, tier 1 with its
        // own.
        TierIcon!.Sprite = SpriteLoader.GetPvPTierImage(Math.Max(1, tier - 1));
        Spawn(faction);
    }

    public void DisplayUnlocks(Faction faction, int tier)
    {
        // Cards already listed are kept, so a second call adds no duplicates; Initialize empties
        // the list for the next tier.
        if (m_UnitPanels.Count > 0)
            return;
        foreach (SquadData card in TierCards.Of(faction, tier))
        {
            SimpleUnitPanel panel = World.Copy(TemplateUnitPanel!, UnitPanelParent!.Grid!.Transform);
            panel.Initialize(card);
            panel.Get<RewardFace>()?.Show(panel.PortraitImage!.Sprite, card);
            LocUtil.AssignText(panel.Object.GetBelow<Text>(), card.GetTextName());
            m_UnitPanels.Add(panel);
        }

        // A tier without cards leaves the whole panel hidden.
        UnlockPanel!.Active = m_UnitPanels.Count > 0;
        UnitPanelParent!.Fit(m_UnitPanels.Count);
        LocUtil.AssignText(UnlockCount, UI.Util.ResourceQuantity(m_UnitPanels.Count));
    }

    protected override void OnSpawned() => DisplayUnlocks(m_Faction, m_Tier);

    protected override void EachFrame()
    {
        base.EachFrame();
        if (!m_Spawning)
        {
            // Further presses during the despawn do nothing, as OnClose returns early then.
            if (Pointer.Down || AndroidBackButton.IsBackButtonPressed())
                OnClose();
        }
        else if (Timer > LEVEL_SWAP_TIME)
        {
            m_Spawning = false;
            TierUpText!.Object.Active = NewTierText!.Object.Active = true;
            TierIcon!.Sprite = SpriteLoader.GetPvPTierImage(m_Tier);
        }
    }
}
