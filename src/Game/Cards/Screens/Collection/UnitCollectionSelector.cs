/*
 * Builds the collection grid and rebuilds it whenever its contents or order may have changed.
 * SetupPanels is the centre: it clears the old panels, adds the sorted owned cards, marks some of
 * them, and adds the locked cards. Opening, returning, a new filter or sort key and a display
 * change all lead there. The layouts then run until PostLoadUpdate freezes them, which allows the
 * drawing order to differ from the grid order. The two dictionaries are keyed by core ID and hold
 * the panels now in the grid.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The collection: a grid of the played faction's cards, followed by those the player has yet to find.</summary>
public sealed class UnitCollectionSelector : Screen, IArrangesHud
{
    /// <summary>So many cards stand out by what their next level would bring.</summary>
    private const int MOST_BEST = 2;

    private readonly Dictionary<int, UnitCollectionPanel> m_Panels = [];
    private readonly Dictionary<int, LockedUnitPanel> m_LockedPanels = [];
    /// <summary>
    /// Set by each rebuild; makes PostLoadUpdate let one call pass before it freezes the layouts.
    /// </summary>
    private bool m_ActivationDelay;
    private bool m_AssignedRankupTutorial;

    [Authored] public FilterButtons? Filter { get; private set; }
    [Authored] public SortButton? Sort { get; private set; }
    [Authored] public UnitCollectionPanel? SourcePanel { get; private set; }
    [Authored] public LockedUnitPanel? SourceLockedPanel { get; private set; }

    /// <summary>Holds the owned cards, then those still to be found.</summary>
    [Authored] public RectTransform? Container { get; private set; }
    [Authored] public Text? FoundText { get; private set; }
    [Authored] public ScrollView? Scroll { get; private set; }
    [Authored] public Grid? GridLayout { get; private set; }
    [Authored] public Column? ScrollLayout { get; private set; }

    /// <summary>These two keep their objects' heights while the layouts are disabled.</summary>
    [Authored] public LayoutEntry? LayoutElement { get; private set; }
    [Authored] public LayoutEntry? ScrollLayoutElement { get; private set; }

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <summary>The played faction's owned units, then its spells.</summary>
    public static List<IRosterItem> FilterPanels(CardFilter filter) =>
    [
        .. Wallet.GetCurrentRosterUnits().Concat<IRosterItem>(Wallet.GetCurrentRosterSpells())
            .Where(card => FilterButtons.FilterCard(filter, card.GetSquadData())),
    ];

    /// <summary>The first level of each of the played faction's cards that the player lacks.</summary>
    public static List<SquadData> FilterLocked(CardFilter filter) =>
    [
        .. from row in SpellDB.GetValues().Where(static spell => !spell.m_Hidden)
               .Concat<SquadData>(SoldierDB.GetValues().Where(static soldier => !soldier.m_Hidden))
           where row.m_Level == 1 && row.m_Faction == Wallet.GetPlayerFaction()
           where Wallet.GetRosterItemByName(row.m_Name) == null && FilterButtons.FilterCard(filter, row)
           select row,
    ];

    /// <summary>Bound to the back button.</summary>
    public void CloseButton() => Close();

    /// <summary>
    /// The argument is not needed, because SetupPanels asks the filter and sort buttons for their
    /// current values.
    /// </summary>
    public void SetupFilter(CardFilter filter) => ShowFromTop();

    public void SetupSort(CardSort sort) => ShowFromTop();

    public void SetupPanels()
    {
        m_AssignedRankupTutorial = false;
        // The layouts must run again before cards are added; while frozen they would not place the
        // new panels.
        SetLayoutFrozen(false);
        ResetLists();
        foreach (IRosterItem card in FilterPanels(Filter!.GetFilter()).Order(new SortButton.CompareCards(Sort!.GetSortType())))
            AddPanel(card);
        // Both this and the marking read m_Panels, so they have to follow the loop that fills it.
        RegisterCheapestLevel();
        MarkBestLevels();
        foreach (SquadData row in FilterLocked(Filter.GetFilter()).Order(new SortButton.CompareLockedCards(Sort.GetSortType())))
            AddLockedPanel(row);
        // Counts panels after filtering, so the numbers belong to the selected tab: 12 owned and 8
        // locked cards give 12 and 20.
        LocUtil.LocalizeAndAssignText(FoundText, "Text_Cards_FoundCount", m_Panels.Count, m_Panels.Count + m_LockedPanels.Count);
        m_ActivationDelay = true;
    }

    public void ResetLists()
    {
        foreach (Behaviour panel in m_Panels.Values.Concat<Behaviour>(m_LockedPanels.Values))
        {
            // Hides the panel first, so that its disappearance does not depend on when Destroy
            // takes effect.
            panel.Object.Active = false;
            World.Destroy(panel.Object);
        }

        m_Panels.Clear();
        m_LockedPanels.Clear();
    }

    public void AddPanel(IRosterItem card)
    {
        // A second card with the same core ID reuses the panel and redraws it, so the later card
        // wins and the count does not grow.
        if (!m_Panels.TryGetValue(card.GetCoreID(), out UnitCollectionPanel? panel))
        {
            m_Panels[card.GetCoreID()] = panel = Clone(SourcePanel!, Container!, card.GetSquadData());
            panel.ParentScreen = this;
            // The flag limits the lesson to the first suitable card in sort order; SetupPanels
            // resets it for each rebuild.
            if (!m_AssignedRankupTutorial && RankupManager.CanAffordNextRank(card))
            {
                TutorialManager.Get()?.RegisterTarget(TutorialButton.RankUpUnit_OpenUnit, panel.Button!.Rect, force: true);
                m_AssignedRankupTutorial = true;
            }
        }

        panel.Initialize(card);
    }

    public void AddLockedPanel(SquadData row)
    {
        // Unlike AddPanel, this keeps the first row for a core ID and ignores later ones.
        if (m_LockedPanels.ContainsKey(row.m_CoreID))
            return;
        LockedUnitPanel panel = m_LockedPanels[row.m_CoreID] = Clone(SourceLockedPanel!, Container!, row);
        panel.Initialize(row);
        panel.ParentScreen = this;
    }

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(ResourceCanvas.Layout.Unit);

    protected override void OnOpen()
    {
        // A lesson can point at any card.
        if (TutorialChunkPlayer.IsGuiding())
            Filter!.SetFilter(CardFilter.All);
        // Subscribes after the possible SetFilter above, so that opening builds the grid once.
        // OnClose removes the same handlers; otherwise each reopening would add another rebuild
        // per click.
        Filter!.onFilterChanged += SetupFilter;
        Sort!.onSortChanged += SetupSort;
        SetupPanels();
    }

    /// <summary>
    /// Cards may have changed on the screen above. The scroll position is not reset here, as it is
    /// after filtering or sorting.
    /// </summary>
    protected override void OnReturn() => SetupPanels();

    protected override void OnClose()
    {
        Filter!.onFilterChanged -= SetupFilter;
        Sort!.onSortChanged -= SetupSort;
    }

    protected override void WhenEnabled() => Display.Changed += Reflow;

    protected override void WhenDisabled() => Display.Changed -= Reflow;

    /// <summary>The layouts get one whole frame to place the cards.</summary>
    protected override void PostLoadUpdate()
    {
        // After a rebuild the first call clears the delay and the second freezes the layouts.
        // Later calls do nothing, because LayoutElement is then enabled.
        if (m_ActivationDelay)
            m_ActivationDelay = false;
        else if (!LayoutElement!.Enabled)
            FreezeLayout();
    }

    private static T Clone<T>(T source, Transform parent, CardData row)
        where T : Behaviour
    {
        T panel = World.Copy(source, parent);
        panel.Object.Name = row.m_Name;
        panel.Object.Active = true;
        return panel;
    }

    /// <summary>The lesson about levels gives Credits for a common unit.</summary>
    private void RegisterCheapestLevel()
    {
        // Looks at units and not spells, and ignores whether the Credits suffice. MinBy returns
        // null if no unit can level up, and no target is registered.
        UnitCollectionPanel? cheapest = m_Panels.Values.Where(static panel => panel.GetUnit() is RosterUnit unit && unit.CanLevelUp())
            .MinBy(static panel => panel.GetUnit()!.GetLevelUpCost());
        if (cheapest != null)
            TutorialManager.Get()?.RegisterTarget(TutorialButton.UpgradeUnitOpenUnit, cheapest.Button!.Rect, force: true);
    }

    /// <summary>A level helps most where a card has fallen behind, and a rare one more than a common one.</summary>
    private void MarkBestLevels()
    {
        // Sorts by level first, so rarity just breaks ties: of a common card at level 2 and a
        // common and a rare one at level 3, the level 2 card and the rare one are marked.
        IEnumerable<UnitCollectionPanel> best = m_Panels.Values
            .Where(static panel => panel.CanPayLevel() && !panel.GetUnit()!.NeedsResupply())
            .OrderBy(static panel => panel.GetUnit()!.GetLevel()).ThenByDescending(static panel => panel.GetUnit()!.GetRarity()).Take(MOST_BEST);
        foreach (UnitCollectionPanel panel in best)
            panel.ShowBest();
    }

    private void ShowFromTop()
    {
        SetupPanels();
        Scroll!.Halt();
        // Moves to the top after the rebuild, as the old position could lie anywhere in a list of
        // another length.
        Scroll.Position = Vector2.UnitY;
        UIZoopAnimation.StartZoop(ScrollLayout!.Object, true);
    }

    private void Reflow()
    {
        // A display change can arrive while the screen is enabled but not yet open; OnOpen builds
        // the grid in that case.
        if (IsOpen() && !IsWaitingToOpen())
            SetupPanels();
    }

    /// <summary>Keeps the positions but reverses the drawing order, so that a card's badges lie above its neighbours.</summary>
    private void FreezeLayout()
    {
        // Both heights are read while the layouts still run, since disabling them ends their
        // control of the size.
        LayoutElement!.Preferred = new Vector2(-1, Container!.Size.Y);
        ScrollLayoutElement!.Preferred = new Vector2(-1, ((RectTransform)ScrollLayoutElement.Transform).Size.Y);
        SetLayoutFrozen(true);
        // Each panel moves to the front in turn, so A, B, C ends as C, B, A and A is drawn last.
        // The layouts must already be off, or they would arrange the cards in this reversed order.
        foreach (Behaviour panel in m_Panels.Values.Concat<Behaviour>(m_LockedPanels.Values))
            panel.Transform.SetFirst();
    }

    private void SetLayoutFrozen(bool isFrozen)
    {
        // The layouts and the fixed heights are switched in opposition, so that exactly one of
        // them determines the size.
        GridLayout!.Enabled = ScrollLayout!.Enabled = !isFrozen;
        LayoutElement!.Enabled = ScrollLayoutElement!.Enabled = isFrozen;
    }
}
