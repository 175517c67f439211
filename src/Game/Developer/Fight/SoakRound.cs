using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>
/// One battle with a random squad, rank and spells, followed by its replay, and everything that went wrong in them.
/// Camps and the bases of simulated players take turns.
/// </summary>
/// <param name="Number">Decides all that is random.</param>
/// <param name="Arguments">The command line that repeats the battle, without its frame rate and the orders that most rounds add.</param>
/// <param name="Faults">Empty when the round passed.</param>
public sealed record SoakRound(int Number, string Arguments, string[] Faults)
{
    /// <summary>How far apart a unit may die in the battle and in its replay.</summary>
    private const float MAX_METRES = 1, MAX_SECONDS = .2f;

    /// <summary>A death that follows from another one may take as many frames, which are long at the highest speed.</summary>
    private const int MAX_FRAMES = 2;

    /// <summary>Of the battles; they take turns.</summary>
    private static readonly int[] s_FrameRates = [30, 60, 30, 30, 240];

    public static SoakRound Play(FightSeries series, int number)
    {
        FightOptions options = Choose(number) with { RecordFile = Files.Resolve("soak.gz") };
        List<string> faults = [];
        string phase = "battle";
        Log.Line += NoteError;

        Fight battle = series.Start(options);
        BattleAudit[] audits =
        [
            battle.Object.Add<StallAudit>(), battle.Object.Add<IdleAudit>(), battle.Object.Add<StandstillAudit>(), battle.Object.Add<GroundAudit>(),
            battle.Object.Add<StateAudit>(), battle.Object.Add<CardAudit>(), battle.Object.Add<LeftoverAudit>(), battle.Object.Add<ResultAudit>(),
            battle.Object.Add<SilenceAudit>(),
        ];
        if (number % 4 > 0)
            battle.Object.Add<AwkwardOrders>();
        FightResult fought = HeadlessFight.Run(battle, 1.0 / s_FrameRates[number % s_FrameRates.Length]);
        faults.AddRange(audits.SelectMany(static audit => audit.Faults));
        if (fought.Ended == nameof(BattleEnding.None))
        {
            faults.Add("the battle did not end");
        }
        else
        {
            phase = "replay";
            Fight replay = series.Start(new FightOptions { ReplayFile = options.RecordFile });
            int clicks = number % 3;
            replay.Run(SpeedUp(replay, clicks));
            FightResult watched = HeadlessFight.Run(replay);
            if (watched.Stars != fought.Stars)
                faults.Add($"the replay has {watched.Stars} stars, the battle {fought.Stars}");
            faults.AddRange(CompareDeaths(battle, replay, Math.Max(MAX_SECONDS, MAX_FRAMES * (float)HeadlessFight.STEP * (1 << clicks))));
        }

        Log.Line -= NoteError;
        return new SoakRound(number, options.ToCommandLine(), [.. faults.Distinct()]);

        void NoteError(string text, string stack, LogKind kind)
        {
            if (kind is LogKind.Error or LogKind.Exception)
                faults.Add($"{phase}: {text}" + (kind == LogKind.Exception ? "\n" + stack : ""));
        }
    }

    private static FightOptions Choose(int number)
    {
        var mixer = new Rng(number);
        string[] places = number % 2 == 0
            ? [.. FightSeries.GetCamps().Select(static camp => camp.m_ID)]
            : [.. GeneratedBase.All.Select(static generated => generated.Name)];
        var options = new FightOptions
        {
            Row = places[mixer.Int(0, places.Length)], Seed = number, Rank = mixer.Int(RankupData.NO_RANK, RankupData.MAX_RANK + 1),
        };
        return FightSeries.ChooseCards(options, levelOffset: 0, new RandomCards(mixer, all: true));
    }

    /// <summary>Long frames put many events between two updates of a unit, so the rounds take turns with the speeds.</summary>
    private static IEnumerator SpeedUp(Fight replay, int clicks)
    {
        yield return Wait.Until(() => replay.IsFighting);
        for (int i = 0; i < clicks; i++)
            UI.ReplayHUD.Get()!.OnClickedPlaySpeedButton();
    }

    /// <summary>A unit that leaves may be gone a moment earlier in one of the two, and so escape the last hit.</summary>
    private static IEnumerable<string> CompareDeaths(Fight battle, Fight replay, float maxSeconds)
    {
        foreach (int id in battle.Deaths.Keys.Union(replay.Deaths.Keys))
        {
            bool isFought = battle.Deaths.TryGetValue(id, out Fight.Death fought);
            bool isWatched = replay.Deaths.TryGetValue(id, out Fight.Death watched);
            if (isFought != isWatched && battle.Leaving.Contains(id))
                continue;
            if (!isWatched)
                yield return $"unit {id} dies only in the battle: {fought}";
            else if (!isFought)
                yield return $"unit {id} dies only in the replay: {watched}";
            else if (!IsSame(fought, watched, maxSeconds))
                yield return $"unit {id} dies otherwise in the replay: {watched} in place of {fought}";
        }
    }

    private static bool IsSame(Fight.Death fought, Fight.Death watched, float maxSeconds) =>
        fought.Card == watched.Card
        && Core.Util.DistanceXZ(fought.Position, watched.Position) <= MAX_METRES
        && Math.Abs(fought.Seconds - watched.Seconds) <= maxSeconds;
}
