namespace Ironvale.Game;

/// <summary>Few figures are drawn much larger than they are, but many would cover the ground, the buildings and each other.</summary>
internal static class FigureCrowd
{
    /// <summary>Soldiers on the field, between which the growth shrinks to its least share.</summary>
    private const float FEW = 36, MANY = 80;

    /// <summary>The neighbours of an average soldier, between which the growth shrinks to its least share, even if only a few have landed.</summary>
    private const float LOOSE = 1.2f, DENSE = 4.5f;

    private const float LEAST = .42f, LEAST_IF_DENSE = .62f;

    /// <summary>The average covers about this many looks of each soldier. Figures that quickly change their size would seem to breathe.</summary>
    private const float LOOKS = 25;

    /// <summary>The most that is added to the size of shots and hits, as a fraction of it. They stay about as large on the screen.</summary>
    private const float EFFECT_GROWTH = .9f;

    private static long s_Frame = -1;
    private static int s_Soldiers;

    static FigureCrowd() => Host.OnReset(static () => s_Frame = -1);

    /// <summary>How much of their growth all figures show: none if the camera is near.</summary>
    public static float GetGrowth() => MathF.Max(GetShare() * ViewerPose.GetFarness(), ViewerPose.GetLeastGrowth());

    /// <summary>
    /// The factor by which shots, muzzles and hits are drawn larger. Unlike figures, they keep it in a crowd, where they are hardest to find.
    /// </summary>
    public static float GetEffectScale() => 1 + EFFECT_GROWTH * ViewerPose.GetFarness();

    /// <summary>How far the field is from few soldiers, at 0, to as many as ever, at 1.</summary>
    public static float GetFullness() => Maths.Clamp01((CountSoldiers() - FEW) / (MANY - FEW));

    private static float GetShare() => MathF.Min(
        float.Lerp(1, LEAST, GetFullness()),
        float.Lerp(1, LEAST_IF_DENSE, Maths.Clamp01(((UnitManager.Get()?.Memory.Neighbours ?? 0) - LOOSE) / (DENSE - LOOSE))));

    /// <summary>Call it at each look of a soldier.</summary>
    /// <param name="neighbours">Counted by how near they are.</param>
    public static void Report(float neighbours)
    {
        if (UnitManager.Get()?.Memory is { } memory)
            memory.Neighbours += (neighbours - memory.Neighbours) / (LOOKS * Math.Max(CountSoldiers(), 1));
    }

    /// <summary>Returns how many are on the field, counted once a frame.</summary>
    public static int CountSoldiers()
    {
        if (s_Frame == Time.FrameCount)
            return s_Soldiers;
        s_Frame = Time.FrameCount;
        s_Soldiers = 0;
        foreach (SoldierUnit? soldier in UnitManager.Get()?.GetAllSoldiers() ?? [])
            s_Soldiers += soldier != null ? 1 : 0;
        return s_Soldiers;
    }
}
