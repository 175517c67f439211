/*
 * Posts a battle's outcome to the route for its kind and turns the reply into currencies, a saved
 * replay and the rewards screen. The three finish requests share OnBattleFinished, which applies
 * the reply at once but leaves the screen to Aftermath, so that it opens after the closing scene.
 * Starting a PvP battle is a separate exchange, which stores the match ID in BattleInitData.
 */
using System.Text.Json;

namespace Ironvale.Game;

/// <summary>Battle requests, with their results and rewards.</summary>
public sealed partial class ServerInterface
{
    /// <summary>Raised when the response to a finished battle arrives, before it is applied.</summary>
    public static event Action<Messages.BattleRewards>? OnBattleComplete;

    public void StartPvp() =>
        Send(new RPCRequestDict(Routes.PVP_START_PVP, BuildJson(new StartPvpRequest { userID = BattleInitData.Get().GetPvpOpponentID() }), OnStartPvp));

    public static void FinishPvp(PvpResults results) => Send<Messages.BattleRewards>(Routes.PVP_FINISH_PVP, BuildJson(results), OnBattleFinished);

    public static void FinishCampaign(CampaignResult result) =>
        Send<Messages.BattleRewards>(Routes.INVASION_CAMPAIGN_BATTLE_DONE, BuildJson(result), OnBattleFinished);

    public static void FinishPve(PveResult result) => Send<Messages.BattleRewards>(Routes.INVASION_PVE_DONE, BuildJson(result), OnBattleFinished);

    private static bool OnStartPvp(Dictionary<string, JsonElement> reply)
    {
        // A missing or non-numeric ID returns false before BattleInitData is touched.
        if (!reply.TryGetValue(nameof(StartPvpResponse.pvpID), out JsonElement id) || id.ValueKind != JsonValueKind.Number)
            return false;
        int match = id.GetInt32();
        Log.Info($"[startPVP] match id is {match}");
        BattleInitData.Get().SetPvpMatchID(match);
        return true;
    }

    private static bool OnBattleFinished(Messages.BattleRewards reply)
    {
        // Read before the event and the currency update, so that the screen gets the cargo state
        // from before subscribers react to the reply.
        BattleCargoState before = BattleCargoManager.Instance!.GetState();
        OnBattleComplete?.Invoke(reply);
        if (reply.cur != null)
            CurrencyManager.Instance.SetCurrencies("battle_rewards", reply.cur);

        // A result that the server could not match has no replay id, and its upload would be refused.
        if (BattleInitData.Get().IsPvp() && reply.replay_id >= 0)
            ReplayDownloader.Instance?.TrySaveReplay(reply.replay_id, RecordManager.Instance?.GetReplayData());
        // Runs ShowResult at once if no scene is playing and the crew's images are loaded;
        // otherwise this handler returns first and the screen opens later.
        Aftermath.Await(() => ShowResult(reply, before));
        return true;
    }

    private static void ShowResult(Messages.BattleRewards reply, BattleCargoState before)
    {
        if (UI.ScreenManager.Get().OpenScreen(UI.ScreenType.BattleRewards) is UI.BattleRewards screen)
            screen.Initialize(reply, before);
        else
            Log.Error("ServerInterface.OnBattleFinish() Couldn't open BattleRewards screen, we've going to be stuck");
    }
}
