/*
 * Keeps the counts on the badges current while the HUD is open. Loading and opening run
 * CheckAllBadges; after that, PostLoadUpdate calls UpdateBadges, which runs a single check per
 * interval and then chooses the highlighted button again. The checks read the wallet and the
 * managers afresh, so a count that is out of date is corrected when its turn comes round. Attacks,
 * log entries and alliance actions are pushed in by callers instead. The left badge serves the
 * store in the base and the log elsewhere, so the mode decides who may write to it. Closing the
 * HUD runs ClearBadges.
 */
namespace Ironvale.Game.UI;

/// <summary>
/// The badges on the buttons: bright ones count what can be collected, quiet ones what is merely new. One button leads.
/// </summary>
public sealed partial class NonCombatHud
{
    /// <summary>
    /// Limits the request for alliance logs to one between two calls of ClearBadges, because
    /// CheckAllianceBadge comes round again and again.
    /// </summary>
    private bool m_CheckedAllianceBadgeOnce;
    private float m_BadgeTimer;
    /// <summary>
    /// The check that the next timed refresh runs. It outlasts closing, so the round continues
    /// where it stopped.
    /// </summary>
    private BadgeCycle m_BadgeCycle;

    [Authored] public BadgeNotification? RightBadge { get; private set; }
    [Authored] public BadgeNotification? SquadBadgeRed { get; private set; }
    [Authored] public BadgeNotification? SquadBadgeTurquoise { get; private set; }
    [Authored] public BadgeNotification? LeftBadge { get; private set; }
    [Authored] public BadgeNotification? CargoBadge { get; private set; }
    [Authored] public BadgeNotification? AllianceBadgeRed { get; private set; }
    [Authored] public BadgeNotification? AllianceBadgeTurquoise { get; private set; }
    [Authored] public BadgeNotification? AchievementsBadgeRed { get; private set; }
    [Authored] public BadgeNotification? AchievementsBadgeTurquoise { get; private set; }
    [Authored] public BadgeNotification? EventBadgeRed { get; private set; }
    [Authored] public BadgeNotification? EventBadgeTurquoise { get; private set; }
    [Authored] public BadgeNotification? MailBadgeRed { get; private set; }
    [Authored] public BadgeNotification? NewsBadgeTurquoise { get; private set; }
    [Authored] public BadgeNotification? AdsBadgeTurquoise { get; private set; }
    [Authored] public SceneObject? TipIcon { get; private set; }
    [Authored] public SceneObject? MissionsIcon { get; private set; }
    [Authored] public Text? MissionsText { get; private set; }

    /// <summary>Seconds between refreshes; each refreshes one badge.</summary>
    [Authored] public float BadgeInterval { get; private set; } = .5f;

    /// <summary>Highlights the button to press next; the first of these whose badge counts something is suggested.</summary>
    [Authored] public SceneObject[] Leads { get; private set; } = [];

    /// <summary>The words beside them. On the map they would lie among the labels of the islands.</summary>
    [Authored] public SceneObject[] LeadHints { get; private set; } = [];

    /// <summary>
    /// Runs parallel to Leads: the index found here is the one lit there, so both need the same
    /// order, which is also the priority. If the second and third both count something, the second
    /// leads. New cards or achievements keep their button from leading, because PushPair then sets
    /// the turquoise badge to 0.
    /// </summary>
    private BadgeNotification[] LeadingBadges => [CargoBadge!, AchievementsBadgeTurquoise!, EventBadgeRed!, SquadBadgeTurquoise!];

    public void RefreshStoreBadge() => CheckStoreBadge();

    public void PushAllianceActionBadge(int count) => AllianceBadgeRed!.Push(count);

    /// <summary>Attacks on the base since the last report.</summary>
    public void PushBattles(int count)
    {
        // In other modes the count is dropped, not kept for later.
        if (Mode == GameMode.Base)
            RightBadge!.Push(count);
    }

    /// <summary>New entries of the battle log.</summary>
    public void PushLogs(int count)
    {
        // In the base, this would overwrite the count from CheckStoreBadge.
        if (Mode != GameMode.Base)
            LeftBadge!.Push(count);
    }

    public void ClearBadges()
    {
        BadgeNotification?[] badges =
        [
            CargoBadge, AchievementsBadgeRed, AchievementsBadgeTurquoise, SquadBadgeRed, SquadBadgeTurquoise, AllianceBadgeRed, AllianceBadgeTurquoise,
        ];
        foreach (BadgeNotification? badge in badges)
            badge!.Push(0);
        // Lets the next check in the base ask for the alliance logs again.
        m_CheckedAllianceBadgeOnce = false;
        // The left badge is counted anew instead of emptied; outside the base it stays as it is.
        CheckStoreBadge();
    }

    /// <summary>Counts the crates that can be opened, or started if none is being opened.</summary>
    public void CheckCrateBadge()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        LootCargo?[] won = wallet.GetCratesForFaction(wallet.GetPlayerFaction());
        // The free crate joins only this count, not the one of crates that can be started. With
        // two won crates and the free one ready, and one more that can be started, the badge shows
        // 3 + 1 = 4.
        int ready = won.Append(wallet.GetFreeCrate(queued: false)).Count(static crate => crate?.IsWaitOver == true);
        CargoBadge!.Push(ready + won.Count(wallet.CanStart));
    }

    public void CheckUnitBadge()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        IRosterItem[] cards = [.. wallet.GetCurrentRosterUnits(), .. wallet.GetCurrentRosterSpells()];
        PushPair(SquadBadgeRed!, SquadBadgeTurquoise!, cards.Count(static card => card.IsNew()), cards.Count(static card => card.CanLevelUp()));
    }

    public void CheckAchievementBadge()
    {
        // Until all three managers exist, the badges keep their last counts.
        if (TipsManager.Get() is not { } tips || MissionManager.Get() is not { } missions || AchievementManager.Get() is not { } achievements)
            return;
        // Once set, the flag is not cleared here, even when the exclusive tips are gone from the
        // list. CheckMissionIcon reads it too.
        tips.m_hasExclusiveTips |= tips.GetAllProgresses().Exists(static tip => tip.m_IsExclusive);
        int unseen = tips.CountNew();
        int claimable = tips.CountClaimable();
        // With exclusive tips, only tips count, in line with the button, which then shows the tip
        // icon.
        if (!tips.m_hasExclusiveTips)
        {
            unseen += achievements.CountNew() + missions.CountNew();
            claimable += achievements.CountClaimable() + missions.CountClaimable() + missions.CountClaimableTiers();
        }

        PushPair(AchievementsBadgeRed!, AchievementsBadgeTurquoise!, unseen, claimable);
    }

    public void CheckAllianceBadge()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        // Without an alliance, both badges are emptied in every mode, before the mode is looked
        // at.
        if (wallet.GetPlayerAlliance() < 1)
        {
            AllianceBadgeRed!.Push(0);
            AllianceBadgeTurquoise!.Push(0);
            return;
        }

        if (Mode != GameMode.Base)
            return;
        // A request is possible if the alliance is of the side being played, the player has been a
        // member long enough and no request is open. The badge shows 1 or 0, not an amount.
        bool canAsk = wallet.GetAllianceFaction() == wallet.GetPlayerFaction()
            && AllianceUIManager.HasBeenInAllianceLongEnoughToRequestDonations(out _, out _)
            && !wallet.PlayerHasDonationRequest();
        AllianceBadgeTurquoise!.Push(canAsk ? 1 : 0);
        if (m_CheckedAllianceBadgeOnce)
            return;
        // Set before the request, so later rounds don't send another.
        m_CheckedAllianceBadgeOnce = true;
        ServerInterface.GetAllianceLogs();
    }

    /// <summary>Counts new packs and newly available buildings.</summary>
    public void CheckStoreBadge()
    {
        if (Mode == GameMode.Base)
            LeftBadge!.Push(StoreNews.CountPacks() + StoreNews.CountBuildings(null));
    }

    public void CheckEventBadge()
    {
        // These two don't go through PushPair, so both can show a count at once. Without an active
        // event or cached progress, the count is 0.
        EventBadgeTurquoise!.Push(HasEvent ? EventManager.GetUnseenActiveProgressionComponentCount() : 0);
        EventBadgeRed!.Push(EventProgressionManager.Instance?.GetCachedProgressForActiveEvent()?.GetUncollectedRewardCount() ?? 0);
    }

    public void CheckMailBadge() => MailBadgeRed!.Push(MailManager.Instance.Count);

    public void CheckNewsBadge() => NewsBadgeTurquoise!.Push(NewsManager.Instance.UnseenNewsCount());

    /// <summary>New players see tips in place of missions.</summary>
    public void CheckMissionIcon()
    {
        bool hasTips = TipsManager.Get()?.m_hasExclusiveTips == true;
        MissionsIcon!.Active = !hasTips;
        TipIcon!.Active = hasTips;
        LocUtil.LocalizeAndAssignText(MissionsText, hasTips ? "Text_ACHIEVABLE_Button_Tips" : "Text_ACHIEVABLE_Button_Missions");
    }

    public void CheckAdsBadge()
    {
        int left = AdUnitManager.Instance!.GetRemainingWatchCount(AdRerollMenu.MainMenuAdID);
        // With 3 views left but no video loaded, the badge shows 0 and the button is grey.
        bool canWatch = left > 0 && AdManager.Instance!.HasRewardedVideoLoaded;
        AdsBadgeTurquoise!.Push(canWatch ? left : 0);
        Util.SetGreyscale(AdsButtonImage!, !canWatch);
        Util.SetGreyscale(AdsButtonIcon!, !canWatch);
    }

    /// <summary>The "new" badge hides the "ready" badge.</summary>
    private static void PushPair(BadgeNotification red, BadgeNotification turquoise, int isNew, int isReady)
    {
        red.Push(isNew);
        // With 2 new and 5 ready, red shows 2 and turquoise 0; once nothing is new, turquoise
        // shows 5.
        turquoise.Push(isNew > 0 ? 0 : isReady);
    }

    private void CheckAllBadges()
    {
        for (BadgeCycle badge = 0; badge < BadgeCycle.Last; badge++)
            Check(badge);
        // Must follow the loop, in which CheckAchievementBadge may set the flag that decides
        // between tips and missions. The timed refresh leaves the icon alone.
        CheckMissionIcon();
        ShowLead();
    }

    /// <summary>Many badges at once say nothing. During lessons, the tutorial leads.</summary>
    private void ShowLead()
    {
        // An index of -1, during lessons or when nothing counts, matches no light and so turns all
        // of them off. A badge on a hidden button can't lead, whatever its count.
        int lead = TutorialChunkPlayer.IsPlaying() ? -1 : Array.FindIndex(LeadingBadges, static badge => badge.Count > 0 && badge.Object.ActiveInTree);
        foreach ((int index, SceneObject light) in Leads.Index())
            light.Active = index == lead;
        foreach (SceneObject hint in LeadHints)
            hint.Active = Mode == GameMode.Base;
    }

    private void UpdateBadges()
    {
        m_BadgeTimer += Time.Step;
        if (m_BadgeTimer <= BadgeInterval)
            return;
        m_BadgeTimer = 0;
        Check(m_BadgeCycle);
        ShowLead();
        // Last only marks the end and is never checked itself; the round starts over at Cargo.
        m_BadgeCycle = m_BadgeCycle + 1 == BadgeCycle.Last ? BadgeCycle.Cargo : m_BadgeCycle + 1;
    }

    private void Check(BadgeCycle badge)
    {
        // Any value not named here ends up at the ads check, so a new badge needs its own case.
        Action check = badge switch
        {
            BadgeCycle.Cargo => CheckCrateBadge,
            BadgeCycle.Units => CheckUnitBadge,
            BadgeCycle.Achievements => CheckAchievementBadge,
            BadgeCycle.Alliance => CheckAllianceBadge,
            BadgeCycle.Store => CheckStoreBadge,
            BadgeCycle.Event => CheckEventBadge,
            BadgeCycle.Mail => CheckMailBadge,
            BadgeCycle.News => CheckNewsBadge,
            _ => CheckAdsBadge,
        };
        check();
    }
}
