using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Lets the trees duck and bend aside that a unit stands in, and those that would hide it from the camera, and tramples rocks and beach finds
/// into the ground below it.
/// </summary>
internal sealed class PlantClearing : Behaviour
{
    /// <summary>As many as the shader knows.</summary>
    private const int MOST = 16;

    /// <summary>Metres from the unit towards the camera, as a tree covers what is behind it. The shader knows them, too.</summary>
    private const float FORWARD = 1.4f;

    /// <summary>Metres by which the clearing is wider than half the unit: the reach of a crown.</summary>
    private const float CROWN = .7f;

    /// <summary>Metres by which it is wider still for ships, which lie below the trees of the beach and point at it.</summary>
    private const float BEACH = 2;

    /// <summary>Metres around a clearing over which plants grow to their full size.</summary>
    private const float EDGE = 1;

    /// <summary>Seconds in which plants make way for a unit that has just arrived.</summary>
    private const float ARRIVAL = .7f;

    /// <summary>In the order of their places.</summary>
    private static readonly List<PlantClearing> s_Used = [];

    /// <summary>The shader ignores those without a radius.</summary>
    private static readonly Vector4[] s_Places = new Vector4[MOST];

    private static Vector2 s_ToFeet;

    private Unit? m_Unit;
    private double m_Arrival;

    static PlantClearing() => Host.OnReset(static () =>
    {
        s_Used.Clear();
        Array.Clear(s_Places);
        ShrunkTrees.Find([], default);
    });

    /// <summary>After the unit's place on the screen is known.</summary>
    public override int Order => 210;

    protected override void WhenEnabled()
    {
        m_Unit = Get<Unit>();
        m_Arrival = Time.Now;
        Shader.SetGlobal("_Clearings", s_Places);
        ShrunkTrees.Show();
    }

    /// <summary>A frame is still drawn before the others update their places.</summary>
    protected override void WhenDisabled()
    {
        int index = s_Used.IndexOf(this);
        if (index < 0)
            return;
        s_Used.RemoveAt(index);
        s_Places.AsSpan(index + 1).CopyTo(s_Places.AsSpan(index));
        s_Places[^1] = default;
        ShrunkTrees.Find(s_Places.AsSpan(0, s_Used.Count), s_ToFeet);
    }

    protected override void AfterFrame()
    {
        if (m_Unit == null || BraskUtil.GetMainCamera() is not { } camera)
            return;
        Vector3 feet = m_Unit.GetDrawnPosition(), ahead = Vector3.Normalize(camera.Transform.Forward with { Y = 0 }) * FORWARD;
        Vector3 place = feet - ahead;
        float radius = m_Unit.GetDrawWidth() / 2 + CROWN + (m_Unit.GetData().m_MoveType == MoveType.Sea ? BEACH : 0);
        if (HomeIsland.Current is not { } island || !island.HasTree(place, radius + EDGE) && !island.HasTrampled(feet, radius + EDGE))
        {
            WhenDisabled();
            return;
        }

        int index = s_Used.IndexOf(this);
        if (index < 0 && s_Used.Count < MOST)
        {
            index = s_Used.Count;
            s_Used.Add(this);
        }

        if (index >= 0)
            s_Places[index] = new Vector4(place.X, place.Z, radius * Maths.Smooth(-.1f, ARRIVAL, (float)(Time.Now - m_Arrival)), 0);
        s_ToFeet = new Vector2(ahead.X, ahead.Z);
        if (index >= 0 && index == s_Used.Count - 1)
            ShrunkTrees.Find(s_Places.AsSpan(0, s_Used.Count), s_ToFeet);
    }
}
