/*
 * Presents one building that can be bought. Show creates the screen, hands it the building and
 * only then opens it, because OnOpen reads that building to fill in the description, costs, build
 * time and purchase panel. ButtonPurchase checks the costs again and leads to the builder prompt,
 * the shortage screen or the construction itself, then unwinds the screen stack.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the details of a building for sale and lets the player buy it.</summary>
public sealed class BuildingPurchaseScreen : Screen
{
    private PlayerBuilding? m_Building;

    [Authored] public BuildingDescription? Description { get; private set; }
    [Authored] public BuildCosts? Costs { get; private set; }
    [Authored] public Text? ConstructionDurationText { get; private set; }
    [Authored] public SceneObject? PurchasePanel { get; private set; }
    [Authored] public Button? PurchaseButton { get; private set; }

    public static void Show(PlayerBuilding building)
    {
        if (ScreenManager.Get().InstantiateScreen(ScreenType.BuildingPurchase) is not BuildingPurchaseScreen screen)
            return;
        screen.Initialize(building);
        screen.Open();
    }

    public void Initialize(PlayerBuilding building) => m_Building = building;

    public void ButtonPurchase()
    {
        BuildingData row = m_Building!.GetData();
        // Refreshed on the click instead of remembered from OnOpen, so the decision follows what
        // the player can afford now.
        bool canAfford = Costs!.Refresh();
        // The builder check comes first: a player who lacks resources as well still gets this
        // prompt, which learns of the shortage through canAfford.
        if (PlayerBaseConstructionManager.IsConstructionOrUpgradesUnderway())
            BuilderBusyScreen.Prompt(row, canAfford);
        else if (!canAfford)
            ScreenManager.Get().OpenScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)?.InitializeBuild(row);
        else if (PlayerBaseConstructionManager.Instance?.ConstructBuilding(row.m_ID) == true)
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.CHOOSE_BUILDING);

        // After the popup: the store would otherwise return to where it was opened.
        ScreenManager.Get().UnwindStack();
    }

    protected override void OnOpen()
    {
        BuildingData row = m_Building!.GetData();
        Description!.Show(m_Building);
        Costs!.Initialize(row);
        Prices.ShowOn(PurchaseButton!, Costs.Refresh());
        LocUtil.AssignText(ConstructionDurationText, UI.Util.BuildTimeToString(row.m_BuildTime));
        // Switches the text's parent, so a build time of 0 hides the whole group and not just the
        // number.
        ConstructionDurationText!.Transform.Parent!.Object.Active = row.m_BuildTime > 0;
        PurchasePanel!.Active = PlayerBaseConstructionManager.CanConstructBuilding(row.m_ID);
    }

    protected override void OnCloseDone() => Description!.Hide();
}
