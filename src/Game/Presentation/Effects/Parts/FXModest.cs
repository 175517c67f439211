namespace Ironvale.Game;

/// <summary>
/// Holds back what happens all the time in a fight, so that what decides it stands out: hits and muzzles are small next to a blast, and several
/// at one place and time show only once.
/// </summary>
public sealed class FXModest : FXInterface
{
    private const float HELD_BACK = .6f;

    /// <summary>How near in metres and seconds another one is the same to the eye.</summary>
    private const float REACH = .7f, SECONDS = .09f;

    private static readonly (double Time, Vector3 Place)[] s_Latest = new (double, Vector3)[8];
    private static int s_Next;

    private Vector3 m_Scale;

    public override void OnInitialize() => m_Scale = Transform.LocalScale;

    protected override void OnPlay(EngineObject? owner)
    {
        Vector3 place = Transform.Position;
        Object.Active = !IsRepeated(place);
        if (!Object.Active)
            return;
        s_Latest[s_Next++ % s_Latest.Length] = (Time.Now, place);
        Transform.LocalScale = m_Scale * (FXBlast.Outshines(place) ? HELD_BACK : 1);
    }

    private static bool IsRepeated(Vector3 place)
    {
        foreach ((double time, Vector3 other) in s_Latest)
        {
            if (Time.Now - time is >= 0 and < SECONDS && Vector3.DistanceSquared(place, other) < REACH * REACH)
                return true;
        }

        return false;
    }
}
