/*
 * Sells two pieces of land in order, the wallet's area level being the number already owned. A tap
 * on land not yet owned leads through Offer to a tooltip, whose button runs PurchaseZone and then
 * UnlockZone. That raises the level and redraws the island at once, and only then asks the server;
 * RevertUnlock restores a level if the sale falls through. The highlight is tied to the tooltips:
 * PostLoadUpdate hides it once neither is open.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers the land beyond the fence for sale when the player taps it.</summary>
public sealed class BaseZoneUnlockManager : LoadingClientBehaviour
{
    private const float EFFECT_DURATION = 2;

    /// <summary>
    /// Seconds left in which taps are ignored after a purchase; it runs on below zero, which counts
    /// as expired.
    /// </summary>
    private float m_AreaTimer;

    /// <summary>Highlights the land on offer.</summary>
    [Authored] private BuildGridOverlay? m_AreaSelected;

    /// <summary>The effect played on newly unlocked land.</summary>
    [Authored] private Template? m_AreaUnlockPrefab;

    /// <summary>
    /// Without a wallet this is 0, as if no land had been bought.
    /// </summary>
    private static int AreaLevel => PlayerWallet.Get()?.GetAreaUnlockLevel() ?? 0;

    public static Vector3 GetZoneTwoScreenCenter() => TopDownCameraManager.GetCamera()!.ToScreen(PlayerBaseBounds.ZONE_2_CENTER);

    public static Vector3 GetZoneThreeScreenCenter() => TopDownCameraManager.GetCamera()!.ToScreen(PlayerBaseBounds.ZONE_3_CENTER);

    /// <summary>Shows the island at its new area level.</summary>
    public static void UnlockZones()
    {
        // The wallet's area level has to be set before this runs, as UnlockZone and RevertUnlock
        // do.
        MapInfo.Get()?.UpdateBuildableAreas();
        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
        TopDownCameraManager.UpdateZone();
        PlayerBase.GatherView();
    }

    /// <summary>The server deducts the price and returns the buildings on the new land.</summary>
    public static void VerifyUnlockCompleted(int zone, bool topUp)
    {
        // The zone must have a row for the player's faction, or the null result is passed on.
        BaseAreaBuildingUnlocks land = FindRow(zone)!;
        PlayerBaseConstructionManager.Instance?.AwaitAreaBuildings(land);
        ServerInterface.Get()?.VerifyAreaUnlock(land, topUp);
    }

    /// <summary>Takes back land that the server has not sold, for instance because a raid took the Metal first.</summary>
    public static void RevertUnlock(BaseAreaBuildingUnlocks land, int level)
    {
        // The level is restored even where there is no construction manager; only the cancelling
        // and redrawing need one.
        PlayerWallet.Get()!.SetAreaUnlockLevel(land.m_Faction, level);
        if (PlayerBaseConstructionManager.Instance is not { } construction)
            return;
        construction.CancelAreaBuildings(land);
        UnlockZones();
    }

    public void SelectArea(int zone)
    {
        // Land numbers are one lower than those in the bounds' names: land 1 is ZONE_2_RECT and
        // land 2 is ZONE_3_RECT.
        Rect land = zone == 2 ? PlayerBaseBounds.ZONE_3_RECT : PlayerBaseBounds.ZONE_2_RECT;
        m_AreaSelected?.Show(new Footprint(land.X, land.Y, land.Right, land.Top));
    }

    public void DeselectArea() => m_AreaSelected?.Hide();

    protected override void WhenEnabled()
    {
        GestureProcessor.AddTapEventHandler(OnTap);
        GestureProcessor.AddGestureEventHandler(OnGesture);
    }

    protected override void WhenDisabled()
    {
        GestureProcessor.RemoveTapEventHandler(OnTap);
        GestureProcessor.RemoveGestureEventHandler(OnGesture);
    }

    protected override void PostLoadUpdate()
    {
        m_AreaTimer -= Time.Step;
        // Polling covers every way in which a tooltip can close, so nothing has to report the
        // closing.
        if (TooltipScreen.Get() is not { } tips || !(IsOpen(tips.MedTip) || IsOpen(tips.ButtonTT)))
            DeselectArea();
    }

    private static bool IsOpen(BaseTooltip? tooltip) => tooltip?.IsOpen() == true;

    private void OnTap(Vector2 screenPosition)
    {
        if (Modes.Current != GameMode.Base || PlayerBaseConstructionManager.Instance is { ConstructionPending: true } || m_AreaTimer > 0)
            return;

        // A building at the fence covers some of the land behind it.
        if (PlayerBaseMoveManager.ScreenBuildingCollision(screenPosition) != null)
            return;
        Vector3 ground = BraskUtil.ScreenToGround(screenPosition);
        var place = new Vector2(ground.X, ground.Z);
        // Land already owned fails its level test and gives no offer. At level 0 a tap on the
        // farther land still reaches Offer, which explains why it is locked.
        if (AreaLevel < 1 && PlayerBaseBounds.ZONE_2_RECT.Contains(place))
            Offer(1, GetZoneTwoScreenCenter());
        else if (AreaLevel < 2 && PlayerBaseBounds.ZONE_3_RECT.Contains(place))
            Offer(2, GetZoneThreeScreenCenter());
    }

    /// <summary>Any camera gesture dismisses the offer.</summary>
    private void OnGesture(Vector2 screenPosition)
    {
        // Without the highlight, an open tooltip is not about land and stays open.
        if (TooltipScreen.Get() is not { } tips || m_AreaSelected?.IsShown != true)
            return;
        tips.MedTip?.CloseTooltip();
        tips.ButtonTT?.CloseTooltip();
    }

    private void Offer(int landArea, Vector3 screenPosition)
    {
        if (FindRow(landArea) is not { } row || TooltipScreen.Get() is not { } tips)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        // At area level 0, land 1 is for sale if the headquarters level reaches the row's. Land 2
        // is not, since 0 is not 2 - 1: the tooltip then gives the order as the reason, or the
        // headquarters level if that is too low as well.
        bool isAllowed = BraskUtil.GetPlayerHQLevel() >= row.m_Level, isForSale = isAllowed && AreaLevel == landArea - 1;
        var data = new SimpleTooltipData($"BASE_ZONE_TOOLTIP_{landArea}")
        {
            title = LocUtil.Localize(isForSale ? "Text_BUILD_UnlockArea_Title" : "Text_TIP_LockedArea_Title", landArea),
            description = LocUtil.Localize(isForSale ? "Text_BUILD_UnlockArea_Description" : "Text_TIP_LockedArea_Desc"),
            stat1 = isForSale ? "" : isAllowed ? LocUtil.Localize("Text_TIP_LockedArea_Order") : BraskUtil.GetNeedsHQText(row.m_Level),
            position = screenPosition,
            scaleType = SimpleTooltip.ScaleType.EnvelopeParent,
        };
        if (isForSale)
        {
            tips.ButtonTT?.OpenButtonToolTip(
                data, PurchaseZone, Core.Util.FormatNumber(row.m_CostMinerals), SpriteLoader.GetCurrencyImage(CurrencyType.Metal),
                CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, row.m_CostMinerals));
        }
        else
        {
            tips.MedTip?.OpenTooltip(data);
        }

        SelectArea(landArea);
    }

    private static BaseAreaBuildingUnlocks? FindRow(int landArea) =>
        BuildingUnlockDB.Instance.GetAtStage(landArea, PlayerWallet.Get()!.GetPlayerFaction());

    private void PurchaseZone()
    {
        // The price is read anew for the next land. The row exists because the button is offered
        // only for land AreaLevel + 1, after its row was found.
        long cost = FindRow(AreaLevel + 1)!.m_CostMinerals;
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, cost))
        {
            AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_AREA_UNLOCK);
            UnlockZone(topUp: false);
        }
        else
        {
            // Nothing is unlocked yet; the level rises only if the screen invokes the callback,
            // which passes the top-up on to the server request.
            ScreenManager.Get().OpenScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply)
                ?.Initialize(cost, CurrencyType.Metal, () => UnlockZone(topUp: true));
        }
    }

    /// <summary>Unlocks the land without waiting for the server.</summary>
    private void UnlockZone(bool topUp)
    {
        // Going from 0 to 1 plays the effect on zone 2, and from 1 to 2 on zone 3. AreaLevel
        // itself changes with the next statement, so the later steps use this copy.
        int level = AreaLevel + 1;
        PlayerWallet.Get()!.SetAreaUnlockLevel(level);
        FXManager.Spawn(
            m_AreaUnlockPrefab, level == 1 ? PlayerBaseBounds.ZONE_2_CENTER : PlayerBaseBounds.ZONE_3_CENTER, Quaternion.Identity, null, autoLifetime: true);
        m_AreaTimer = EFFECT_DURATION;
        UnlockZones();
        VerifyUnlockCompleted(level, topUp);
    }
}
