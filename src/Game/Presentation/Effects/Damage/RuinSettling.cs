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
    private const float HEIGHT = .64f, PAINT = .24f, DUST = .72f;

    private static readonly int s_Color = Shader.Property("_Color");

    /// <summary>All others are copies, which share its draw call.</summary>
    private static Material? s_Original;

    private readonly List<Material> m_Materials = [];
    private double m_Fall;

    static RuinSettling() => Host.OnReset(static () => s_Original = null);

    /// <param name="rubble">Has the ruin on it.</param>
    public static void Begin(SceneObject rubble)
    {
        var settling = rubble.Add<RuinSettling>();
        settling.m_Fall = Time.Now;
        foreach (SkinnedRenderer part in rubble.GetAllBelow<SkinnedRenderer>())
        {
            part.Material = (s_Original ??= new Material(BurntPaint.SHADER)).Copy();
            settling.m_Materials.Add(part.Material!);
        }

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
            material.SetColor(s_Color, BurntPaint.Make(float.Lerp(1, PAINT, settled), DUST));
    }
}
