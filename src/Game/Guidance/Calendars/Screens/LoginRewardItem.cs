/*
 * Shows one calendar day and plays out its claim. The screen calls Initialize whenever it updates
 * its grids, so an item is reused for new data. A click doesn't claim this day directly: it goes
 * to the screen, which picks the oldest open day and calls Claim on that item. Claim pays first,
 * then shows the reward, and every path ends in FinishClaim, which lets the screen continue.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One day of a login calendar.</summary>
public sealed class LoginRewardItem : LoginRewardView
{
    private LoginCalendarGroupDay m_Info = null!;
    private LoginRewardProgress m_ServerItem = null!;
    private bool m_Claimable;

    [Authored] public Button? CollectButton { get; private set; }
    [Authored] public SceneObject? CompleteOverlay { get; private set; }
    [Authored] public SceneObject? Day7Glow { get; private set; }

    /// <summary>Lifts a claimable day above the claim overlay.</summary>
    [Authored] public Canvas? Canvas { get; private set; }
    [Authored] public UIBloopAnimation? Bloop { get; private set; }

    public CalendarType Calendar => LoginRewardManager.GetCalendarType(m_ServerItem.calendarid);

    private static LoginRewardScreen Screen => LoginRewardScreen.Get()!;

    public void Initialize(LoginCalendarGroupDay info, LoginRewardProgress progress)
    {
        m_Info = info;
        m_ServerItem = progress;
        bool isClaimed = progress.claimed_day >= info.Day;
        // With cur_day 5 and claimed_day 3, days 1 to 3 are claimed, 4 and 5 can be claimed, and 6
        // onwards are still locked.
        m_Claimable = progress.cur_day >= info.Day && !isClaimed;

        string title = progress.cur_day == info.Day ? "TXT_LOGIN_REWARD_TODAY" : "TXT_LOGIN_REWARD_DAY";
        LocUtil.AssignText(Title, LocUtil.LocalizeUpper(title, info.Day));
        ShowReward(info);
        if (isClaimed)
            SetTooltip("TXT_LOGIN_REWARD_CLAIMED_TITLE", "TXT_LOGIN_REWARD_CLAIMED_DESCRIPTION");
        CompleteOverlay!.Active = isClaimed;
        Day7Glow!.Active = info.IsCalloutDay;
        Niche!.Object.Active = !m_Claimable;
        // One value drives all three, so the button shows and the canvas has its own order only
        // while the day can be claimed.
        CollectButton!.Object.Active = CollectButton.Interactable = Canvas!.OverrideOrder = m_Claimable;
        Canvas.SortingOrder = Screen.GetCanvas().SortingOrder + 1;
    }

    public bool IsClaimable() => m_Claimable;

    public RectTransform GetBloopTransform() => (RectTransform)CollectButton!.Transform;

    /// <summary>Bound to the collect button. Days are paid in order, so this claims the calendar's oldest open day.</summary>
    public void ClaimReward() => Screen.ClaimOldestDay(Calendar);

    /// <summary>Pays this day and shows its reward; the screen is notified when that has ended.</summary>
    internal void Claim()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.COLLECT);
        Bloop!.BloopEvent();
        // This raises claimed_day on the manager's record, which is normally the same object as
        // m_ServerItem. The side panel must therefore count afterwards to include this day.
        LoginRewardManager.Instance.ClaimReward(m_Info, m_ServerItem);
        Screen.SidePanels[(int)Calendar].CountDays(m_ServerItem);
        // Prevents a second press while the reward is still being shown.
        CollectButton!.Interactable = false;
        CompleteOverlay!.Active = true;
        CompleteOverlay.GetBelow<UIScaleAnimationHandler>()?.PlayAnimation();
        ResourceCanvas.Get()?.SetInteractable(false);

        WorldUINotificationManager flights = WorldUINotificationManager.Get()!;
        // Tests currency before items, in the same order as the manager's ClaimReward, so the
        // effect matches what was paid. A crate that is only a pouch counts as currency here.
        if (m_Info.GetCurrency() is var (currency, _))
        {
            flights.SpawnCurrencyExplosion(
                GetBloopTransform(), currency, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, FinishClaim, ScreenDepth.Top);
        }
        else if (m_Info.ItemRewardID.Length > 0)
        {
            flights.SpawnItemScale(GetBloopTransform(), Icon, FinishClaim);
        }
        else
        {
            // A crate's sequence was started by ClaimReward above, and the screen makes room for
            // it. No effect calls back in this branch, so the claim is finished directly.
            if (CargoManager.IsCargoSequenceActive)
                Screen.Close();
            FinishClaim();
        }
    }

    private void FinishClaim()
    {
        // Undoes the lock set in Claim, so each branch there has to reach this method.
        ResourceCanvas.Get()?.SetInteractable(true);
        LoginRewardScreen.Get()?.OnFinishClaim(this);
    }
}
