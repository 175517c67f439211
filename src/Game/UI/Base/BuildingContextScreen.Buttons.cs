/*
 * Handles the clicks on a building's context buttons and draws the picture of its garrison. Most
 * handlers pass m_Building on to another screen or pop-up, so it must be set before they run.
 * Accept and Cancel speak to the construction and move managers instead. ButtonAccept also notes
 * the time in m_AcceptTime, which ButtonInstant checks before it spends Diamonds.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What the buttons do, and who is posted in the building.</summary>
public sealed partial class BuildingContextScreen
{
    /// <summary>Seconds in which the second of two quick clicks comes: it must not pay for what has taken the button's place.</summary>
    private const float DOUBLE_CLICK = .4f;

    /// <summary>
    /// Starts so far back that ButtonInstant works before anything has been accepted.
    /// </summary>
    private double m_AcceptTime = double.MinValue;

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
        // Nobody is posted, so the default picture stands alone and no sprite needs loading.
        if (name.Length == 0)
            return;
        int id = NameId.Of(name);
        GarrisonHeroImage.Sprite = isHelipad ? SpriteLoader.GetImage(id) : SpriteLoader.GetHeroImage(id);
        // The key is given for the first hero shown here, not for air units. The wallet gets it at
        // once, so the next call returns here and the server is told only once.
        if (isHelipad || PlayerWallet.Get()!.HasKey((int)TutorialKey.TipPostHero))
            return;
        PlayerWallet.Get()!.AddKey((int)TutorialKey.TipPostHero);
        ServerInterface.GiveKey((int)TutorialKey.TipPostHero, 1, removeAssociatedCurrencyModifiers: false);
    }

    public void ButtonInfo() => BuildingInfoScreen.Show(m_Building!);

    public void ButtonUpgrade() => BuildingUpgradeScreen.ShowFor(m_Building!);

    public void ButtonAccept()
    {
        m_AcceptTime = Time.RealNow;
        PlayerBaseConstructionManager.Instance?.ConfirmConstruction();
        Screens.OpenScreen(ScreenType.NonCombatHUD);
        PlayerBaseMoveManager.Instance?.ConfirmBuildingPlacement();
    }

    public void ButtonCancel()
    {
        PlayerBaseConstructionManager.Instance?.CancelConstruction();
        Screens.OpenScreen(ScreenType.NonCombatHUD);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        Close();
    }

    public void ButtonSpeedUp() => SpeedUpPopUp.Show(m_Building!);

    public void ButtonInstant()
    {
        // After an accept at 10.0 s, a click at 10.3 s is dropped because it is not past 10.4; one
        // at 10.5 s goes through.
        if (Time.RealNow > m_AcceptTime + DOUBLE_CLICK)
            SpeedUpPopUp.FinishForDiamonds(m_Building!);
    }

    public void ButtonCollectResources() => m_Building!.CollectProduction(force: true);

    public void ButtonGarrison() => Screens.OpenScreen<IBuildingContext>(ScreenType.GarrisonScreen)?.Initialize(m_Building!);
}
