namespace Ironvale.Game;

/// <summary>
/// Holds back what happens all the time in a fight, so that what decides it stands out: hits and muzzles are small next to a blast, and several
/// of the same kind at one place and time show only once.
/// </summary>
public sealed class FXModest : FXInterface
{
    private const float HELD_BACK = .6f;

    /// <summary>How near in metres and seconds another one is the same to the eye.</summary>
    private const float REACH = .7f, SECONDS = .09f;

    private static readonly (double Time, Vector3 Place, string Kind, float Size)[] s_Latest = new (double, Vector3, string, float)[32];
    private static int s_Next;

    private Vector3 m_Scale;

    public override void OnInitialize() => m_Scale = Transform.LocalScale;

    protected override void OnPlay(EngineObject? owner)
    {
        Vector3 place = Transform.Position;
        string kind = Transform.Parent!.Name;
        float size = Transform.Parent.LossyScale.X;
        Object.Active = !IsRepeated(place, kind, size);
        if (!Object.Active)
            return;
        s_Latest[s_Next++ % s_Latest.Length] = (Time.Now, place, kind, size);
        Transform.LocalScale = m_Scale * (FXBlast.Outshines(place) ? HELD_BACK : 1);
    }

    private static bool IsRepeated(Vector3 place, string kind, float size)
    {
        foreach ((double time, Vector3 other, string otherKind, float otherSize) in s_Latest)
        {
            bool isThere = Time.Now - time is >= 0 and < SECONDS && Vector3.DistanceSquared(place, other) < REACH * REACH;
            if (isThere && otherKind == kind && otherSize >= size)
                return true;
        }

        return false;
    }
}
