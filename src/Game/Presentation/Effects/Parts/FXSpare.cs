namespace Ironvale.Game;

/// <summary>
/// Leaves out what an effect can spare, such as chips and dust, where enough of it has flown within the last second: in a thick fight, one has to see
/// who fights, and what is struck.
/// </summary>
public sealed class FXSpare : FXInterface
{
    private const float SECONDS = 1;

    /// <summary>How many objects of the same name may show within so many metres. Within a spell, it is half as many.</summary>
    public int m_Most = 4;
    public float m_Reach = 4;

    private static readonly (double Time, Vector3 Place, string Kind)[] s_Latest = new (double, Vector3, string)[32];

    private static int s_Next;

    static FXSpare() => Host.OnReset(static () => Array.Clear(s_Latest));

    /// <summary>After <see cref="FXModest"/> has decided whether there is anything to see of the effect.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    protected override void OnPlay(EngineObject? owner)
    {
        Vector3 place = Transform.Position;
        int most = FXGround.Covers(place) ? m_Most / 2 : m_Most;
        Object.Active = s_Latest.Count(other => other.Kind == Object.Name && IsNear(other.Time, other.Place, place)) < most;
        if (Object.ActiveInTree)
            s_Latest[s_Next++ % s_Latest.Length] = (Time.Now, place, Object.Name);
    }

    private bool IsNear(double time, Vector3 other, Vector3 place) =>
        Time.Now - time is >= 0 and < SECONDS && Vector3.DistanceSquared(other, place) < m_Reach * m_Reach;
}
