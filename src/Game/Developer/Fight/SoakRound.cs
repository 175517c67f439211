using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>One battle with a random camp, squad, rank and spells, followed by its replay, and everything that went wrong in them.</summary>
/// <param name="Number">Decides all that is random.</param>
/// <param name="Arguments">The command line that repeats the battle, without the flares that even rounds add.</param>
/// <param name="Faults">Empty when the round passed.</param>
public sealed record SoakRound(int Number, string Arguments, string[] Faults)
{
    public static SoakRound Play(FightSeries series, int number)
    {
        FightOptions options = Choose(number) with { RecordFile = Files.Resolve("soak.gz") };
        List<string> faults = [];
        string phase = "battle";
        Log.Line += NoteError;

        Fight battle = series.Start(options);
        var audit = battle.Object.Add<StallAudit>();
        if (number % 2 == 0)
            battle.Object.Add<RandomFlares>();
        FightResult fought = HeadlessFight.Run(battle);
        faults.AddRange(audit.Faults);
        if (fought.Ended == nameof(BattleEnding.None))
        {
            faults.Add("the battle did not end");
        }
        else
        {
            phase = "replay";
            Fight replay = series.Start(new FightOptions { ReplayFile = options.RecordFile });
            replay.Run(SpeedUp(replay, clicks: number % 3));
            FightResult watched = HeadlessFight.Run(replay);
            if (watched.Stars != fought.Stars)
                faults.Add($"the replay has {watched.Stars} stars, the battle {fought.Stars}");
            faults.AddRange(CompareDeaths(battle, replay));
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
        PveMapData[] camps = FightSeries.GetCamps();
        var options = new FightOptions
        {
            Row = camps[mixer.Int(0, camps.Length)].m_ID, Seed = number, Rank = mixer.Int(RankupData.NO_RANK, RankupData.MAX_RANK + 1),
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

    private static IEnumerable<string> CompareDeaths(Fight battle, Fight replay) =>
        from card in battle.Dead.Union(replay.Dead)
        let fought = battle.Dead.Count(card.Equals)
        let watched = replay.Dead.Count(card.Equals)
        where fought != watched
        select $"{watched} of {card} die in the replay, {fought} in the battle";
}
