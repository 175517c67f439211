namespace Ironvale.Game;

/// <summary>Dragging: a press on the selected building followed by a gesture, until the pointer is released.</summary>
public sealed partial class PlayerBaseMoveManager
{
    /// <summary>The surroundings are refreshed each time a dragged building has moved this far.</summary>
    private const float REFRESH_DISTANCE = 0.9f;

    [Authored] private BuildGridOverlay? m_BuildGridLand;
    [Authored] private BuildGridOverlay? m_BuildGridWater;

    private DragState m_DragState;
    private Vector3 m_PreviousDragPosition;

    private enum DragState
    {
        None,
        Pending,
        Dragging,
    }

    public bool IsDragging => m_DragState == DragState.Dragging;

    /// <summary>A new building is being placed, or an existing one is held.</summary>
    public bool IsMoving => IsPlacing || m_DragState != DragState.None;

    /// <summary>Whether a press here would pick up the selected building. One that was dropped onto another may be hidden by it.</summary>
    public bool IsOverSelection(Vector2 screenPosition) =>
        SelectedBuilding is { } building && IsOver(building, screenPosition)
        && (IsPlacing || (building.CanMove() && (ScreenBuildingCollision(screenPosition) == building || IsMarkedMisplaced(building))));

    /// <summary>As the last move found. Validating anew would show the free slots of a pump that nobody moves.</summary>
    private static bool IsMarkedMisplaced(PlayerBuilding building) =>
        building.GetUnit()?.Object.Get<UnitSelection>()?.Color == UnitSelection.HighlightColor.Invalid;

    private static bool IsOver(PlayerBuilding building, Vector2 screenPosition) =>
        BraskUtil.GetMainCamera() is { } camera && RayBuildingCollision(building, camera.ScreenRay(screenPosition)) >= 0;

    private void OnGesture(Vector2 screenPosition)
    {
        if (m_DragState == DragState.Pending)
            SetDragState(DragState.Dragging);
    }

    private void UpdateBuildingDrag()
    {
        if (Pointer.Down && !Pointer.OverUI && IsOverSelection(Pointer.Position))
            SetDragState(DragState.Pending);

        // Also when the building is gone: Back may have cancelled its placement during the drag, which has locked the camera.
        if (!Pointer.Held)
            SetDragState(DragState.None);
        if (m_DragState == DragState.None || SelectedBuilding is not { } building)
            return;
        if (IsDragging)
            Drag(building);
        SetColor(ValidateMove(building.GetPosition(), building) ? UnitSelection.HighlightColor.Pressed : UnitSelection.HighlightColor.Invalid);
    }

    private void Drag(PlayerBuilding building)
    {
        if (building.GetUnit() is not { } unit)
            return;
        Vector2 size = unit.GetDimensions();
        Vector3 place = BraskUtil.ClampPositionToGrid(BraskUtil.ScreenToGround(Pointer.Position), Maths.Round(size.X), Maths.Round(size.Y));
        place = BuildingAddOnBehaviour.SnapToSlot(building, place);
        if (place == building.GetPosition())
            return;
        building.SetPosition(place);
        Vector3 way = Vector3.Abs(place - m_PreviousDragPosition);
        if (MathF.Max(way.X, way.Z) <= REFRESH_DISTANCE)
            return;
        m_PreviousDragPosition = place;
        ShowPowerRelations(building, show: true);
        SkirtManager.Get()?.CreateSkirts(forceBatch: false);
    }

    private void SetDragState(DragState state)
    {
        if (m_DragState == state)
            return;
        switch (state)
        {
            case DragState.None:
                EndDrag();
                break;
            case DragState.Pending:
                ShowBuildGrid(true);
                ShowPowerRelations(SelectedBuilding!, show: true);
                AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.DRAG_START);
                break;
            case DragState.Dragging:
                LastValidPosition = SelectedBuilding!.GetPosition();
                SelectedBuilding.GetUnit()?.SetDragged(true);
                TopDownCameraManager.SetLocked(true);
                break;
        }

        m_DragState = state;
    }

    /// <summary>
    /// The grid stays visible while the position is invalid. A valid one is saved at once: the player may end the game without deselecting.
    /// </summary>
    private void EndDrag()
    {
        TopDownCameraManager.SetLocked(false);
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.DRAG_END);
        if (SelectedBuilding is not { } building)
            return;
        building.GetUnit()?.SetDragged(false);
        bool isValid = ValidateMove(building.GetPosition(), building);
        if (isValid)
        {
            ShowBuildGrid(false);
            Report(building, hasNewWalls: false);
        }

        SetColor(isValid ? UnitSelection.HighlightColor.Selected : UnitSelection.HighlightColor.Invalid);
    }

    private void ShowBuildGrid(bool show)
    {
        MovementElement element = SelectedBuilding?.GetData().m_DeployElement ?? MovementElement.Both;
        if (element != MovementElement.Sea)
            Show(m_BuildGridLand, onLand: true);
        if (element != MovementElement.Land)
            Show(m_BuildGridWater, onLand: false);

        void Show(BuildGridOverlay? grid, bool onLand)
        {
            if (show)
                grid?.Show(PlayerBaseBounds.AreaOf(onLand, MapInfo.GetBuildAreaLevel()));
            else
                grid?.Hide();
        }
    }
}
