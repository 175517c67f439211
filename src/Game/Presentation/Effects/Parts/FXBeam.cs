namespace Ironvale.Game;

/// <summary>
/// Stretches its object along z to the target of the owning unit's action. Its y scale is the height of the arc, in metres, in which a stream
/// flies over whatever is between.
/// </summary>
public sealed class FXBeam : FXInterface, IFXUpdate
{
    /// <summary>Kept at the end of the beam, facing back along it, or away from the wall that it meets.</summary>
    public Transform? m_HitFX;

    /// <summary>The width of each further beam at the same target, as a share of the one before.</summary>
    private const float FURTHER = .84f;

    /// <summary>The usual height of an arc as a share of its length, and the most of it.</summary>
    private const float ARC = .2f, HIGH = 1.7f;

    /// <summary>The same above buildings.</summary>
    private const float STEEPEST = .7f, HIGHEST = 9;

    /// <summary>How high roofs are in most places, as a share of their top.</summary>
    private const float ROOF = .95f;

    private static readonly List<FXBeam> s_Playing = [];

    private Unit? m_Target;

    /// <summary>Where it meets the building that is its target.</summary>
    private (Vector3 Place, Vector3 Facing)? m_Wall;
    private float m_Width = 1, m_Arc;

    static FXBeam() => Host.OnReset(s_Playing.Clear);

    public void OnUpdate()
    {
        if (!m_Target.Exists())
            return;
        Vector3 scale = Aim(Transform, m_Wall?.Place ?? m_Target.GetStruckPlace(Transform.Position));
        Transform.LocalScale = scale with { X = m_Width, Y = m_Arc / GetScaleAbove(Transform) };
        if (!m_HitFX.Exists())
            return;
        m_HitFX.Position = Transform.Position + Transform.Forward * Transform.LossyScale.Z;
        m_HitFX.Rotation = Maths.Look(m_Wall?.Facing ?? -Transform.Forward, Vector3.UnitY);
    }

    /// <summary>Turns a beam of length 1 towards a point.</summary>
    /// <returns>The scale at which it ends there.</returns>
    internal static Vector3 Aim(Transform beam, Vector3 point)
    {
        Vector3 direction = point - beam.Position;
        float distance = Util.Normalize(ref direction);
        beam.Rotation = Maths.Look(direction, Vector3.UnitY);
        return new Vector3(1, 1, distance / GetScaleAbove(beam));
    }

    /// <summary>Returns how much larger than in their model those are drawn who hold the beam; it would miss its target by as much.</summary>
    private static float GetScaleAbove(Transform beam) => MathF.Max(beam.Parent?.LossyScale.Z ?? 1, Util.EPSILON);

    protected override void OnPlay(EngineObject? owner)
    {
        // An effect that ended by itself was never stopped.
        s_Playing.Remove(this);
        if (owner is Unit unit && unit.GetCurrentAction() is { } action)
            m_Target = action.GetTarget();
        m_Wall = m_Target is BuildingUnit building && owner.Exists() ? FindWall(building, owner) : null;
        m_Width = FigureCrowd.GetEffectScale();
        int others = m_Target.Exists() ? s_Playing.Count(beam => beam.m_Target == m_Target) : 0;
        m_Width *= MathF.Pow(FURTHER, others);
        if (m_HitFX.Exists())
            m_HitFX.LocalScale = new Vector3(others > 0 && m_Target is BuildingUnit ? WallSpace.LESSER : 1);
        s_Playing.Add(this);
        m_Arc = m_Target.Exists() ? FindArc(Transform.Position, m_Target.GetDrawnCenter(), owner) : 1;
        OnUpdate();
    }

    private (Vector3 Place, Vector3 Facing)? FindWall(BuildingUnit building, EngineObject striker)
    {
        Vector3 aim = building.GetDrawnCenter(), way = aim - Transform.Position;
        return Util.NormalizeXZ(ref way) > Util.EPSILON ? HitEffects.FindWall(building, aim, way, striker) : null;
    }

    private float FindArc(Vector3 from, Vector3 to, EngineObject? owner)
    {
        float length = Vector3.Distance(from, to), arc = MathF.Min(length * ARC, HIGH);
        foreach (BuildingUnit? building in UnitManager.Get()?.GetAllBuildings() ?? [])
        {
            if (building.Exists() && building != m_Target && building != owner && !building.GetHealth().IsDead())
                arc = MathF.Max(arc, FindArcOver(FigurePlaces.GetWalls(building), from, to));
        }

        return MathF.Min(arc, MathF.Min(length * STEEPEST, HIGHEST));
    }

    /// <summary>Returns 0 if the way doesn't cross the walls.</summary>
    private static float FindArcOver(Bounds walls, Vector3 from, Vector3 to)
    {
        const int STEPS = 8;
        float arc = 0;
        for (int i = 1; i < STEPS; i++)
        {
            float share = i / (float)STEPS;
            Vector3 place = Vector3.Lerp(from, to, share);
            if (place.X > walls.Min.X && place.X < walls.Max.X && place.Z > walls.Min.Z && place.Z < walls.Max.Z)
                arc = MathF.Max(arc, ((walls.Max.Y * ROOF) - place.Y) / (4 * share * (1 - share)));
        }

        return arc;
    }

    protected override void OnStop(bool kill) => s_Playing.Remove(this);

    protected override void WhenDisabled() => s_Playing.Remove(this);
}
