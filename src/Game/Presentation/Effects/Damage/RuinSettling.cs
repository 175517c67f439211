namespace Ironvale.Game;

/// <summary>
/// Some seconds after its fall, a ruin sinks together, and dust of the ground covers it. Then its rubble sinks into the ground with its
/// <see cref="Remnant"/>, and one piece is left between low <see cref="BrokenWalls"/>. Their colours fade to a hint of what stood there, so that no
/// field of scraps competes with the buildings that still stand, and no beaten gun looks like one that shoots. Embers glow in it for longer.
/// </summary>
internal sealed class RuinSettling : Behaviour
{
    /// <summary>In seconds since the fall.</summary>
    private const float BEGIN = 3, END = 7, SINK = 8, SUNK = 15, COLD = 32;

    /// <summary>The shares of its height, its width and its paint that are left before its rubble sinks.</summary>
    private const float HEIGHT = .82f, WIDTH = .96f, PAINT = .6f;

    /// <summary>
    /// The same for what stays in the end: of the ruins that time has changed least and most, as a field of ruins would look like a pattern if all were
    /// alike.
    /// </summary>
    private const float LAST_HEIGHT = .9f, LEAST_HEIGHT = .5f, LAST_WIDTH = .92f, LAST_PAINT = .62f, LEAST_PAINT = .36f;

    /// <summary>The share of dust in what covers it: at first, before its rubble sinks, and in the end, when it also covers what has kept its colours.</summary>
    private const float DUST = .2f, MORE_DUST = .5f, LAST_DUST = .4f, MOST_DUST = .75f;

    /// <summary>Metres by which the rubble sinks, more than it is high.</summary>
    private const float DEPTH = 1.2f;

    /// <summary>How far the ruin of a headquarters settles at once.</summary>
    private const float STAYING = .15f;

    private readonly List<Material> m_Materials = [];
    private SkinnedRenderer[] m_Rubble = [];
    private Model m_Intact = null!;
    private SceneObject? m_Remains;
    private double m_Fall;
    private float m_Ground, m_Decay;

    /// <param name="rubble">Has the ruin on it.</param>
    /// <param name="intact">The model of the building.</param>
    /// <param name="stays">It keeps most of its height and colours, as that of a headquarters, and burns on.</param>
    public static void Begin(SceneObject rubble, Model intact, bool stays)
    {
        var settling = rubble.Add<RuinSettling>();
        settling.m_Fall = Time.Now;
        settling.m_Intact = intact;
        settling.m_Ground = rubble.Transform.Position.Y;
        settling.m_Decay = GetDecay(rubble.Transform.Position);
        settling.m_Rubble = [.. rubble.GetAllBelow<SkinnedRenderer>()];
        settling.m_Materials.AddRange(settling.m_Rubble.Select(BurntPaint.Cover));
        settling.Show(stays ? STAYING : 0, 0, 1);
        settling.Enabled = !stays;
    }

    protected override void EachFrame()
    {
        float seconds = (float)(Time.Now - m_Fall);
        if (seconds < BEGIN)
            return;
        if (seconds >= SINK && m_Remains == null)
        {
            m_Remains = LeaveRemains(Transform, m_Intact);
            m_Materials.Add(m_Remains.Get<SkinnedRenderer>()!.Material!);
        }

        Show(Maths.Smooth(BEGIN, END, seconds), Maths.Smooth(SINK, SUNK, seconds), 1 - Maths.Smooth(BEGIN, COLD, seconds));
        if (seconds >= SINK && m_Rubble.Length > 0)
            Sink(Maths.Smooth(SINK, SUNK, seconds));
        Enabled = seconds < COLD;
    }

    protected override void WhenDestroyed() => World.Destroy(m_Remains);

    /// <summary>Puts what stays where it already is in the ruin.</summary>
    /// <returns>It looks as old as it can become.</returns>
    internal static SceneObject LeaveRemains(Transform ruin, Model intact)
    {
        SceneObject remains = World.Create("Remains");
        remains.Transform.Position = ruin.Position;
        remains.Transform.Rotation = ruin.Rotation;
        float decay = GetDecay(ruin.Position);
        remains.Transform.LocalScale = new Vector3(LAST_WIDTH, float.Lerp(LAST_HEIGHT, LEAST_HEIGHT, decay), LAST_WIDTH);
        var model = remains.Add<SkinnedRenderer>();
        model.Model = DamagedModels.GetRemains(intact, ruin.Position).Model;
        BurntPaint.Set(BurntPaint.Cover(model), float.Lerp(LAST_PAINT, LEAST_PAINT, decay), float.Lerp(LAST_DUST, MOST_DUST, decay));
        return remains;
    }

    /// <summary>Returns how much more time changes the ruin in a place than others, up to 1.</summary>
    private static float GetDecay(Vector3 place) => ModelMaths.Chance((int)MathF.Floor(place.X * 3), (int)MathF.Floor(place.Z * 5));

    /// <param name="settled">How far it has sunk together.</param>
    /// <param name="faded">How far what stays has gone on to do so, while the rubble sinks into the ground.</param>
    private void Show(float settled, float faded, float embers)
    {
        float width = Blend(1, WIDTH, LAST_WIDTH), height = Blend(1, HEIGHT, float.Lerp(LAST_HEIGHT, LEAST_HEIGHT, m_Decay));
        float paint = Blend(1, PAINT, float.Lerp(LAST_PAINT, LEAST_PAINT, m_Decay));
        float dust = Blend(DUST, MORE_DUST, float.Lerp(LAST_DUST, MOST_DUST, m_Decay));
        Transform.LocalScale = new Vector3(width, height, width);
        m_Remains?.Transform.LocalScale = Transform.LocalScale;
        foreach (Material material in m_Materials)
            BurntPaint.Set(material, paint, dust, embers);

        float Blend(float first, float later, float last) => float.Lerp(float.Lerp(first, later, settled), last, faded);
    }

    private void Sink(float share)
    {
        RuinFloor? floor = Object.Get<RuinFloor>();
        floor?.Sunk = DEPTH * share;
        Transform.Position = Transform.Position with { Y = m_Ground - DEPTH * share };
        if (share < 1)
            return;
        floor?.LoseRubble();
        foreach (SkinnedRenderer rubble in m_Rubble)
            rubble.Enabled = false;
        m_Rubble = [];
    }
}
