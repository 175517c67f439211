namespace Ironvale.Game.UI;

/// <summary>Finds the bars that would lie on a flyer of the other side, or right above it, and seem to be its own.</summary>
internal static class FlyerCover
{
    /// <summary>The body's share of the drawn width: between rotors and wings, a bar is no nuisance.</summary>
    private const float BODY_SHARE = .7f;

    /// <summary>Metres above its hull for its rotor and its own bar.</summary>
    private const float BAR_ROOM = 2.6f;

    /// <summary>Metres. Birds are too small to be mistaken.</summary>
    private const float LEAST_HEIGHT = 1;

    private static readonly List<(Rect Place, Team Side)> s_Flyers = [];
    private static long s_Frame = -1;

    static FlyerCover() => Host.OnReset(static () => s_Frame = -1);

    public static bool Hides(Rect bar, Team side)
    {
        if (s_Frame != Time.FrameCount)
            Update();
        foreach ((Rect place, Team flyerSide) in s_Flyers)
        {
            if (flyerSide != side && place.Overlaps(bar))
                return true;
        }

        return false;
    }

    private static void Update()
    {
        s_Frame = Time.FrameCount;
        s_Flyers.Clear();
        if (Host.Options.Headless || Camera.Main is not { } camera)
            return;
        foreach (SoldierUnit? unit in UnitManager.Get()?.GetAllSoldiers() ?? [])
        {
            if (unit != null && unit.GetData().m_MoveType == MoveType.Air && unit.GetExtents().Y > LEAST_HEIGHT && !unit.GetHealth().IsDead())
                s_Flyers.Add((GetPlace(unit, camera), unit.GetTeam()));
        }
    }

    private static Rect GetPlace(Unit unit, Camera camera)
    {
        Vector3 foot = unit.GetDrawnPosition(), side = camera.Transform.Right * (unit.GetDrawWidth() * BODY_SHARE / 2);
        Vector3 low = camera.ToScreen(foot), top = camera.ToScreen(foot + Vector3.UnitY * (unit.GetExtents().Y * unit.GetDrawScale() + BAR_ROOM));
        float half = camera.ToScreen(foot + side).X - low.X;
        return new Rect(low.X - half, low.Y, 2 * half, top.Y - low.Y);
    }
}
