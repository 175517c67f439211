/*
 * Keeps the progress of the tips, refreshes it from the server's achievable lists and plays the
 * conversation that explains a tip. LoadingUpdate requests the asset bundle, waits for it and only
 * then lets InitializeManager index its conversations by name; before that, GetTipDialog finds
 * none. A claim leaves through ClaimAchievable, and list updates come back through
 * OnServerResponse.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>The tips, which reward trying a feature for the first time, and the conversations that explain them.</summary>
public sealed class TipsManager : AchievableManager<TipsProgress, TipsData>
{
    public const string TIP_BUNDLE_NAME = "grannikstips";

    /// <summary>Set by the HUD and the screen while an exclusive tip is listed.</summary>
    public bool m_hasExclusiveTips;

    /// <summary>
    /// The order matters: GetTipDialog takes the first match, so if two conversations fit a tip and
    /// faction, the one added earlier is played.
    /// </summary>
    private readonly OrderedDictionary<string, ConvoStep> m_TipDialogue = [];

    protected override int Turn => 0;

    protected override CurrencySource CurrencyRewardAnalyticsSource => CurrencySource.tips_reward;

    protected override IEnumerable<TipsData> Rows => TipsDB.GetValues();

    public static TipsManager? Get() => Instance as TipsManager;

    public override void UpdateFromServer()
    {
        base.UpdateFromServer();
        ServerInterface.GetTipList();
    }

    public override void ClaimAchievable(string id)
    {
        base.ClaimAchievable(id);
        ServerInterface.ClaimTipReward(id);
    }

    public void InitializeManager()
    {
        // TryAdd keeps the first step of a name, so a repeated name neither throws nor replaces
        // it. A null result counts as an empty bundle.
        foreach (ConvoStep step in BraskABM.Instance.LoadAllAssets<ConvoStep>(TIP_BUNDLE_NAME) ?? [])
            m_TipDialogue.TryAdd(step.Name, step);
    }

    /// <summary>A conversation serves every tip whose id contains its own.</summary>
    public ConvoStep? GetTipDialog(string tipID) => m_TipDialogue.Values.FirstOrDefault(step =>
        tipID.Contains(step.m_TipID, StringComparison.Ordinal) && step.m_TipFaction == PlayerWallet.Get()!.GetPlayerFaction());

    /// <summary>
    /// Does nothing if no conversation fits both the tip and the player's faction.
    /// </summary>
    public void TipDialogue(string tipID) => GetTipDialog(tipID)?.StartDialogue();

    protected override IEnumerator LoadingUpdate()
    {
        BraskABM.Instance.LoadBundle(TIP_BUNDLE_NAME, persistent: false, includeDependencies: true);
        yield return base.LoadingUpdate();
        // Either loader may provide the bundle. InitializeManager reads its assets once, so it
        // must not run earlier.
        yield return Wait.Until(static () => ABMs.IsBundleLoaded(TIP_BUNDLE_NAME) || StreamingBundlesManager.Instance.IsBundleLoaded(TIP_BUNDLE_NAME));
        InitializeManager();
    }

    protected override void ToastCompletedAchievable(TipsData data) => QueueToast("TIP COMPLETE", data);

    protected override bool OnServerResponse(GetAchievableListResponse? list, string claimedID)
    {
        // A reply without tips skips Replace instead of passing it an empty set.
        if (list?.tips is { } updates)
            Replace(updates.Values, FindRow);
        if (claimedID.Length > 0)
            BraskAnalyticsManager.Instance?.TipCompletedAnalytics(claimedID);
        return base.OnServerResponse(list, claimedID);
    }

    private static TipsData? FindRow(TipUpdate update)
    {
        if (!TipsDB.TryGet(update.achievementid, out TipsData? row))
            Log.Error($"Could not find TipData with ID {update.achievementid}");
        return row;
    }
}
