using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Adds an arrow above a selected building, four around it if it can be moved, and a red plate where it doesn't fit.</summary>
public sealed class BuildingSelection : UnitSelection
{
    private const float ARROW_SIZE = 1.5f;
    private const int SIDES = 4;

    /// <summary>How far the red plate reaches beyond the footprint, in metres.</summary>
    private const float PLATE_MARGIN = .7f;

    /// <summary>Width of the rim of a building's floor, along which its outline may run, in metres.</summary>
    private const float RIM = .2f;

    private static readonly int s_Color = Shader.Property("_Color");
    private static readonly NameHash s_Press = "Press";

    private readonly List<SceneObject> m_Arrows = [];
    private FXInstance? m_TopArrowInstance;
    private SceneObject? m_BlockedPlate;

    [Authored] private Template? m_ArrowPrefab;
    [Authored] private Template? m_TopArrowPrefab;
    [Authored] private Template? m_BlockedPrefab;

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
        ShowBlocked(color == HighlightColor.Invalid);
        if (Colors is not { } colors)
            return;
        foreach (SceneObject arrow in m_Arrows)
            SetArrowColor(arrow, colors.m_ArrowColor);
        SetArrowColor(m_TopArrowInstance?.GetTransform().Object, colors.m_ArrowColor);
    }

    /// <summary>It may be dragged.</summary>
    protected override void AfterFrame()
    {
        if (Color != HighlightColor.None && Unit is BuildingUnit unit)
            KeepOutlineOff(unit.GetGridPosition2(), (unit.GetDimensions() / 2) - new Vector2(RIM));
    }

    protected override void Selected(bool selected)
    {
        base.Selected(selected);
        foreach (SceneObject arrow in m_Arrows)
            DestroyAnimator.DestroyObject(arrow, "Destroy");
        m_Arrows.Clear();
        m_TopArrowInstance?.Stop(kill: true);
        m_TopArrowInstance = null;
        if (!selected)
            Get<PowerServerBehaviour>()?.HideCircleFX();
        if (!selected || Unit is not BuildingUnit unit)
            return;

        // Add-ons are highlighted with their storage building, but get no arrows.
        if (unit.PlayerBuilding is { } building && building == PlayerBaseMoveManager.Instance?.SelectedBuilding)
            ShowArrows(unit, building.CanMove());
        Get<PowerServerBehaviour>()?.ShowCircleFX();
    }

    private void ShowArrows(BuildingUnit unit, bool canMove)
    {
        m_TopArrowInstance = FXManager.Spawn(m_TopArrowPrefab, unit.GetTop(), Quaternion.Identity, unit.GetRootTransform(), autoLifetime: false);
        for (int i = 0; canMove && m_ArrowPrefab != null && i < SIDES; i++)
            m_Arrows.Add(World.Copy(m_ArrowPrefab, GetArrowPosition(unit, i), Maths.Euler(0, i * 90, 0), Transform));
    }

    private void SetArrowColor(SceneObject? arrow, Color color)
    {
        arrow?.GetBelow<Renderer>()?.Material?.SetColor(s_Color, color);
        arrow?.GetBelow<Animator>()?.SetBool(s_Press, IsPressedColor(Color));
    }

    private void ShowBlocked(bool isBlocked)
    {
        World.Destroy(m_BlockedPlate);
        m_BlockedPlate = null;
        if (!isBlocked || m_BlockedPrefab == null || Unit is not BuildingUnitPlayerBase unit)
            return;
        Vector2 size = unit.GetDimensions() + new Vector2(PLATE_MARGIN * 2);
        m_BlockedPlate = World.Copy(m_BlockedPrefab, Transform.Position, Quaternion.Identity, Transform);
        m_BlockedPlate.Transform.LocalScale = new Vector3(size.X, 1, size.Y);
    }
}
