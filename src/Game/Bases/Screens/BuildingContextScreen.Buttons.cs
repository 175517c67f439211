using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What the buttons do, and who is posted in the building.</summary>
public sealed partial class BuildingContextScreen
{
    private static ScreenManager Screens => ScreenManager.Get();

    public static string GetGarrisonedAirUnitName() => Posts.AirUnit;

    public static string GetGarrisonedHeroName() => Posts.Hero;

    /// <summary>Shows who keeps watch, or that nobody does.</summary>
    public void UpdateGarrisonImage()
    {
        bool isHelipad = m_Building!.IsHelipad();
        string name = isHelipad ? GetGarrisonedAirUnitName() : GetGarrisonedHeroName();
        GarrisonDefaultImage!.Object.Active = name.Length == 0;
        GarrisonHeroImage!.Object.Active = name.Length > 0;
        if (name.Length == 0)
            return;
        int id = NameId.Of(name);
        GarrisonHeroImage.Sprite = isHelipad ? SpriteLoader.GetImage(id) : SpriteLoader.GetHeroImage(id);
        if (isHelipad || PlayerWallet.Get()!.HasKey((int)TutorialKey.TipPostHero))
            return;
        PlayerWallet.Get()!.AddKey((int)TutorialKey.TipPostHero);
        ServerInterface.GiveKey((int)TutorialKey.TipPostHero, 1, removeAssociatedCurrencyModifiers: false);
    }

    public void ButtonInfo() => BuildingInfoScreen.Show(m_Building!);

    public void ButtonUpgrade() => BuildingUpgradeScreen.ShowFor(m_Building!);

    public void ButtonAccept()
    {
        PlayerBaseConstructionManager.Instance?.ConfirmConstruction();
        Screens.OpenScreen(ScreenType.NonCombatHUD);
        PlayerBaseMoveManager.Instance?.ConfirmBuildingPlacement();

        // One that costs Diamonds takes this button's place, unless the next wall is to be accepted.
        if (PlayerBaseConstructionManager.Instance?.ConstructionPending != true)
            GetCanvas().SuspendInput();
    }

    public void ButtonCancel()
    {
        PlayerBaseConstructionManager.Instance?.CancelConstruction();
        Screens.OpenScreen(ScreenType.NonCombatHUD);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        Close();
    }

    public void ButtonSpeedUp() => SpeedUpPopUp.Show(m_Building!);

    public void ButtonInstant() => SpeedUpPopUp.FinishForDiamonds(m_Building!);

    public void ButtonCollectResources() => m_Building!.CollectProduction(force: true);

    public void ButtonGarrison() => Screens.OpenScreen<UnitGarrisonScreen>(ScreenType.GarrisonScreen)?.Initialize(m_Building!);
}
