namespace Ironvale.Game;

/// <summary>
/// Some seconds after its fall, a ruin sinks together, and dust of the ground covers it, through which one sees the colours of what stood there.
/// So the newest ruin is the strongest, and none competes with the buildings that still stand. Embers glow in it for longer.
/// </summary>
internal sealed class RuinSettling : Behaviour
{
    /// <summary>In seconds since the fall.</summary>
    private const float BEGIN = 3, END = 9, COLD = 32;

    /// <summary>The shares of its height, its width and its paint that are left in the end.</summary>
    private const float HEIGHT = .7f, WIDTH = .92f, PAINT = .84f;

    /// <summary>The share of dust in what covers it, at first and in the end.</summary>
    private const float DUST = .2f, MOST_DUST = .5f;

    /// <summary>How far the ruin of a headquarters settles at once.</summary>
    private const float STAYING = .3f;

    private readonly List<Material> m_Materials = [];
    private double m_Fall;

    /// <param name="rubble">Has the ruin on it.</param>
    /// <param name="stays">It keeps most of its height and colours, as that of a headquarters, and burns on.</param>
    public static void Begin(SceneObject rubble, bool stays)
    {
        var settling = rubble.Add<RuinSettling>();
        settling.m_Fall = Time.Now;
        settling.m_Materials.AddRange(rubble.GetAllBelow<SkinnedRenderer>().Select(BurntPaint.Cover));
        settling.Show(stays ? STAYING : 0, 1);
        settling.Enabled = !stays;
    }

    protected override void EachFrame()
    {
        float seconds = (float)(Time.Now - m_Fall);
        if (seconds < BEGIN)
            return;
        Show(Maths.Smooth(BEGIN, END, seconds), 1 - Maths.Smooth(BEGIN, COLD, seconds));
        Enabled = seconds < COLD;
    }

    private void Show(float settled, float embers)
    {
        float width = float.Lerp(1, WIDTH, settled);
        Transform.LocalScale = new Vector3(width, float.Lerp(1, HEIGHT, settled), width);
        foreach (Material material in m_Materials)
            BurntPaint.Set(material, float.Lerp(1, PAINT, settled), float.Lerp(DUST, MOST_DUST, settled), embers);
    }
}
