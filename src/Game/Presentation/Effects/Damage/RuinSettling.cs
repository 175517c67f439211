namespace Ironvale.Game;

/// <summary>
/// Some seconds after its fall, a ruin sinks together and is covered by soot and the dust of its ground. Else it would compete with the buildings
/// that still stand.
/// </summary>
internal sealed class RuinSettling : Behaviour
{
    /// <summary>In seconds since the fall.</summary>
    private const float BEGIN = 4, END = 7;

    /// <summary>The shares of its height and its paint that are left in the end, and that of dust in what covers it.</summary>
    private const float HEIGHT = .92f, PAINT = .3f, DUST = .72f;

    private readonly List<Material> m_Materials = [];
    private double m_Fall;

    /// <param name="rubble">Has the ruin on it.</param>
    public static void Begin(SceneObject rubble)
    {
        var settling = rubble.Add<RuinSettling>();
        settling.m_Fall = Time.Now;
        settling.m_Materials.AddRange(rubble.GetAllBelow<SkinnedRenderer>().Select(BurntPaint.Cover));
        settling.Show(0);
    }

    protected override void EachFrame()
    {
        float seconds = (float)(Time.Now - m_Fall);
        if (seconds < BEGIN)
            return;
        Show(Maths.Smooth(BEGIN, END, seconds));
        Enabled = seconds < END;
    }

    private void Show(float settled)
    {
        Transform.LocalScale = new Vector3(1, float.Lerp(1, HEIGHT, settled), 1);
        foreach (Material material in m_Materials)
            BurntPaint.Set(material, float.Lerp(1, PAINT, settled), DUST);
    }
}
