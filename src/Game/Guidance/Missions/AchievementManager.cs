/*
 * Sends achievement requests and rebuilds the records from each list that has an achievements
 * section. A claim is marked and booked locally first, then sent, and IsClaimingAchieveable stays
 * set until SetAchievableClaimed is called.
 */
namespace Ironvale.Game;

/// <summary>The achievements: long-term tasks, most of which come in steps.</summary>
public sealed class AchievementManager : AchievableManager<AchievementProgress, AchievementData>
{
    /// <summary>True from a claim until its response, or its crate, has been handled.</summary>
    public bool IsClaimingAchieveable { get; private set; }

    /// <summary>
    /// The last turn, so a list that an earlier manager rejects doesn't get here.
    /// </summary>
    protected override int Turn => 2;

    protected override CurrencySource CurrencyRewardAnalyticsSource => CurrencySource.achievement_reward;

    protected override IEnumerable<AchievementData> Rows => AchievementDB.GetValues();

    public static AchievementManager? Get() => Instance as AchievementManager;

    public override void UpdateFromServer()
    {
        base.UpdateFromServer();
        ServerInterface.GetAchievementList();
    }

    public override void ClaimAchievable(string id)
    {
        // Runs before the request, so the claim is already pending if an older list arrives
        // meanwhile.
        base.ClaimAchievable(id);
        IsClaimingAchieveable = true;
        ServerInterface.ClaimAchievement(id);
    }

    public void SetAchievableClaimed() => IsClaimingAchieveable = false;

    /// <summary>
    /// A new login also clears the flag, so a claim left unanswered doesn't keep it set.
    /// </summary>
    protected override void WhenEnabled() => GameFlowManager.OnLoggedIn += SetAchievableClaimed;

    protected override void WhenDisabled() => GameFlowManager.OnLoggedIn -= SetAchievableClaimed;

    protected override void ToastCompletedAchievable(AchievementData data) => QueueToast("ACHIEVEMENT COMPLETE", data);

    protected override bool OnServerResponse(GetAchievableListResponse? list, string claimedID)
    {
        // A list without this section leaves the records as they are. Entries without an ID are
        // dropped before the lookup.
        if (list?.achievements is { } updates)
            Replace(updates.Values.Where(static update => !Str.IsEmpty(update.achievementid)), FindRow);
        if (claimedID.Length > 0)
            BraskAnalyticsManager.Instance?.AcheivementCompletedAnalytics(claimedID);
        // Comes after the replacement, because it raises the update event and evaluates the
        // records.
        return base.OnServerResponse(list, claimedID);
    }

    private static AchievementData? FindRow(AchievementUpdate update)
    {
        // An unknown ID is logged and its entry left out, but the rest of the list is kept.
        if (!AchievementDB.TryGet(update.achievementid, out AchievementData? row))
            Log.Error($"Could not find AchievementData with ID {update.achievementid}");
        return row;
    }
}
