/*
 * Opens on either an offer of the next headquarters level or a celebration of one just reached, as
 * ScreenData.UpgradeComplete decides. OnOpen looks up the two neighbouring levels, fills the
 * matching HeadquartersPage and, for an offer only, prepares the UpgradeOffer that both buttons
 * act on. It runs again whenever the store closes above this screen, so it has to be repeatable.
 * Closing removes the page's model and selects the building.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the next headquarters level and what it unlocks, or celebrates that it has been reached.</summary>
public sealed class HQUpgradeScreen : DataScreen<HQUpgradeScreenData>, IArrangesHud
{
    [Authored] public HeadquartersPage? OfferPage { get; private set; }
    [Authored] public HeadquartersPage? FinishedPage { get; private set; }
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public UpgradeOffer? Offer { get; private set; }

    private PlayerBuilding Building => ScreenData!.Building;

    private HeadquartersPage Page => ScreenData!.UpgradeComplete ? FinishedPage! : OfferPage!;

    /// <summary>Bound to the model view.</summary>
    public static void ClickBase(RectTransform element) => BuildingDescription.ExplainHeadquarters("HQ_UPGRADE_BASE_", element);

    public void ButtonUpgrade()
    {
        Close();
        Offer!.Upgrade();
    }

    public void ButtonInstant() => Offer!.UpgradeAtOnce(this);

    public Surroundings Arrange(Surroundings below) =>
        ScreenData!.UpgradeComplete ? Surroundings.Nothing : below.WithoutHud with { Depth = ScreenDepth.SubTop };

    protected override void OnOpen()
    {
        BuildingData row = Building.GetData();
        bool isComplete = ScreenData!.UpgradeComplete;
        // For a finished upgrade ScreenData.Level is the level just reached, so the step shown
        // starts one below: 5 gives 4 to 5. For an offer it is the present level, and 5 gives 5 to
        // 6.
        int level = ScreenData.Level - (isComplete ? 1 : 0);
        BuildingData? from = BuildingDB.Get(CardNames.NameLevelToID(row.m_Name, level));
        BuildingData? to = from?.GetNextLevelData();
        if (from == null || to == null)
        {
            Close();
            Log.Error($"BuildingUpgradeScreen.Initialize: Invalid upgrade ID {row.m_UpgradesToID} on buidling {row.m_FullName}.");
            return;
        }

        // Both pages go off first, because Show only switches its own page on.
        OfferPage!.Object.Active = FinishedPage!.Object.Active = false;
        Page.Show(from, to, isComplete);
        if (isComplete)
        {
            // The next level may have been reached before this page could open, and has a page of its own.
            if (PlayerPreferences.UncelebratedHeadquarters == ScreenData.Level)
                PlayerPreferences.UncelebratedHeadquarters = -1;
            PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
            return;
        }

        LocUtil.AssignText(LevelText, from.m_Level.ToString(CultureInfo.InvariantCulture));
        Offer!.Initialize(Building, to);
    }

    protected override void OnCloseDone()
    {
        Page.View!.Remove();
        PlayerBaseMoveManager.Instance?.SelectBuilding(Building);
    }

    protected override void WhenEnabled() => ScreenManager.OnScreenClosed += OnScreenClosed;

    protected override void WhenDisabled() => ScreenManager.OnScreenClosed -= OnScreenClosed;

    /// <summary>The store may have shown another model.</summary>
    private void OnScreenClosed(Screen closed)
    {
        if (closed is not StoreScreen || !IsOpen())
            return;
        Hide(hidden: false);
        // Repeats the whole opening, so the page requests its model anew and the offer is set up
        // again.
        OnOpen();
    }
}
