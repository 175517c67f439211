namespace Ironvale.Game.Developer;

/// <summary>How a <see cref="Fight"/> went. All but <see cref="LogicMs"/> is the same for the same seed.</summary>
/// <param name="Stars">Stars earned.</param>
/// <param name="Seconds">Battle time.</param>
/// <param name="Ended">A <see cref="BattleEnding"/>, or "Replay".</param>
/// <param name="Deaths">Units of both sides that died, buildings included.</param>
/// <param name="PeakUnits">The most units alive at once.</param>
/// <param name="LogicMs">Mean duration of a battle frame; measured only without a window.</param>
/// <param name="Errors">Errors and exceptions in the log.</param>
public sealed record FightResult(int Stars, float Seconds, string Ended, int Deaths, int PeakUnits, double LogicMs, int Errors)
{
    public string ToJson() => Json.Write(new
    {
        stars = Stars,
        seconds = MathF.Round(Seconds, 1),
        ended = Ended,
        deaths = Deaths,
        peakUnits = PeakUnits,
        logicMs = Math.Round(LogicMs, 1),
        errors = Errors,
    });
}
