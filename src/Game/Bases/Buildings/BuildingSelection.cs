namespace Ironvale.Game;

/// <summary>Adds four arrows around a selected building that can be moved.</summary>
public sealed class BuildingSelection : UnitSelection
{
    private const float ARROW_SIZE = 1.5f;
    private const int SIDES = 4;

    private static readonly int s_Color = Shader.Property("_Color");
    private static readonly NameHash s_Press = "Press";

    private readonly List<SceneObject> m_Arrows = [];

    [Authored] private Template? m_ArrowPrefab;

    /// <summary>The extent of the arrows around a building.</summary>
    public static Vector3 GetArrowExtents(Unit unit)
    {
        float reach = (unit.GetHitBoxRadius() * 2) + ARROW_SIZE;
        return new Vector3(reach, 0, reach);
    }

    /// <summary>North, east, south, west.</summary>
    public static Vector3 GetArrowPosition(Unit? unit, int index) => unit == null || index is < 0 or >= SIDES
        ? Vector3.Zero
        : unit.Transform.Position + Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, index * 90, 0)) * unit.GetHitBoxRadius();

    public override void SetColor(HighlightColor color)
    {
        if (color == Color)
            return;
        base.SetColor(color);

        // An invalid position most likely puts it inside another building.
        (Unit as BuildingUnitPlayerBase)?.ShowInFront(color == HighlightColor.Invalid);
        if (Colors is not { } colors)
            return;
        foreach (SceneObject arrow in m_Arrows)
        {
            arrow.GetBelow<Renderer>()?.Material?.SetColor(s_Color, colors.m_ArrowColor);
            arrow.GetBelow<Animator>()?.SetBool(s_Press, IsPressedColor(color));
        }
    }

    protected override void Selected(bool selected)
    {
        base.Selected(selected);
        foreach (SceneObject arrow in m_Arrows)
            DestroyAnimator.DestroyObject(arrow, "Destroy");
        m_Arrows.Clear();
        if (!selected)
            Get<PowerServerBehaviour>()?.HideCircleFX();
        if (!selected || Unit is not BuildingUnit unit)
            return;

        // Add-ons are highlighted with their storage building, but get no arrows.
        if (m_ArrowPrefab != null && unit.PlayerBuilding is { } building && building.CanMove() && building == PlayerBaseMoveManager.Instance?.SelectedBuilding)
        {
            for (int i = 0; i < SIDES; i++)
                m_Arrows.Add(World.Copy(m_ArrowPrefab, GetArrowPosition(unit, i), Maths.Euler(0, i * 90, 0), Transform));
        }

        Get<PowerServerBehaviour>()?.ShowCircleFX();
    }
}
