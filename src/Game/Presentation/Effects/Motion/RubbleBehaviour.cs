namespace Ironvale.Game;

/// <summary>The rubble of a destroyed building, from which its roof sticks out.</summary>
public class RubbleBehaviour : Behaviour
{
    /// <summary>Keeps rubble from flickering against the skirt it lies on.</summary>
    private const float LIFT = 0.01f;

    /// <summary>Metres of the building that stay visible. Soldiers cross ruins and must not disappear in them.</summary>
    private const float LOWEST_ROOF = .6f, HIGHEST_ROOF = 1.1f, ROOF_SHARE = .35f;

    /// <summary>The ruin is smaller than the building, so that the heap surrounds it.</summary>
    private const float ROOF_SIZE = .8f;

    /// <summary>Degrees; the camera would see holes in a model that is tipped further.</summary>
    private const float TILT = 13;

    private static readonly int s_Color = Shader.Property("_Color");
    private static readonly Color s_Soot = new(.5f, .46f, .44f);

    public Template[] m_RubblePrefab = [];

    /// <summary>Places one of the templates, picked at random, where the unit is.</summary>
    public void Leave(Unit unit)
    {
        if (m_RubblePrefab.Length == 0 || m_RubblePrefab[Rng.Shared.Int(0, m_RubblePrefab.Length)] is not { } rubble)
            return;

        Vector3 position = unit.GetPosition();
        if (unit.GetData() is BuildingData { m_Role: not (BuildingRole.Resource or BuildingRole.Wall or BuildingRole.Trap) })
            position.Y += BraskUtil.SKIRT_HEIGHT + LIFT;
        World.Copy(rubble, position, unit.GetRotation());
        if (unit.GetData() is BuildingData { m_Role: not (BuildingRole.Wall or BuildingRole.Trap) })
            LeaveRoof(unit, position);
    }

    /// <summary>The building's own model, sunk and tipped over: one still sees what stood there.</summary>
    private static void LeaveRoof(Unit unit, Vector3 position)
    {
        if (unit.Object.GetBelow<SkinnedRenderer>() is not { Model: { } model } body)
            return;
        float height = unit.GetExtents().Y * ROOF_SIZE, shown = Math.Clamp(height * ROOF_SHARE, LOWEST_ROOF, HIGHEST_ROOF);
        SceneObject roof = World.Create("Roof");
        roof.Transform.Position = position with { Y = position.Y + shown - height };
        roof.Transform.Rotation = unit.GetRotation() * Maths.Euler(TILT, 0, unit.GetID() % 2 == 0 ? TILT : -TILT);
        roof.Transform.LocalScale = new Vector3(ROOF_SIZE);
        SkinnedRenderer renderer = roof.Add<SkinnedRenderer>();
        renderer.Model = model;
        renderer.CastShadows = false;
        if (body.Material?.Copy() is not { } sooty)
            return;
        sooty.SetColor(s_Color, s_Soot);
        renderer.Material = sooty;
    }
}
