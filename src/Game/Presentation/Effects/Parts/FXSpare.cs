namespace Ironvale.Game;

/// <summary>
/// Leaves out what an effect can spare, such as chips and dust, where enough of it has flown within the last second: in a thick fight, one has to see
/// who fights, and what is struck.
/// </summary>
public sealed class FXSpare : FXInterface
{
    /// <summary>How many may show within so many metres and seconds.</summary>
    private const int MOST = 4;
    private const float REACH = 4, SECONDS = 1;

    private static readonly (double Time, Vector3 Place)[] s_Latest = new (double, Vector3)[32];

    private static int s_Next;

    static FXSpare() => Host.OnReset(static () => Array.Clear(s_Latest));

    /// <summary>After <see cref="FXModest"/> has decided whether there is anything to see of the effect.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    protected override void OnPlay(EngineObject? owner)
    {
        Vector3 place = Transform.Position;
        Object.Active = s_Latest.Count(other => IsNear(other.Time, other.Place, place)) < MOST;
        if (Object.ActiveInTree)
            s_Latest[s_Next++ % s_Latest.Length] = (Time.Now, place);
    }

    private static bool IsNear(double time, Vector3 other, Vector3 place) =>
        Time.Now - time is >= 0 and < SECONDS && Vector3.DistanceSquared(other, place) < REACH * REACH;
}
