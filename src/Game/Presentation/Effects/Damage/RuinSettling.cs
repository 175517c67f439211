namespace Ironvale.Game;

/// <summary>
/// Some seconds after its fall, a ruin sinks together on charred ground and is covered by dust, but for the piece that tells what stood there. Else
/// it would compete with the buildings that still stand.
/// </summary>
internal sealed class RuinSettling : Behaviour
{
    /// <summary>In seconds since the fall.</summary>
    private const float BEGIN = 3, END = 6;

    /// <summary>The shares of its height and its paint that are left in the end, and that of dust in what covers it.</summary>
    private const float HEIGHT = .55f, PAINT = .12f, DUST = .8f;

    /// <summary>How far the charred ground reaches beyond the ruin.</summary>
    private const float BEYOND = 1.5f;

    private static readonly Color s_Char = new(.2f, .14f, .1f, .62f);

    private readonly List<Material> m_Materials = [];
    private GroundMark m_Ground = null!;
    private double m_Fall;

    /// <param name="rubble">Has the ruin on it.</param>
    public static void Begin(SceneObject rubble)
    {
        var settling = rubble.Add<RuinSettling>();
        settling.m_Fall = Time.Now;
        SkinnedRenderer[] models = [.. rubble.GetAllBelow<SkinnedRenderer>()];
        settling.m_Materials.AddRange(models.Select(BurntPaint.Cover));
        settling.m_Ground = rubble.Add<GroundMark>();
        settling.m_Ground.Style = EffectStyle.Scorch;
        settling.m_Ground.SortingOrder = -2;
        settling.m_Ground.Size = BEYOND * models.Max(static model => MathF.Max(model.Bounds.Size.X, model.Bounds.Size.Z));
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
        m_Ground.Color = s_Char with { A = s_Char.A * settled };
        foreach (Material material in m_Materials)
            BurntPaint.Set(material, float.Lerp(1, PAINT, settled), DUST);
    }
}
