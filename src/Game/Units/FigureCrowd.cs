namespace Ironvale.Game;

/// <summary>Few figures are drawn much larger than they are, but many would cover the ground, the buildings and each other.</summary>
internal static class FigureCrowd
{
    /// <summary>Soldiers on the field, between which the growth shrinks to its least share.</summary>
    private const float FEW = 36, MANY = 80;

    private const float LEAST = .42f;

    private static long s_Frame = -1;
    private static int s_Soldiers;

    static FigureCrowd() => Host.OnReset(static () => s_Frame = -1);

    /// <summary>The fraction of their growth that all figures keep.</summary>
    public static float GetShare() => float.Lerp(1, LEAST, Maths.Clamp01((CountSoldiers() - FEW) / (MANY - FEW)));

    /// <summary>Returns how many are on the field, counted once a frame.</summary>
    public static int CountSoldiers()
    {
        if (s_Frame == Time.FrameCount)
            return s_Soldiers;
        s_Frame = Time.FrameCount;
        s_Soldiers = 0;
        foreach (Unit? unit in UnitManager.Get()?.GetUnitList() ?? [])
            s_Soldiers += unit is SoldierUnit ? 1 : 0;
        return s_Soldiers;
    }
}
