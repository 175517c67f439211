namespace Ironvale.Game;

/// <summary>
/// Some seconds after its fall, a ruin sinks together, and dust of the ground covers it, through which one sees the colours of what stood there.
/// Later it sinks into the ground with all that is small and low, some ruins deeper than others, until little more than the piece is left by which one
/// sees what stood there. So no field of old ones competes with the buildings that still stand. Embers glow in it for longer.
/// </summary>
internal sealed class RuinSettling : Behaviour
{
    /// <summary>In seconds since the fall.</summary>
    private const float BEGIN = 3, END = 9, SINK = 12, SUNK = 28, COLD = 32;

    /// <summary>The shares of its height, its width and its paint that are left in the end.</summary>
    private const float HEIGHT = .7f, WIDTH = .92f, PAINT = .84f;

    /// <summary>The share of dust in what covers it, at first and in the end.</summary>
    private const float DUST = .2f, MOST_DUST = .5f;

    /// <summary>The same shares once it has sunk: those of the least and of the most that is left of a ruin.</summary>
    private const float LOWEST = .5f, LOW = .74f, NARROWEST = .88f, NARROW = 1, LEAST_PAINT = .3f, OLD_PAINT = .6f, OLD_DUST = .55f;

    /// <summary>Metres by which it has sunk in the end: slabs, stones and the lowest walls are gone.</summary>
    private const float DEPTH = .17f;

    /// <summary>How far the ruin of a headquarters settles at once.</summary>
    private const float STAYING = .3f;

    private readonly List<Material> m_Materials = [];
    private double m_Fall;
    private float m_Left, m_Ground;

    /// <param name="rubble">Has the ruin on it.</param>
    /// <param name="stays">It keeps most of its height and colours, as that of a headquarters, and burns on.</param>
    public static void Begin(SceneObject rubble, bool stays)
    {
        var settling = rubble.Add<RuinSettling>();
        settling.m_Fall = Time.Now;
        Vector3 place = rubble.Transform.Position;
        settling.m_Ground = place.Y;
        settling.m_Left = ModelMaths.Chance((int)MathF.Floor(place.X * 3), (int)MathF.Floor(place.Z * 3));
        settling.m_Materials.AddRange(rubble.GetAllBelow<SkinnedRenderer>().Select(BurntPaint.Cover));
        settling.Show(stays ? STAYING : 0, 0, 1);
        settling.Enabled = !stays;
    }

    protected override void EachFrame()
    {
        float seconds = (float)(Time.Now - m_Fall);
        if (seconds < BEGIN)
            return;
        Show(Maths.Smooth(BEGIN, END, seconds), Maths.Smooth(SINK, SUNK, seconds), 1 - Maths.Smooth(BEGIN, COLD, seconds));
        Enabled = seconds < COLD;
    }

    private void Show(float settled, float sunk, float embers)
    {
        float width = float.Lerp(float.Lerp(1, WIDTH, settled), float.Lerp(NARROWEST, NARROW, m_Left), sunk);
        Transform.LocalScale = new Vector3(width, float.Lerp(float.Lerp(1, HEIGHT, settled), float.Lerp(LOWEST, LOW, m_Left), sunk), width);
        float depth = DEPTH * sunk;
        Transform.Position = Transform.Position with { Y = m_Ground - depth };
        Object.Get<RuinFloor>()?.Sunk = depth;
        float paint = float.Lerp(float.Lerp(1, PAINT, settled), float.Lerp(LEAST_PAINT, OLD_PAINT, m_Left), sunk);
        float dust = float.Lerp(float.Lerp(DUST, MOST_DUST, settled), OLD_DUST, sunk);
        foreach (Material material in m_Materials)
            BurntPaint.Set(material, paint, dust, embers);
    }
}
