/*
 * Shows who fought and lets the player pay metal to heal the injured at once. SetUpUnits rebuilds
 * the portraits and the crew picture from the cards of the battle, while the supply button, its
 * price and the drying time follow the equipped squad. A click leads to Resupply, directly or
 * through the prompt for missing metal, and Resupply heals first and then refreshes both.
 */
namespace Ironvale.Game.UI;

/// <summary>The last panel: the squad, and the button that dries out its soaked members.</summary>
public sealed partial class BattleRewards
{
    [Authored] private SceneObject m_UnitsPanel = null!;
    [Authored] private Grid m_UnitsLayout = null!;
    [Authored] private SimpleUnitPanel m_UnInjuredUnitPanel = null!;
    [Authored] private SimpleUnitPanel m_InjuredUnitPanel = null!;

    /// <summary>Says what it means to be soaked, next to the button.</summary>
    [Authored] private SceneObject m_Soaked = null!;

    /// <summary>How long it takes until all have dried by themselves.</summary>
    [Authored] private Text m_DryingText = null!;

    /// <summary>Shown in place of that and the button if nobody has to dry.</summary>
    [Authored] private SceneObject m_AllDry = null!;
    [Authored] private CrewLineup m_Crew = null!;

    [Authored] private SceneObject m_StartSupplyAllContainer = null!;
    [Authored] private Button m_StartSupplyAllButton = null!;
    [Authored] private Text m_StartSupplyAllCostText = null!;

    /// <summary>
    /// OfType drops nulls, so an empty hero slot is no problem. The query is run anew on each use
    /// and so sees the current squad.
    /// </summary>
    private static IEnumerable<RosterUnit> Squad =>
        PreBattleManager.GetEquippedUnits().Append(PreBattleManager.GetEquippedHero()).OfType<RosterUnit>();

    public void UpdateSupplyButtonStates()
    {
        int injured = Squad.Count(static unit => unit.IsInjured());
        m_StartSupplyAllContainer.Active = m_Soaked.Active = injured > 0;
        m_AllDry.Active = injured == 0;
        // Has to come before Max, which throws on an empty sequence.
        if (injured == 0)
            return;
        // The longest time counts: with 120 and 300 seconds left, all are dry after 300.
        long drying = Squad.Max(static unit => unit.GetInjuryDurationRemaining());
        m_DryingText.Value = LocUtil.Localize("Text_Battle_DryIn", Util.SecondsToDayHrMin(drying));

        Prices.Write(m_StartSupplyAllCostText, CurrencyType.Metal, PreBattleManager.GetTotalUnitStartSupplyCost());
    }

    public void OnStartSupplyAllButtonClicked()
    {
        int cost = PreBattleManager.GetTotalUnitStartSupplyCost();
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, cost))
        {
            // Nothing is healed yet. The prompt gets a callback that heals without a second check
            // of the cost.
            CantAffordResupplyScreen.Prompt(cost, CurrencyType.Metal, () => Resupply(skipCostCheck: true));
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        Resupply(skipCostCheck: false);
    }

    /// <summary>The cards that have fought: the player's own, and stand-ins for those that the map has lent.</summary>
    private static IEnumerable<RosterUnit> GetFighters() => BattleInitData.Get().GetCards().Select(static card =>
    {
        // Built for every card, as its core ID is what the player's own units are compared with.
        // It is also the fallback if the squad has no match.
        var lent = new RosterUnit();
        lent.Init(card.ID, 1);
        return card.Source == BattleInitData.BattleCardSource.Self ? Squad.FirstOrDefault(own => own.GetCoreID() == lent.GetCoreID()) ?? lent : lent;
    });

    private void Resupply(bool skipCostCheck)
    {
        PreBattleManager.Get()!.TryCompleteHealEquippedUnits(skipCostCheck);
        PlaySound(SoundNames.UI_RECHARGE);
        // Both calls read the injuries again, so they have to follow the healing.
        UpdateSupplyButtonStates();
        SetUpUnits();
        if (!m_UnitsPanel.Active)
            PopIn(m_UnitsPanel);
    }

    private void SetUpUnits()
    {
        Transform layout = m_UnitsLayout.Transform;
        // Copied to an array first, as destroying children may change the list during the loop.
        // The two templates must not be children of the layout, or they would be destroyed too.
        foreach (Transform old in layout.Children.ToArray())
            World.Destroy(old.Object);
        m_InjuredUnitPanel.Object.Active = m_UnInjuredUnitPanel.Object.Active = false;
        RosterUnit[] fighters = [.. GetFighters()];
        m_Crew.Show(fighters, IsVictory ? BattleStats.StarsEarned : 0);
        // False sorts before true, so the healthy come first; within each group the order of the
        // cards is kept.
        foreach (RosterUnit unit in fighters.OrderBy(static unit => unit.IsInjured()))
        {
            SimpleUnitPanel portrait = World.Copy(unit.IsInjured() ? m_InjuredUnitPanel : m_UnInjuredUnitPanel, layout);
            portrait.Object.Active = true;
            portrait.Initialize(unit.GetData(), BattleStats.GetKilledUnitIDs().Contains(unit.GetID()));
            portrait.Get<CardFigures>()?.Show(unit);
        }
    }
}
