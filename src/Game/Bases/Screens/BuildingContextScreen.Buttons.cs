/*
 * Handles taps on the selected building's buttons by passing them on to managers, pop-ups and
 * other screens. Handlers that use the building don't check it for null, so Initialize must have
 * run first. Accept and cancel address both the construction and the move manager, so the same two
 * buttons serve a new building and one being moved.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Button handlers and the display of the posted unit.</summary>
public sealed partial class BuildingContextScreen
{
    /// <summary>Backgrounds for a row of joined buttons, one for each faction. Empty where the buttons stand apart.</summary>
    [Authored] private Sprite[] m_LeftBackground = [], m_CenterBackground = [], m_RightBackground = [];

    private static ScreenManager Screens => ScreenManager.Get();

    public static string GetGarrisonedAirUnitName() => Posts.AirUnit;

    public static string GetGarrisonedHeroName() => Posts.Hero;

    public void UpdateGarrisonImage()
    {
        // A helipad shows the posted air unit, any other post the hero; an empty name brings back
        // the default picture.
        bool isHelipad = m_Building!.IsHelipad();
        string name = isHelipad ? GetGarrisonedAirUnitName() : GetGarrisonedHeroName();
        GarrisonDefaultImage!.Object.Active = name.Length == 0;
        GarrisonHeroImage!.Object.Active = name.Length > 0;
        if (name.Length == 0)
            return;
        int id = NameId.Of(name);
        GarrisonHeroImage.Sprite = isHelipad ? SpriteLoader.GetImage(id) : SpriteLoader.GetHeroImage(id);
        // The first hero shown sets the tip's key in the wallet and on the server; this check
        // keeps later refreshes from sending it again.
        if (isHelipad || PlayerWallet.Get()!.HasTutorialKey(TutorialKey.TipPostHero))
            return;
        PlayerWallet.Get()!.AddKey((int)TutorialKey.TipPostHero);
        ServerInterface.GiveKey((int)TutorialKey.TipPostHero, 1, removeAssociatedCurrencyModifiers: false);
    }

    public void SetButtonBackgrounds()
    {
        // Sibling order decides which button is first or last, so hidden ones are dropped before
        // counting.
        Image[] shown = [.. InfoButton!.Transform.Parent!.Children.Where(static button => button.Object.ActiveInTree)
            .Select(static button => button.Get<Image>()).OfType<Image>()];
        foreach ((int i, Image image) in shown.Index())
        {
            bool isFirst = i == 0, isLast = i == shown.Length - 1;
            // The flags are equal for a middle button (both false) and for a lone one (both true),
            // so both get the centre. Three buttons give left, centre, right; two give left,
            // right.
            Sprite[] sprites = isFirst == isLast ? m_CenterBackground
                : isFirst ? m_LeftBackground
                : m_RightBackground;
            // Faction value 1 reads index 0. Without a sprite there, as with empty arrays, the
            // image keeps its current one.
            image.Sprite = sprites.ElementAtOrDefault((int)PlayerWallet.Get()!.GetPlayerFaction() - 1) ?? image.Sprite;
        }
    }

    /// <summary>The page reopens this screen when it closes.</summary>
    public void ButtonInfo()
    {
        BuildingInfoScreen.Show(m_Building!);
        Close();
    }

    public void ButtonUpgrade() => BuildingUpgradeScreen.ShowFor(m_Building!);

    public void ButtonAccept()
    {
        PlayerBaseConstructionManager.Instance?.ConfirmConstruction();
        PlayerBaseMoveManager.Instance?.ConfirmBuildingPlacement();

        // A button that costs Diamonds may appear in the same spot; ignore taps briefly, unless the next wall awaits confirmation.
        if (PlayerBaseConstructionManager.Instance?.ConstructionPending != true)
            GetCanvas().SuspendInput();
    }

    /// <summary>
    /// The back button comes here too, through UpdateBuilding.
    /// </summary>
    public void ButtonCancel()
    {
        PlayerBaseConstructionManager.Instance?.CancelConstruction();
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        Close();
    }

    public void ButtonSpeedUp() => SpeedUpPopUp.Show(m_Building!);

    public void ButtonInstant()
    {
        // Held in a local so that the confirmation's callback finishes this building even if the
        // screen has since been given another.
        PlayerBuilding building = m_Building!;
        int cost = building.CalculateInstantCompleteCost();
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost) && TutorialChunkPlayer.IsBaseTutorialComplete())
            Screens.OpenScreen<HardCurrencyConfirmScreen>(ScreenType.HardCurrencyConfirm)
                ?.InitializeUpgradeBuilding(
                    building.GetData().GetTextName(), cost, () => SpeedUpPopUp.FinishForDiamonds(building), building.IsUnderConstruction);
        else
            SpeedUpPopUp.FinishForDiamonds(building);
    }

    public void ButtonCollectResources() => m_Building!.CollectProduction(force: true);

    public void ButtonGarrison() => Screens.OpenScreen<UnitGarrisonScreen>(ScreenType.GarrisonScreen)?.Initialize(m_Building!);
}
